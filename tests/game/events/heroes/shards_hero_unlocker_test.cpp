#include "game/events/heroes/shards_hero_unlocker.h"

#include <gmock/gmock.h>

#include "game/economy/assets_manager.h"
#include "game/events/framework/event_settings.h"
#include "support/economy_test.h"

namespace game {
namespace {

constexpr EventType kEvent = EventType::IceBase;

class ShardsHeroUnlockerTest : public EconomyTest {
protected:
    ShardsHeroUnlockerTest() {
        unlocker = &Create("events").AddComponent<ShardsHeroUnlocker>();
        world.Tick();
        hero = unlocker->GetHeroType(kEvent);
        price = unlocker->GetShardsToUnlock(kEvent);
    }
    void GiveShards(int amount) { Give(RewardType::Shards, amount, hero); }
    void BeginNextLevel() {
        Destroy(unlocker->Object());
        world.Tick();
        unlocker = &Create("the next level's").AddComponent<ShardsHeroUnlocker>();
        world.Tick();
    }
    void MakeMaster() {
        roster->Unlock(hero, "test");
        while (!roster->IsMaster(hero)) roster->IncreaseLevel(hero);
    }
    static std::vector<RewardItem> ItemsOf(const RewardPtr& reward) { return reward->items; }

    ShardsHeroUnlocker* unlocker;
    HeroType hero;
    int price;
};

TEST_F(ShardsHeroUnlockerTest, EachEventHasAHeroOfItsOwn) {
    std::vector<HeroType> heroes;
    for (const KnownEvent& event : kKnownEvents) heroes.push_back(unlocker->GetHeroType(event.type));
    EXPECT_THAT(heroes, testing::UnorderedElementsAreArray(AssetsManager::GetAllEventsHeroes()));
}

TEST_F(ShardsHeroUnlockerTest, EnoughShardsBringTheHeroAndTheRestStays) {
    GiveShards(price - 5);
    EXPECT_FALSE(roster->IsUnlocked(hero));
    BeginNextLevel();

    GiveShards(10);
    EXPECT_TRUE(roster->IsUnlocked(hero));
    EXPECT_EQ(unlocker->GetCurrentShards(kEvent), 5);

    // The bar still shows how it was before the hero was won, and presents him when the shards have landed.
    const auto before = unlocker->GetModel(kEvent, 10);
    ASSERT_TRUE(before);
    EXPECT_EQ(before->CurrentProgress, price - 5);
    EXPECT_FALSE(before->HasHeroUnlocked);
    ASSERT_TRUE(before->Reward);
    EXPECT_EQ(ItemsOf(before->Reward).front(), (RewardItem{RewardType::Hero, 1, hero}));
    UIEventProgressBar::FlewIn(kEvent, 10);
    const auto after = unlocker->GetModel(kEvent, 3);
    EXPECT_EQ(after->CurrentProgress, 5);
    EXPECT_TRUE(after->HasHeroUnlocked);
    EXPECT_FALSE(after->Reward);
    EXPECT_FALSE(unlocker->GetModel(kEvent, {Reward::Make(true, "", {{RewardType::Money, 5}})}));
}

TEST_F(ShardsHeroUnlockerTest, HeIsStillToComeUntilTheBarHasShownHisLastShard) {
    GiveShards(price - 10);
    BeginNextLevel();
    GiveShards(6);
    GiveShards(6);
    EXPECT_TRUE(roster->IsUnlocked(hero));
    for (const int landed : {0, 6}) {
        const auto model = unlocker->GetModel(kEvent, 6);
        EXPECT_EQ(model->CurrentProgress, price - 10 + landed);
        EXPECT_FALSE(model->HasHeroUnlocked);
        EXPECT_TRUE(model->Reward);
        UIEventProgressBar::FlewIn(kEvent, 6);
    }
    EXPECT_TRUE(unlocker->GetModel(kEvent, 6)->HasHeroUnlocked);
}

TEST_F(ShardsHeroUnlockerTest, WhatAStarCostIsGoneFromTheBar) {
    roster->Unlock(hero, "test");
    GiveShards(30);
    BeginNextLevel();
    roster->Upgrade(hero);
    ASSERT_LT(unlocker->GetCurrentShards(kEvent), 30);
    EXPECT_EQ(unlocker->GetModel(kEvent, 6)->CurrentProgress, unlocker->GetCurrentShards(kEvent));
}

TEST_F(ShardsHeroUnlockerTest, AStarHasItsPriceAndAMasterKeepsTheLast) {
    const std::vector<int>& prices = GetEventSettings(kEvent).ShardHeroSettings().ShardsRequirementPerLevel;
    EXPECT_EQ(unlocker->GetNextLevelShards(kEvent), price);
    GiveShards(price);  // exactly the price
    EXPECT_EQ(unlocker->GetNextLevelShards(kEvent), prices.front());
    MakeMaster();
    EXPECT_EQ(unlocker->GetNextLevelShards(kEvent), prices.back());
    EXPECT_FALSE(unlocker->CanGiveShards(kEvent));
}

TEST_F(ShardsHeroUnlockerTest, AMastersShardsArePaidInGems) {
    const RewardPtr reward = Reward::Make(true, "chest",
                                          {{RewardType::Money, 50},
                                           {RewardType::Shards, 10, hero},
                                           {RewardType::Gems, 5},
                                           {RewardType::Shards, 3, hero}});
    EXPECT_EQ(unlocker->TransferGemsIfNeeded(kEvent, reward, false), reward);
    MakeMaster();
    using Items = std::vector<RewardItem>;
    EXPECT_EQ(ItemsOf(unlocker->TransferGemsIfNeeded(kEvent, reward, false)),
              (Items{{RewardType::Money, 50}, {RewardType::Gems, 18}}));
    EXPECT_EQ(
        ItemsOf(unlocker->TransferGemsIfNeeded(kEvent, reward, true)),
        (Items{
            {RewardType::Money, 50}, {RewardType::Gems, 10}, {RewardType::Gems, 5}, {RewardType::Gems, 3}}));
}

}  // namespace
}  // namespace game
