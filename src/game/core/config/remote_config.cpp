#include "game/core/config/remote_config.h"

#include "engine/data/record.h"
#include "game/core/config/event_configs.h"
#include "game/core/config/item_tables.h"
#include "game/core/config/quest_settings.h"
#include "game/core/config/shop_settings.h"
#include "game/core/publisher/delivered_numbers.h"
#include "game/core/publisher/pellum.h"

namespace game {
namespace {
// False, and everything as it was, when there is no such document or it cannot be read.
template <typename Record>
bool Load(std::shared_ptr<Record>& into, const std::string& text, const char* name) {
    if (text.empty()) return false;
    const auto read = [&] {
        const nlohmann::json json = ParseJson(text, name);
        ExpectNoneBelowZero({json, name});
        const auto record = std::make_shared<Record>();
        ReadJson(JsonNode{json, name}, *record);
        into = record;
    };
    return Guarded(read, [] { return "The publisher's document is left out"; });
}

template <typename Mode>
void SetMode(Mode& mode, int value, const char* name) {
    for (const auto& [known, text] : EnumNames<Mode>())
        if (static_cast<int>(known) == value) {
            mode = known;
            return;
        }
    Log::Error(std::string(name) + ": there is no mode " + std::to_string(value));
}
}  // namespace

std::shared_ptr<QuestSettings> RemoteConfigInitter::QuestSettings = std::make_shared<game::QuestSettings>();

void RemoteConfigInitter::OnStarted() {
    StartRoutine([this] { return InitWhenReady(); });
}

Routine RemoteConfigInitter::InitWhenReady() {
    co_await Until([] { return Pellum::isInitialized; });
    RemoteConfigInit();
}

void RemoteConfigInitter::OnDestroyed() {
    Pellum::config.remoteConfigUpdated.Remove<&RemoteConfigInitter::RemoteConfigInit>();
}

void RemoteConfigInitter::RemoteConfigInit() {
    LoadRawValues(Pellum::gameConfig);
    LoadJsons(Pellum::gameConfig);
}

void RemoteConfigInitter::LoadRawValues(const PellumGameConfig& config) {
    ContractRewardCosts = config.reward_by_contracts;
    DifficultyValues = config.difficulty_by_contracts;
    CurrentAdaptiveModeIndex = config.adaptive_mode;
    AdaptiveStartLevel = config.adaptive_start_level;
    AdaptiveAvgPerLevel = config.adaptive_avg_per_level;
    MoneyInShop = {config.money_in_shop, config.money_in_shop_second};
    MoneyInTutorial = config.money_in_tutorial;
    SetMode(FloorPriceMode, config.floor_price_mode, "floor_price_mode");
    SetMode(ShopPriceMode, config.shop_price_mode, "shop_price_mode");
    SetMode(RangeCircleMode, config.range_circle_mode, "range_circle_mode");
    MissionsStartAtContract = config.missions_start_at_contract;
    AnimationsSpeedUpStartAtContract = config.animations_speedup_start_at_contract;
    InplayOn = config.inplay_on == 1;
    ShowBlood = config.show_blood == 1;
    SlicingEnemies = config.slicing_enemies == 1;
    CloudLogicMode = config.cloud_on;
    GemRushRewardMultiplier = config.gem_rush_reward_multiplier;
}

void RemoteConfigInitter::LoadJsons(const PellumGameConfig& config) {
    if (instance && instance->loadHeroesUpgradeCost)
        instance->loadHeroesUpgradeCost(config.hero_upgrades_cost);
    Load(FirstShopSettings, config.first_shop_config, "first_shop_config");
    Load(QuestSettings, config.z_quests_settings, "z_quests_settings");
    Load(ItemCostConfig, config.z_item_cost_config, "z_item_cost_config");
    Load(EnemyLootConfig, config.z_enemy_loot_config, "z_enemy_loot_config");
    Load(PurchasesSettings, config.z_purchases_settings, "z_purchases_settings");
    if (Load(TeslaEventConfig, config.z_event_config_collection, "z_event_config_collection"))
        EventTowersDelivered(TeslaEventConfig->EventTowersData);
    Load(IceBaseEventConfig, config.z_ice_base_event_config, "z_ice_base_event_config");
}

int RemoteConfigInitter::MissionsResetTimerMinutes() {
    return Pellum::gameConfig.missions_reset_timer_minutes;
}

const ReviveConfig& RemoteConfigInitter::GetReviveConfig(LevelFlowType levelFlowType) {
    static const ReviveConfig noRevives;  // while the event's document is missing or broken
    switch (levelFlowType) {
        case LevelFlowType::EventIceBase:
            return IceBaseEventConfig ? IceBaseEventConfig->ReviveConfig : noRevives;
        case LevelFlowType::EventTesla:
            return TeslaEventConfig ? TeslaEventConfig->ReviveConfig : noRevives;
        default:
            throw OutOfRangeError("levelFlowType");
    }
}

}  // namespace game
