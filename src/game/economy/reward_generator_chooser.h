#pragma once
#include <vector>

#include "game/core/types/flow_types.h"
#include "game/core/types/game_mode_type.h"
#include "game/economy/prizes/place_generators.h"

namespace game {

// Makes the rewards of most reward places in the game. Most functions also grant the free ones; when a screen
// grants them again on its button, nothing changes.
class RewardGeneratorChooser {
public:
    static constexpr int kTokensAmount = 20;
    static constexpr int kNewMissionTokenCount = 3;

    struct RewardWithPrize {
        RewardPtr reward;
        BestPrizeParams bestPrizeParams;
    };

    // --- drawn from packs; the free rewards are granted
    static GeneratedRewards GenerateBossReward();
    static DeathReward GenerateDeathReward();
    static RewardPtr GenerateStealthReward();

    // --- drawn from packs; everything is granted
    static GeneratedRewards GenerateAdChestReward();
    static GeneratedRewards GenerateLimitedHeroOfferReward();
    static RewardWithPrize GenerateEventChestReward(EventType eventType, int chestIndex);

    // --- fixed amounts; granted
    static RewardPtr GenerateBossKillReward(int money);  // `money` is the amount on the contract's card
    static RewardPtr GenerateTutorialReward();
    static RewardPtr GenerateNewMissionReward();
    static RewardPtr GenerateTokensShopReward(int amount);
    static RewardPtr GenerateLevelMoneyReward(int amount);
    static RewardPtr GenerateProposalScreenAdReward(int amount);
    static RewardPtr GenerateTutorialTokensBackup(int amount);
    static RewardPtr GenerateEventFreeGemsReward();
    // Three rewards: the money picked up in the level; the same money multiplied, for an advert; the tokens.
    // The second is not granted here; once it is, it gives only the difference to the first.
    static std::vector<RewardPtr> GenerateGemRushReward();

    // --- for the caller to grant
    // What the mission of a difficulty (0 easy, 1 medium, 2 hard) promises: the same each time, as long as
    // MissionRewardGenerator keeps the promise.
    static RewardWithPrize GenerateMissionsReward(int difficulty);
    static RewardPtr GenerateMoreTokensReward();
    static RewardPtr GenerateEventLevelCompleteReward(GameModeType levelType);
    static RewardItem GenerateHeapRewardItem(EventType eventType, RewardType rewardType);
    static RewardItem GenerateHeapGemsRewardItem();
    static RewardItem GenerateHeapShardsRewardItem(EventType eventType);

    // --- the wheel of an event; the slot that was hit is granted
    struct RouletteSpin {
        RewardPtr reward;  // all slots
        int chosenIndex;
        int rerollCost;  // gems
    };
    static RouletteSpin GenerateEventRouletteSpinReward(EventType eventType);
    // Hits another slot than `chosenBefore`, grants it and returns its index. `cleanReward` is the reward of
    // the spin.
    static int GenerateEventRouletteReroll(EventType eventType, const Reward& cleanReward, int chosenBefore);
};

}  // namespace game
