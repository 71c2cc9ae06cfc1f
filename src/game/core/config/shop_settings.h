#pragma once
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "game/core/types/reward.h"

namespace game {

// The first level shop that a player ever sees, slot by slot. A slot beyond the end of ItemModelsInt is free;
// beyond the end of another list, it keeps what the shop's own generator chose. ItemAmount, AdMoneyAmount and
// IsAnimated also hold for the shop before a sniper mission.
struct ShopSettings {
    int ItemAmount = 0;
    std::vector<std::string> ItemIds;
    // How each slot is paid for: 0 free, 1 money, 2 an advert, 3 money at the price in ItemPrices.
    std::vector<int> ItemModelsInt;
    std::vector<int> ItemPrices;
    std::vector<int> AdMoneyAmount;  // money for an advert: the first, the second...
    bool IsAnimated = false;         // the slots roll before they stop

    FIELDS(ItemAmount, ItemIds, ItemModelsInt, ItemPrices, AdMoneyAmount, IsAnimated)
};

// --- the offers of the tower event

struct EventStartedPackSettings {
    RewardItem FirstReward, SecondReward, ThirdReward;  // money, tokens, gems
    float DurationInDays = 0;
    int TowerIndexToReceive = 0;  // offered from this tower on

    FIELDS(FirstReward, SecondReward, ThirdReward, DurationInDays, TowerIndexToReceive)
};

struct EventBoosterPackSettings {
    int BigChestCount = 0;
    RewardItem GemsReward;
    float DurationInHours = 0;
    float CooldownDurationInDays = 0;  // from the start of one offer to the next
    int TowerIndexToReceive = 0;

    FIELDS(BigChestCount, GemsReward, DurationInHours, CooldownDurationInDays, TowerIndexToReceive)
};

// Replaces the booster pack for a player who has the event's hero. Duration and cooldown are the same.
struct EventUpgradePackSettings {
    int BigChestCount = 0;
    RewardItem GemsReward;

    FIELDS(BigChestCount, GemsReward)
};

// What is sold or given away: the shop's free gems, the chests, packs and heaps of the tower event, and the
// limited hero offer. Costs are in gems.
struct PurchasesSettings {
    int EventFreeGemsReward = 0;
    float EventFreeGemsCooldownInHours = 0;
    float EventSmallChestCooldownInHours = 0;
    int EventSmallChestCost = 0;
    float EventBigChestCooldownInHours = 0;
    int EventBigChestCost = 0;
    int EventHeapGems = 0;  // in one heap on a level's floor
    int EventShardsPriceInGems = 0;
    int EventHeapShardsMin = 0;
    int EventHeapShardsMax = 0;
    float LimitedHeroOfferDurationInDays = 0;
    float LimitedHeroOfferCooldownDurationInDays = 0;
    // The limited hero offer comes when the last hero prize is more than so many contracts ago.
    int ContractsToGetLimitedOffer = 0;
    EventStartedPackSettings EventStartedPack;
    EventBoosterPackSettings EventBoosterPack;
    EventUpgradePackSettings EventUpgradePack;

    FIELDS(EventFreeGemsReward, EventFreeGemsCooldownInHours, EventSmallChestCooldownInHours,
           EventSmallChestCost, EventBigChestCooldownInHours, EventBigChestCost, EventHeapGems,
           EventShardsPriceInGems, EventHeapShardsMin, EventHeapShardsMax, LimitedHeroOfferDurationInDays,
           LimitedHeroOfferCooldownDurationInDays, ContractsToGetLimitedOffer, EventStartedPack,
           EventBoosterPack, EventUpgradePack)
};

}  // namespace game
