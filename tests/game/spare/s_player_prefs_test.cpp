#include "game/spare/helpers/s_player_prefs.h"

#include "engine/store/key_value_store.h"
#include "support/saved_game.h"
#include "support/temporary_folder.h"

using namespace game;

using PlayerPrefsTest = SavedGameTest;

TEST_F(PlayerPrefsTest, ValuesComeBackFromTheFile) {
    const TemporaryFolder folder;
    KeyValueStore& store = KeyValueStore::Shared();
    store.Open(folder.Path() / "saves.db");
    for (const bool normal : {true, false}) {
        SPlayerPrefs::SetString("text", "Grüße", normal);
        SPlayerPrefs::SetInt("int", -3, normal);
        SPlayerPrefs::SetFloat("float", 0.1f, normal);
        SPlayerPrefs::SetBool("bool", true, normal);
        SPlayerPrefs::SetStringArray("texts", {"a", "", "b"}, normal);
        SPlayerPrefs::SetIntArray("ints", {1, -2}, normal);
        SPlayerPrefs::SetFloatArray("floats", {0.1f, 1e20f}, normal);
        EXPECT_TRUE(SPlayerPrefs::Save());
        store.Close();
        store.Open(folder.Path() / "saves.db");
        EXPECT_EQ(SPlayerPrefs::GetString("text", "", normal), "Grüße");
        EXPECT_EQ(SPlayerPrefs::GetInt("int", 0, normal), -3);
        EXPECT_EQ(SPlayerPrefs::GetFloat("float", 0, normal), 0.1f);
        EXPECT_TRUE(SPlayerPrefs::GetBool("bool", false, normal));
        EXPECT_EQ(SPlayerPrefs::GetStringArray("texts", normal), (std::vector<std::string>{"a", "", "b"}));
        EXPECT_EQ(SPlayerPrefs::GetIntArray("ints", normal), (std::vector{1, -2}));
        EXPECT_EQ(SPlayerPrefs::GetFloatArray("floats", normal), (std::vector{0.1f, 1e20f}));
    }
    EXPECT_EQ(store.Get("text", std::string()).find("Gr"), std::string::npos);
}

TEST_F(PlayerPrefsTest, MissingAndChangedValuesReadAsTheDefault) {
    for (const bool normal : {true, false}) {
        EXPECT_EQ(SPlayerPrefs::GetInt("missing", 5, normal), 5);
        EXPECT_TRUE(SPlayerPrefs::GetBool("missing", true, normal));
        EXPECT_TRUE(SPlayerPrefs::GetIntArray("missing", normal).empty());
    }
    SPlayerPrefs::SetInt("gems", 5, false);
    KeyValueStore::Shared().Set("gems", std::string("1000"));
    EXPECT_EQ(SPlayerPrefs::GetInt("gems", 0, false), 0);
    SPlayerPrefs::DeleteKey("gems");
    EXPECT_FALSE(SPlayerPrefs::HasKey("gems"));
}
