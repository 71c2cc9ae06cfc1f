#pragma once
#include "game/core/types/flow_types.h"
#include "game/economy/prizes/reward_generator.h"

namespace game {

// What the chests give that the player gets at a contract's end or for a boss.
class IBossRewardGenerator {
public:
    virtual ~IBossRewardGenerator() = default;
    virtual GeneratedRewards GenerateBossReward() = 0;
};

// Takes the reward pack by the number of the contract that was won.
class BossRewardGenerator final : public BaseRewardGenerator, public IBossRewardGenerator {
public:
    GeneratedRewards GenerateBossReward() override;
};

class SimpleBossRewardGenerator final : public RewardGenerator, public IBossRewardGenerator {
public:
    GeneratedRewards GenerateBossReward() override { return Generate(0); }
};

class StealthRewardGenerator final : public BaseRewardGenerator {
public:
    RewardPtr GenerateReward() { return Generate(0).rewards.back(); }
};

struct DeathReward {
    RewardPtr reward;  // null when the player has not won enough levels
    bool isPhaseTwo = false;
};

// Consoles the player for losing a contract after some levels. Phase two, close to the contract's end, has a
// reward pack of its own.
class DeathRewardGenerator final : public BaseRewardGenerator {
public:
    int phaseOneLevelsBeforeStart = 2;  // levels of the default mode that the player must have won before
    int phaseTwoLevelsBeforeEnd = 1;    // levels of the default mode that may still follow in phase two

    DeathReward GenerateReward();
    bool HasReward() const;
    bool IsPhaseTwo() const;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("phaseOneLevelsBeforeStart", phaseOneLevelsBeforeStart);
        field("phaseTwoLevelsBeforeEnd", phaseTwoLevelsBeforeEnd);
        BaseRewardGenerator::Fields(field);
    }
};

// The chests of an event: 0 is the small one, 1 the big one.
class EventChestRewardGenerator final : public BaseRewardGenerator {
public:
    GeneratedRewards GenerateChestReward(EventType eventType, int chestIndex);
};

// The first chests have a pack of their own.
class AdChestRewardGenerator final : public RewardGenerator {
public:
    RewardPack firstRewards;
    int firstRewardsCount = 10;

    GeneratedRewards GenerateReward();
    NamedPacks Packs() override { return {{"firstPack", &firstRewards}, {"cyclePack", &cycleRewardPack}}; }

    template <typename Visit>
    void Fields(Visit&& field) {
        field("firstRewardsCount", firstRewardsCount);
        field("firstPack", firstRewards);
        RewardGenerator::Fields(field);
    }

protected:
    RewardPack& GetRewardPack(int rewardIndex) override;
};

class LimitedHeroOfferRewardGenerator final : public RewardGenerator {
public:
    GeneratedRewards GenerateReward() { return Generate(0); }
    // What comes with the hero, for those who promise it.
    int Money() const { return AmountOf(&RewardOffer::moneyRange); }
    int Tokens() const { return AmountOf(&RewardOffer::tokensRange); }

private:
    int AmountOf(RewardOffer::Range RewardOffer::* range) const;
};

}  // namespace game
