#pragma once
#include <array>

#include "game/economy/prizes/reward_generator.h"

namespace game {

// The rewards that the easy, the medium and the hard mission on offer promise. A promise holds until new
// missions come or a hero was won in one, also across a restart: it is saved.
class MissionRewardGenerator final : public BaseRewardGenerator {
public:
    static constexpr int kDifficulties = 3;

    struct MissionRewards {
        std::array<RewardPtr, kDifficulties> rewardsByDifficulty;
        std::array<BestPrizeParams, kDifficulties> bestPrizeParams;
    };
    MissionRewards GenerateRewards();

    static bool HasSavedRewards();
    static void ClearRewards();
    static void MarkRewardObsolete() { ClearRewards(); }  // called when new missions are on offer

private:
    // Replaces promised heroes whom the player has unlocked in another way since. False when there were none.
    bool RenewHeroes(MissionRewards& promised);
    static void Save(const MissionRewards& rewards);
    // False when there is a reward that cannot be read.
    static bool Load(std::array<RewardPtr, kDifficulties>& rewards);
};

}  // namespace game
