#include "game/core/save/state_json.h"

#include <set>

#include "engine/data/record.h"
#include "game/base/device_random.h"
#include "game/core/save/game_state_manager.h"

namespace game {
namespace {
using engine::JsonNode;
using Json = nlohmann::json;

constexpr const char* kName = "the copy of the saved state";

// Writes the current values. The cache inside a value may be older: health has a default that changes in
// play, and two values may share a key.
template <typename T>
Json Written(T& member) {
    if constexpr (requires { member.DefaultValue(); }) {
        Json json = engine::WriteJson(member);
        json["_value"] = member.Value();
        json["_existInJson"] = true;
        return json;
    } else if constexpr (requires { member.Fields([](const char*, auto&) {}); }) {
        Json json = Json::object();
        member.Fields([&](const char* name, auto& part) { json[name] = Written(part); });
        return json;
    } else if constexpr (requires { member.begin(); }) {
        Json json = Json::array();
        for (auto& part : member) json.push_back(Written(part));
        return json;
    } else {
        return engine::WriteJson(member);
    }
}

// The name of the member that tells the records of a list apart; empty when they have none.
std::string IdentifierOf(const Json& record) {
    if (record.contains("_value")) return "";
    for (const auto& [name, member] : record.items())
        if (member.is_number_integer()) return name;
    return "";
}

// Removes records that this version doesn't know, as heroes and currencies come and go with the versions.
void DropUnknownRecords(Json& list, const Json& example) {
    const std::string id = example.empty() || !example[0].is_object() ? "" : IdentifierOf(example[0]);
    if (id.empty()) return;
    std::set<Json> known;
    for (const Json& record : example) known.insert(record[id]);
    std::erase_if(list.get_ref<Json::array_t&>(), [&](const Json& record) {
        return record.is_object() && !(record.contains(id) && known.erase(record[id]));
    });
}

template <typename T>
void ExpectA(const JsonNode& node) {
    T value;
    engine::ReadJson(node, value);
}

// Raises an error where the copy holds something else than the example.
void ExpectLike(Json& copy, const Json& example, const JsonNode& node) {
    if (example.is_object()) {
        if (!copy.is_object()) node.Expected("an object");
        for (auto& [name, member] : copy.items())
            if (example.contains(name) && !member.is_null())
                ExpectLike(member, example[name], JsonNode{member, name, &node});
    } else if (example.is_array()) {
        if (!copy.is_array()) node.Expected("a list");
        DropUnknownRecords(copy, example);
        for (size_t i = 0; i < copy.size() && !example.empty(); ++i)
            ExpectLike(copy[i], example[0], JsonNode{copy[i], {}, &node, static_cast<int>(i)});
    } else if (example.is_boolean()) {
        ExpectA<bool>(node);
    } else if (example.is_number_integer()) {
        ExpectA<int>(node);
    } else if (example.is_number()) {
        ExpectA<float>(node);
    } else {
        ExpectA<std::string>(node);
    }
}

Json ReadChecked(const std::string& text, GameState& inForce) {
    Json json = engine::ParseJson(text, kName);
    ExpectLike(json, Written(inForce), JsonNode{json, kName});
    return json;
}
}  // namespace

std::string WriteStateJson(GameState& state) {
    return Written(state).dump(-1, ' ', false, Json::error_handler_t::replace);
}

int ProgressSum(GameState& state) {
    // Lists values by key, and leaves out defaults, so that a hero or a currency that comes with an update
    // doesn't change the sum.
    std::string list;
    const auto add = [&](auto&... parts) {
        const auto write = [&](const auto& value) {
            if (value.Value() != value.DefaultValue())
                list += value.Key + "=" + Json(value.Value()).dump() + "\n";
        };
        (ForEachSavedValue(parts, write), ...);
    };
    add(state.CoreLoopFlowState.CurrentPackIndex, state.CoreLoopFlowState.CurrentLevelIndex,
        state.MissionFlowState.MissionProgress, state.EventFlowState.CurrentPackIndex,
        state.EventFlowState.CurrentLevelIndex, state.IceBaseFlowState.PassedLevelCount,
        state.BattlePassState.FreeCollected, state.BattlePassState.PremiumCollected,
        state.HeroManagerState.HeroLevels, state.CurrencyState);
    for (UnlockedHeroData& hero : state.HeroManagerState.UnlockedHeroes)
        if (!std::ranges::count(HeroManagerState::GivenForMissions, hero.Type)) add(hero);
    return static_cast<int>(StableHash(list));
}

void CheckStateJson(const std::string& text, GameState& inForce) { ReadChecked(text, inForce); }

std::unique_ptr<GameState> ReadStateJson(const std::string& text, GameState& inForce) {
    Json json = ReadChecked(text, inForce);
    // Values constructed before are not part of the copy. This takes them off the list, so that
    // ApplyCloudGameState doesn't overwrite them in the store.
    PrefsWrapperBase::OverrideAllValues();
    GameStateManager::ForgetDeepSaveValues();
    auto state = std::make_unique<GameState>();
    engine::ReadJson(JsonNode{json, kName}, *state);
    state->Init();
    return state;
}

}  // namespace game
