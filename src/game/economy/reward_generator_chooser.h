#pragma once
#include <vector>

#include "game/core/types/flow_types.h"
#include "game/core/types/game_mode_type.h"
#include "game/economy/prizes/place_generators.h"

namespace game {

// The one place from which every reward place of the game gets what it gives. Most grant their free rewards
// here; a screen that grants them again on its button changes nothing.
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
    static RewardPtr GenerateBossKillReward(int money);  // as the contract's card says
    static RewardPtr GenerateTutorialReward();
    static RewardPtr GenerateNewMissionReward();
    static RewardPtr GenerateTokensShopReward(int amount);
    static RewardPtr GenerateLevelMoneyReward(int amount);
    static RewardPtr GenerateProposalScreenAdReward(int amount);
    static RewardPtr GenerateTutorialTokensBackup(int amount);
    static RewardPtr GenerateEventFreeGemsReward();
    // What was picked up in the level; the same money multiplied, for an advert; the tokens. The second is
    // not granted yet, and will give the difference.
    static std::vector<RewardPtr> GenerateGemRushReward();

    // --- for the caller to grant
    // What the mission of a difficulty (0 easy, 1 medium, 2 hard) promises. It can be looked at again and
    // again.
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
    // Another slot than the one hit before. `cleanReward` is the spin's.
    static int GenerateEventRouletteReroll(EventType eventType, const Reward& cleanReward, int chosenBefore);
};

}  // namespace game
