#include "game/core/config/remote_config.h"
#include "game/core/types/hero_type.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

#include "engine/data/files.h"
#include "game/core/config/contract_progressions.h"
#include "game/core/config/event_configs.h"
#include "game/core/config/item_tables.h"
#include "game/core/config/quest_settings.h"
#include "game/core/config/shop_settings.h"
#include "game/core/publisher/pellum.h"
#include "game/economy/heroes/upgrade_costs.h"
#include "support/built_in_settings.h"
#include "support/temporary_folder.h"
#include "support/world_test.h"

using namespace game;
using testing::HasSubstr;

namespace {
class RemoteConfig : public WorldTest {
protected:
    RemoteConfig() {
        SetPlayerFolder(folder.Path());
        std::filesystem::create_directories(folder / "config");
        Pellum::config.remoteConfigUpdated.Add<&RemoteConfigInitter::RemoteConfigInit>();
        world.Persistent().Create("config").AddComponent<RemoteConfigInitter>(
            [this](RemoteConfigInitter& config) {
                config.loadHeroesUpgradeCost = [this](const std::string& table) {
                    upgradeCosts.FromJSON(table);
                };
            });
    }
    ~RemoteConfig() override {
        Pellum::config.remoteConfigUpdated.Clear();
        UseBuiltInSettings();
        SetPlayerFolder("");
    }

    // The player's own copy of a file.
    void Write(const std::string& name, const std::string& text) {
        std::ofstream(folder / "config" / name) << text;
    }

    int StarPrice() { return upgradeCosts.GetUpgradeCost(HeroSO::RarityType::Normal, 0); }

    TemporaryFolder folder;
    UpgradeCostsSO upgradeCosts{{{{HeroSO::RarityType::Normal, {10}}}, {}}};
};
}  // namespace

TEST_F(RemoteConfig, EveryDocumentOfTheGameLoads) {
    Pellum::init();
    EXPECT_EQ(StarPrice(), 10) << "the economy has a table of its own";
    EXPECT_GT(RemoteConfigInitter::FirstShopSettings->ItemAmount, 0);
    EXPECT_EQ(RemoteConfigInitter::QuestSettings->HeroType, HeroType::outfit_crispy);
    EXPECT_TRUE(RemoteConfigInitter::ItemCostConfig->GetItemCost("weapon_ak47"));
    EXPECT_TRUE(RemoteConfigInitter::EnemyLootConfig->GetEnemyLoot("enemy_johnny"));
    EXPECT_GT(RemoteConfigInitter::PurchasesSettings->EventBoosterPack.GemsReward.amount, 0);
    // Without a price the player can buy neither a level of the frozen base nor a revive.
    EXPECT_FALSE(RemoteConfigInitter::IceBaseEventConfig->LevelAutocompletePrices.empty());
    EXPECT_FALSE(RemoteConfigInitter::GetReviveConfig(LevelFlowType::EventIceBase).ReviveGemPrices.empty());
    EXPECT_GT(RemoteConfigInitter::TeslaEventConfig->DurationInDays, 0);
    EXPECT_THROW(RemoteConfigInitter::GetReviveConfig(LevelFlowType::Core), OutOfRangeError);
    RemoteConfigInitter::IceBaseEventConfig.reset();
    EXPECT_TRUE(RemoteConfigInitter::GetReviveConfig(LevelFlowType::EventIceBase).ReviveGemPrices.empty());
}

TEST_F(RemoteConfig, ABrokenDocumentIsReportedByNameAndTheOthersCount) {
    ExpectErrors();
    Pellum::init();
    const int cards = RemoteConfigInitter::FirstShopSettings->ItemAmount;
    const int freeGems = RemoteConfigInitter::PurchasesSettings->EventFreeGemsReward;
    Write("first_shop_config.json", R"({"ItemAmount": 9)");                    // no JSON
    Write("z_purchases_settings.json", R"({"EventFreeGemsReward": "lots"})");  // not what the game expects
    Write("z_enemy_loot_config.json", R"({"_enemiesLoot": null})");            // nothing in it
    Write("hero_upgrades_cost.json", R"({"presets": 3})");
    Write("game_config.json", R"({"money_in_shop": 7, "inplay_on": 2, "floor_price_mode": 99})");
    Write("z_event_config_collection.json", R"({"DurationInDays": 1.5})");
    Pellum::init();

    EXPECT_EQ(RemoteConfigInitter::FirstShopSettings->ItemAmount, cards);
    EXPECT_EQ(RemoteConfigInitter::PurchasesSettings->EventFreeGemsReward, freeGems);
    EXPECT_FALSE(RemoteConfigInitter::EnemyLootConfig->GetEnemyLoot("enemy_johnny"));
    EXPECT_EQ(StarPrice(), 10);
    EXPECT_EQ(RemoteConfigInitter::MoneyInShop[0], 7);
    EXPECT_FALSE(RemoteConfigInitter::InplayOn) << "only 1 is on";
    EXPECT_EQ(RemoteConfigInitter::FloorPriceMode, ShopPriceMode::AllForMoneyAds);
    EXPECT_EQ(RemoteConfigInitter::TeslaEventConfig->DurationInDays, 1.5f);
    EXPECT_EQ(RemoteConfigInitter::TeslaEventConfig->FreeStartGems, TeslaEventConfig().FreeStartGems)
        << "what is missing has its default";

    const std::string errors = testing::PrintToString(Log::Errors());
    for (const char* name :
         {"first_shop_config.json", "z_purchases_settings: EventFreeGemsReward: expected a whole",
          "hero_upgrades_cost", "floor_price_mode"})
        EXPECT_THAT(errors, HasSubstr(name));
}

