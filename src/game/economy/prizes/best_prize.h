#pragma once
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "game/core/types/hero_id.h"
#include "game/economy/heroes/hero_cyclic_collection.h"

namespace game {

// What a reward screen shows of the prize that could be won.
struct BestPrizeParams {
    enum class ProbabilityMode {
        AsProbabilityProgress = 0,  // modeValue is how far the chance has grown, 0 to 1
        AsOverrideValue = 1,        // modeValue is the chance
    };
    ProbabilityMode mode = ProbabilityMode::AsProbabilityProgress;
    float modeValue = 0;
    bool extraTokens = false;
    bool spinInstead = false;         // the prize is a spin of the roulette, no hero
    HeroType possibleHero = kNoHero;  // the hero who is won, or whom the screen shows as a possible prize
};

struct BestPrize {
    bool hasHeroReward = false;
    BestPrizeParams rewardParams;
};

// The settings of all kinds of generators; each kind reads those that it needs.
struct BestPrizeSettings {
    enum class Kind {
        NoBestPrizeGenerator,
        SimpleSpinBestPrizeGenerator,
        SimpleBestPrizeGenerator,
        CoreSimpleBestPrizeGenerator,
        CoreLoopBestPrizeCalculator,
        MissionsBestPrizeCalculator,
        AdChestBestPrizeCalculator,
        LimitedHeroOfferBestPrizeCalculator,
    };
    Kind kind = Kind::NoBestPrizeGenerator;
    std::string heroesToGive;  // name of the hero cycle for prizes; without one no hero is won
    std::string heroesToShow;  // the same for heroes who are only shown as possible prizes
    float probability = 0;
    std::array<float, 2> probabilityGrowthRange{0, 0.5f};
    float progressPower = 2;
    // Contracts until the chance is highest: for the first, second... hero; the last number repeats.
    std::vector<int> packsToMaxProbability{3, 6, 50, 150, 300};
    float probabilityHigh = 0, probabilityLow = 0;
    int countToMaxProbability = 10;

    FIELDS(kind, heroesToGive, heroesToShow, probability, probabilityGrowthRange, progressPower,
           packsToMaxProbability, probabilityHigh, probabilityLow, countToMaxProbability)
};

// Decides, each time the rewards of a RewardPack are drawn, whether the best prize is among them.
class BestPrizeGenerator {
public:
    virtual ~BestPrizeGenerator() = default;
    virtual BestPrize Calculate() = 0;
    // Called when the pack's hero was granted, or the tokens that come in his place.
    virtual void RefreshHeroData() {}

    static std::unique_ptr<BestPrizeGenerator> Make(const BestPrizeSettings& settings, HeroCycles& cycles);
};

class NoBestPrizeGenerator final : public BestPrizeGenerator {
public:
    BestPrize Calculate() override { return {}; }
};

// A spin of the roulette, at a fixed chance.
class SimpleSpinBestPrizeGenerator final : public BestPrizeGenerator {
public:
    explicit SimpleSpinBestPrizeGenerator(const BestPrizeSettings& settings)
        : probability_(settings.probability) {}
    BestPrize Calculate() override;

private:
    float probability_;
};

// Gives a hero out of one cycle when the player wins him, and out of another when the screen only shows him.
class BestPrizeGeneratorWithHeroes : public BestPrizeGenerator {
public:
    BestPrizeGeneratorWithHeroes(const BestPrizeSettings& settings, HeroCycles& cycles);
    BestPrize Calculate() final;

protected:
    // Returns the chance of a hero; may set the mode and its value in `params`.
    virtual float PrepareCalculationData(BestPrizeParams& params) = 0;
    const BestPrizeSettings settings_;

private:
    HeroCyclicCollection* heroesToGive_;
    HeroCyclicCollection* heroesToShow_;
};

// Gives a hero at a fixed chance.
class SimpleBestPrizeGenerator : public BestPrizeGeneratorWithHeroes {
public:
    using BestPrizeGeneratorWithHeroes::BestPrizeGeneratorWithHeroes;

protected:
    float PrepareCalculationData(BestPrizeParams& params) override;
};

class CoreSimpleBestPrizeGenerator final : public SimpleBestPrizeGenerator {
public:
    using SimpleBestPrizeGenerator::SimpleBestPrizeGenerator;
    void RefreshHeroData() override;
};

// The chance grows with the contracts played since the last hero, for each further hero more slowly.
class CoreLoopBestPrizeCalculator final : public BestPrizeGeneratorWithHeroes {
public:
    using BestPrizeGeneratorWithHeroes::BestPrizeGeneratorWithHeroes;
    void RefreshHeroData() override;
    float GetProgress() const;
    float GetCurrentProbability(float progress) const;

protected:
    float PrepareCalculationData(BestPrizeParams& params) override;
};

// A high chance for the first hero of the missions, in those that are offered once three are completed; a low
// one otherwise.
class MissionsBestPrizeCalculator final : public BestPrizeGeneratorWithHeroes {
public:
    using BestPrizeGeneratorWithHeroes::BestPrizeGeneratorWithHeroes;
    void RefreshHeroData() override;

protected:
    float PrepareCalculationData(BestPrizeParams& params) override;
};

// The chance grows with the number of advert chests opened.
class AdChestBestPrizeCalculator : public BestPrizeGeneratorWithHeroes {
public:
    using BestPrizeGeneratorWithHeroes::BestPrizeGeneratorWithHeroes;
    void RefreshHeroData() override;

protected:
    float PrepareCalculationData(BestPrizeParams& params) final;
};

class LimitedHeroOfferBestPrizeCalculator final : public AdChestBestPrizeCalculator {
public:
    using AdChestBestPrizeCalculator::AdChestBestPrizeCalculator;
    void RefreshHeroData() override;
};

}  // namespace game
