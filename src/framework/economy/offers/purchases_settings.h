#pragma once
#include "framework/economy/rewards/reward.h"

namespace game {

// What the remote configuration says about the event shop and the game's own offers. There is none built in.
struct PurchasesSettings {
    struct EventStartedPackSettings {
        RewardItem FirstReward, SecondReward, ThirdReward;  // shown as money, tokens and gems
        float DurationInDays = 0;
        int TowerIndexToReceive = 0;  // the first tower in which it may come

        template <typename Visit>
        void Fields(Visit&& field) {
            field("FirstReward", FirstReward);
            field("SecondReward", SecondReward);
            field("ThirdReward", ThirdReward);
            field("DurationInDays", DurationInDays);
            field("TowerIndexToReceive", TowerIndexToReceive);
        }
    };
    struct EventBoosterPackSettings {
        int BigChestCount = 0;
        RewardItem GemsReward;
        float DurationInHours = 0;
        float CooldownDurationInDays = 0;  // from the start of one offer to that of the next
        int TowerIndexToReceive = 0;

        template <typename Visit>
        void Fields(Visit&& field) {
            field("BigChestCount", BigChestCount);
            field("GemsReward", GemsReward);
            field("DurationInHours", DurationInHours);
            field("CooldownDurationInDays", CooldownDurationInDays);
            field("TowerIndexToReceive", TowerIndexToReceive);
        }
    };
    struct EventUpgradePackSettings {
        int BigChestCount = 0;
        RewardItem GemsReward;

        template <typename Visit>
        void Fields(Visit&& field) {
            field("BigChestCount", BigChestCount);
            field("GemsReward", GemsReward);
        }
    };

    int EventFreeGemsReward = 0;
    float EventFreeGemsCooldownInHours = 0;
    float EventSmallChestCooldownInHours = 0;
    int EventSmallChestCost = 0;  // gems
    float EventBigChestCooldownInHours = 0;
    int EventBigChestCost = 0;  // gems
    int EventHeapGems = 0;
    int EventShardsPriceInGems = 0;
    int EventHeapShardsMin = 0, EventHeapShardsMax = 0;  // a heap holds one of the two
    float LimitedHeroOfferDurationInDays = 0;
    float LimitedHeroOfferCooldownDurationInDays = 0;
    int ContractsToGetLimitedOffer = 0;  // since the last hero prize
    EventStartedPackSettings EventStartedPack;
    EventBoosterPackSettings EventBoosterPack;
    EventUpgradePackSettings EventUpgradePack;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("EventFreeGemsReward", EventFreeGemsReward);
        field("EventFreeGemsCooldownInHours", EventFreeGemsCooldownInHours);
        field("EventSmallChestCooldownInHours", EventSmallChestCooldownInHours);
        field("EventSmallChestCost", EventSmallChestCost);
        field("EventBigChestCooldownInHours", EventBigChestCooldownInHours);
        field("EventBigChestCost", EventBigChestCost);
        field("EventHeapGems", EventHeapGems);
        field("EventShardsPriceInGems", EventShardsPriceInGems);
        field("EventHeapShardsMin", EventHeapShardsMin);
        field("EventHeapShardsMax", EventHeapShardsMax);
        field("LimitedHeroOfferDurationInDays", LimitedHeroOfferDurationInDays);
        field("LimitedHeroOfferCooldownDurationInDays", LimitedHeroOfferCooldownDurationInDays);
        field("ContractsToGetLimitedOffer", ContractsToGetLimitedOffer);
        field("EventStartedPack", EventStartedPack);
        field("EventBoosterPack", EventBoosterPack);
        field("EventUpgradePack", EventUpgradePack);
    }
};

}  // namespace game
