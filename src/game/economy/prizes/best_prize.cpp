#include "game/economy/prizes/best_prize.h"

#include <algorithm>
#include <cmath>

#include "engine/core/random.h"
#include "engine/store/key_value_store.h"
#include "game/core/save/states_economy.h"
#include "game/core/save/states_flow.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/mission_hero_unlocker.h"
#include "game/economy/prizes/mission_reward_generator.h"
#include "game/economy/rewards/level_progress.h"

namespace game {
namespace {
RewardGeneratorState& State() { return *RewardGeneratorState::instance; }

HeroCyclicCollection* FindCycle(HeroCycles& cycles, const std::string& name) {
    if (name.empty()) return nullptr;
    const auto found = cycles.find(name);
    if (found == cycles.end()) throw Error("expected the name of a hero cycle, not '" + name + "'");
    return &found->second;
}

HeroType NextLockedHero(HeroCyclicCollection* cycle) {
    if (!cycle || !cycle->HasLockedSkins()) return kNoHero;
    for (;;) {
        const HeroType hero = cycle->GetNext()->heroType;
        if (!HeroManager::instance->IsUnlocked(hero)) return hero;
    }
}

// The chance of the core loop's next hero grows from the current contract on.
void RememberCoreLoopHero() {
    State().PackWithHeroReward.SetValue(LevelProgress::Get().CurrentPackIndex());
    State().LastProbabilityIndex.SetValue(State().LastProbabilityIndex.Value() + 1);
}
}  // namespace

std::unique_ptr<BestPrizeGenerator> BestPrizeGenerator::Make(const BestPrizeSettings& settings,
                                                             HeroCycles& cycles) {
    using Kind = BestPrizeSettings::Kind;
    switch (settings.kind) {
        case Kind::NoBestPrizeGenerator:
            return std::make_unique<NoBestPrizeGenerator>();
        case Kind::SimpleSpinBestPrizeGenerator:
            return std::make_unique<SimpleSpinBestPrizeGenerator>(settings);
        case Kind::SimpleBestPrizeGenerator:
            return std::make_unique<SimpleBestPrizeGenerator>(settings, cycles);
        case Kind::CoreSimpleBestPrizeGenerator:
            return std::make_unique<CoreSimpleBestPrizeGenerator>(settings, cycles);
        case Kind::CoreLoopBestPrizeCalculator:
            if (settings.packsToMaxProbability.empty())
                throw Error("packsToMaxProbability: expected at least one number");
            return std::make_unique<CoreLoopBestPrizeCalculator>(settings, cycles);
        case Kind::MissionsBestPrizeCalculator:
            return std::make_unique<MissionsBestPrizeCalculator>(settings, cycles);
        case Kind::AdChestBestPrizeCalculator:
            return std::make_unique<AdChestBestPrizeCalculator>(settings, cycles);
        case Kind::LimitedHeroOfferBestPrizeCalculator:
            return std::make_unique<LimitedHeroOfferBestPrizeCalculator>(settings, cycles);
    }
    throw OutOfRangeError("kind");
}

BestPrize SimpleSpinBestPrizeGenerator::Calculate() {
    return {Random::Chance(probability_),
            {.mode = BestPrizeParams::ProbabilityMode::AsOverrideValue,
             .modeValue = probability_,
             .spinInstead = true}};
}

BestPrizeGeneratorWithHeroes::BestPrizeGeneratorWithHeroes(const BestPrizeSettings& settings,
                                                           HeroCycles& cycles)
    : settings_(settings),
      heroesToGive_(FindCycle(cycles, settings.heroesToGive)),
      heroesToShow_(FindCycle(cycles, settings.heroesToShow)) {}

BestPrize BestPrizeGeneratorWithHeroes::Calculate() {
    BestPrize prize;
    prize.hasHeroReward = Random::Chance(PrepareCalculationData(prize.rewardParams));
    prize.rewardParams.possibleHero = NextLockedHero(prize.hasHeroReward ? heroesToGive_ : heroesToShow_);
    return prize;
}

float SimpleBestPrizeGenerator::PrepareCalculationData(BestPrizeParams& params) {
    params.mode = BestPrizeParams::ProbabilityMode::AsOverrideValue;
    params.modeValue = settings_.probability;
    return settings_.probability;
}

void CoreSimpleBestPrizeGenerator::RefreshHeroData() { RememberCoreLoopHero(); }
void CoreLoopBestPrizeCalculator::RefreshHeroData() { RememberCoreLoopHero(); }

float CoreLoopBestPrizeCalculator::GetProgress() const {
    const std::vector<int>& packs = settings_.packsToMaxProbability;
    const size_t heroesWon = static_cast<size_t>(std::max(0, State().LastProbabilityIndex.Value()));
    const int packsToMax = std::max(2, packs[std::min(heroesWon, packs.size() - 1)]);
    const int start = State().PackWithHeroReward.Value() + 1;
    const float part =
        static_cast<float>(LevelProgress::Get().CurrentPackIndex() - start) / static_cast<float>(packsToMax);
    return std::pow(Clamp01(part), settings_.progressPower);
}

float CoreLoopBestPrizeCalculator::GetCurrentProbability(float progress) const {
    const auto [lowest, highest] = settings_.probabilityGrowthRange;
    return Lerp(lowest, highest, progress);
}

float CoreLoopBestPrizeCalculator::PrepareCalculationData(BestPrizeParams& params) {
    params.modeValue = GetProgress();
    return GetCurrentProbability(params.modeValue);
}

// Missions that are on offer together keep the same chance, so those of them that are completed don't count.
float MissionsBestPrizeCalculator::PrepareCalculationData(BestPrizeParams& params) {
    constexpr int kMissionsBeforeHero = 3;
    const auto wonOfThese =
        std::ranges::count_if(MissionsManagerState::instance->MissionCompleted, &PrefsWrapperBool::Value);
    const bool isHigh = !State().HeroRewardTaken.Value() &&
                        MissionHeroUnlocker::GetMissionsCompleted() - wonOfThese >= kMissionsBeforeHero;
    params.modeValue = isHigh ? 1 : 0;
    return isHigh ? settings_.probabilityHigh : settings_.probabilityLow;
}

void MissionsBestPrizeCalculator::RefreshHeroData() {
    State().HeroRewardTaken.SetValue(true);
    MissionRewardGenerator::ClearRewards();
    KeyValueStore::Shared().Flush();
}

float AdChestBestPrizeCalculator::PrepareCalculationData(BestPrizeParams&) {
    const int chest = State().AdChestRewardIndex.Value() + 1;
    const float progress =
        Clamp01(static_cast<float>(chest) / static_cast<float>(settings_.countToMaxProbability));
    return progress * progress;
}

void AdChestBestPrizeCalculator::RefreshHeroData() {
    State().PackWithHeroReward.SetValue(LevelProgress::Get().CurrentPackIndex());
    State().AdChestRewardIndex.SetValue(settings_.countToMaxProbability + 1);
}

void LimitedHeroOfferBestPrizeCalculator::RefreshHeroData() {
    State().PackWithHeroReward.SetValue(CoreLoopFlowState::instance->CurrentPackIndex.Value());
}

}  // namespace game
