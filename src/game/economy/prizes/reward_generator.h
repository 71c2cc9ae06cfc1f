#pragma once
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/ref.h"
#include "game/base/game.h"
#include "game/core/types/reward.h"
#include "game/economy/prizes/best_prize.h"

namespace game {

// The rewards of one draw, page by page, and what their screen tells of the best prize.
struct GeneratedRewards {
    std::vector<RewardPtr> rewards;
    BestPrizeParams bestPrizeParams;
};

// One page of a pack.
struct RewardOffer {
    using Range = std::array<int, 2>;  // from the first up to, but without, the second

    bool isFree = false;
    // A multiple of the page before, in money and tokens; free when that one is.
    bool basedOnPrevious = false;
    int multiplicationCoefficient = 3;
    Range moneyRange{}, tokensRange{}, shardsRange{}, gemsRange{};
    float heroProbabilityWeight = 0;  // how likely this is the page with the best prize

    template <typename Visit>
    void Fields(Visit&& field) {
        field("isFree", isFree);
        field("basedOnPrevious", basedOnPrevious);
        field("multiplicationCoefficient", multiplicationCoefficient);
        field("money", moneyRange);
        field("tokens", tokensRange);
        field("shards", shardsRange);
        field("gems", gemsRange);
        field("heroProbabilityWeight", heroProbabilityWeight);
    }
};

// What a reward place gives: pages that are drawn anew each time, and a best prize on one of them.
class RewardPack : public Tracked {
public:
    std::string rewardPlace;  // the source of its rewards
    std::vector<RewardOffer> offers;
    bool showExtraTokens = false;
    RewardOffer::Range bigTokensRange{};  // given when a hero was won and none is left
    BestPrizeSettings bestPrize;

    void Prepare(HeroCycles& cycles) { bestPrizeGenerator_ = BestPrizeGenerator::Make(bestPrize, cycles); }
    GeneratedRewards GenerateRewards();
    void AddBestPrize(Reward& reward, const BestPrizeParams& params) const;

    // While it listens, granting the best prize of its last rewards changes the chances of the next.
    void StartListening();
    void StopListening();
    void SetGivenRewards(std::vector<RewardPtr> rewards) { givenRewards_ = std::move(rewards); }

    template <typename Visit>
    void Fields(Visit&& field) {
        field("rewardPlace", rewardPlace);
        field("offers", offers);
        field("showExtraTokens", showExtraTokens);
        field("bigTokens", bigTokensRange);
        field("bestPrize", bestPrize);
    }

private:
    RewardPtr MakeReward(const RewardOffer& offer, const Reward* previous) const;
    void OnRewardReceivedEvent(const Reward& reward);

    std::unique_ptr<BestPrizeGenerator> bestPrizeGenerator_;
    std::vector<RewardPtr> givenRewards_;
};

// Draws the rewards of a place from its packs. It only makes them; granting is for the caller.
class RewardGenerator {
public:
    virtual ~RewardGenerator() = default;
    GeneratedRewards Generate(int rewardIndex);
    void UpdatePackRewards(std::vector<RewardPtr> rewards);

    // Every pack with its name in the settings, for preparing and checking them.
    using NamedPacks = std::vector<std::pair<std::string, RewardPack*>>;
    virtual NamedPacks Packs() { return {{"cyclePack", &cycleRewardPack}}; }

    RewardPack cycleRewardPack;  // when no other is due

    template <typename Visit>
    void Fields(Visit&& field) {
        field("cyclePack", cycleRewardPack);
    }

protected:
    virtual RewardPack& GetRewardPack(int rewardIndex) { return cycleRewardPack; }

private:
    RewardPack* currentPack_ = nullptr;
};

// One with packs of their own for the first indexes.
class BaseRewardGenerator : public RewardGenerator {
public:
    std::vector<RewardPack> firstRewardPacks;

    NamedPacks Packs() override;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("firstPacks", firstRewardPacks);
        RewardGenerator::Fields(field);
    }

protected:
    RewardPack& GetRewardPack(int rewardIndex) override;
};

}  // namespace game