// A revive for -50 gems would pay the player, a gift of -20 would take them.
TEST_F(RemoteConfig, PricesAndGiftsBelowZeroAreRefused) {
    ExpectErrors();
    Pellum::init();
    const int money = RemoteConfigInitter::MoneyInShop[0];
    Write("z_purchases_settings.json",
          R"({"EventBigChestCost": 7, "EventBoosterPack": {"GemsReward": {"Amount": -20}}})");
    Write("z_ice_base_event_config.json", R"({"ReviveConfig": {"ReviveGemPrices": [10, -50]}})");
    Write("z_quests_settings.json", R"({"StartsAtContractIndex": -1})");
    Write("game_config.json", R"({"money_in_shop": -300})");
    Pellum::init();
    EXPECT_GT(RemoteConfigInitter::PurchasesSettings->EventBoosterPack.GemsReward.amount, 0);
    EXPECT_GT(RemoteConfigInitter::PurchasesSettings->EventBigChestCost, 7);
    for (const int price : RemoteConfigInitter::GetReviveConfig(LevelFlowType::EventIceBase).ReviveGemPrices)
        EXPECT_GT(price, 0);
    EXPECT_EQ(RemoteConfigInitter::MoneyInShop[0], money);
    EXPECT_EQ(RemoteConfigInitter::QuestSettings->StartsAtContractIndex, -1) << "there are no quests";
    EXPECT_THAT(testing::PrintToString(Log::Errors()),
                HasSubstr("EventBoosterPack.GemsReward.Amount: expected a number from 0 on"));
}

TEST_F(RemoteConfig, ThePlayersCopyCountsOverTheGames) {
    Write("hero_upgrades_cost.json", R"({"presets": [{"rarity": 0, "costs": [3]}]})");
    Write("z_enemy_loot_config.json",
          R"({"_enemiesLoot": [{"Id": "a", "Amount": 1}, {"Id": "a", "Amount": 2}]})");
    Pellum::init();
    EXPECT_EQ(RemoteConfigInitter::EnemyLootConfig->GetEnemyLoot("a")->Amount, 1)
        << "of two entries the first";
    world.Tick();  // the component that has the table of prices takes over what was loaded
    EXPECT_EQ(StarPrice(), 3);
}

TEST_F(RemoteConfig, ContractsGrowAlongTheListOfTheFirstLookUp) {
    RemoteConfigInitter::ContractRewardCosts = "100,100,110,120,130,140,150,160,170";
    ContractRewardProgression rewards;
    const std::pair<int, int> expected[] = {{0, 100}, {1, 100}, {2, 110}, {8, 170}, {50, 170}, {-1, 100}};
    for (const auto& [contract, reward] : expected) EXPECT_EQ(rewards.GetContractsReward(contract), reward);
    RemoteConfigInitter::ContractRewardCosts = "1,2";
    EXPECT_EQ(rewards.GetContractsReward(0), 100);

    RemoteConfigInitter::DifficultyValues = "";
    const float authored = ContractDamageProgression().GetEnemyDamage(99);
    RemoteConfigInitter::DifficultyValues = "2,3";
    EXPECT_EQ(ContractDamageProgression().GetEnemyDamage(99), 3);
    ExpectErrors();
    for (const char* unusable : {"2,hard,3", " "}) {
        RemoteConfigInitter::DifficultyValues = unusable;
        EXPECT_EQ(ContractDamageProgression().GetEnemyDamage(99), authored);
    }
}
