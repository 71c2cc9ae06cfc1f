#include <set>

#include "support/saved_game.h"

namespace game {
namespace {

// The keys of every saved value that can be reached from the state's own lists.
class ListedKeys {
public:
    template <typename T>
    void operator()(const char*, T& value) {
        if constexpr (std::is_base_of_v<PrefsWrapperBase, T>) {
            keys.insert(value.Key);
            if constexpr (requires { value.DeepSaveKey(); })
                keys.insert({value.DeepSaveKey(), value.EventDeepSaveKey()});
        } else if constexpr (requires { value.Fields(*this); }) {
            value.Fields(*this);
        } else if constexpr (requires { value.begin(); } && !std::is_same_v<T, std::string>) {
            for (auto& element : value) (*this)("", element);
        }
    }
    std::set<std::string> keys;
};

using ListedValues = SavedGameTest;

// One that is declared, but not in its Fields, would be lost with a copy of the state, without a word.
TEST_F(ListedValues, EverySavedValueIsInTheListOfItsState) {
    GameState state;
    state.Init();
    ListedKeys listed;
    listed("", state);
    ASSERT_GT(listed.keys.size(), 200u);
    KeyValueStore& store = KeyValueStore::Shared();
    ASSERT_EQ(store.Count(), 0u);
    PrefsWrapperBase::OverrideAllPrefs();  // gives each of them a place in the store
    for (const std::string& key : listed.keys) EXPECT_TRUE(store.Has(key)) << key;
    EXPECT_EQ(store.Count(), listed.keys.size()) << "a value is declared, but missing in Fields";
}

}  // namespace
}  // namespace game
