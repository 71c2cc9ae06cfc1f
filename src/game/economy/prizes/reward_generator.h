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

// The settings of one page of a RewardPack.
struct RewardOffer {
    using Range = std::array<int, 2>;  // from the first up to, but without, the second

    bool isFree = false;
    // The page gives a multiple of the page before, in money and tokens, and is free when that page is.
    bool basedOnPrevious = false;
    int multiplicationCoefficient = 3;
    Range moneyRange{}, tokensRange{}, shardsRange{}, gemsRange{};
    float heroProbabilityWeight = 0;  // how likely this page holds the best prize, compared with the others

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

// What a reward place gives: pages that are drawn anew each time, and by chance a best prize on one of them.
class RewardPack : public Tracked {
public:
    std::string rewardPlace;  // the `source` of its rewards, for the statistics
    std::vector<RewardOffer> offers;
    bool showExtraTokens = false;
    RewardOffer::Range bigTokensRange{};  // tokens given in place of a hero when none is left to win
    BestPrizeSettings bestPrize;

    void Prepare(HeroCycles& cycles) { bestPrizeGenerator_ = BestPrizeGenerator::Make(bestPrize, cycles); }
    GeneratedRewards GenerateRewards();
    void AddBestPrize(Reward& reward, const BestPrizeParams& params) const;

    // Between these two calls the pack notices when the best prize that it drew last is granted, and adjusts
    // the chance of the next one.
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

    RewardPack cycleRewardPack;  // used for indexes that have no pack of their own

    template <typename Visit>
    void Fields(Visit&& field) {
        field("cyclePack", cycleRewardPack);
    }

protected:
    virtual RewardPack& GetRewardPack(int rewardIndex) { return cycleRewardPack; }

private:
    RewardPack* currentPack_ = nullptr;
};

// A generator with a pack of its own for each of the first indexes.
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
