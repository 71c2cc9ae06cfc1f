#include "game/events/missions/mission_generator.h"

#include "engine/core/random.h"
#include "game/base/random_ext.h"
#include "game/core/types/hero_type.h"
#include "game/economy/economy_assets.h"
#include "game/economy/heroes/hero_manager.h"

namespace game {
namespace {
constexpr int kTooManyTokens = 10000;  // a hero who still needs so many is too far from medium missions

int TokensToUnlock(HeroType hero, int targetLevel) {
    const HeroManager& heroes = *HeroManager::instance;
    int tokens = 0;
    for (int level = heroes.GetLevel(hero); level < targetLevel; ++level)
        tokens += heroes.GetUpgradeCost(hero, level);
    return tokens;
}
}  // namespace

std::vector<HeroType> MissionGenerator::Heroes(bool withLocked) const {
    std::vector<HeroType> heroes;
    for (const HeroSO* hero : heroPool_.heroes)
        if (withLocked || HeroManager::instance->IsUnlocked(hero->heroType)) heroes.push_back(hero->heroType);
    return heroes;
}

MissionLoader::MissionSlots MissionGenerator::Generate(bool firstTime, int bonusTokens) const {
    const HeroType medium = GenerateMediumHero();
    std::array heroes{GenerateEasyHero(medium), medium, GenerateHardHero(medium)};
    if (firstTime) heroes = {HeroType::outfit_agirl, kFirstHero, HeroType::outfit_trooper};
    constexpr std::array kDifficulties{MissionDifficulty::Easy, MissionDifficulty::Medium,
                                       MissionDifficulty::Hard};
    MissionLoader::MissionSlots missions;
    for (size_t slot = 0; slot < missions.size(); ++slot) {
        MissionData& mission = missions[slot].emplace();
        mission.TargetHero = heroes[slot];
        mission.Difficulty = kDifficulties[slot];
        mission.BonusTokens = bonusTokens;
        MissionLoader::CompleteMissionData(mission);
    }
    return missions;
}

HeroType MissionGenerator::GenerateMediumHero() const {
    constexpr size_t kFewHeroes = 2;
    if (Random::Value() < ChanceOfNearestToUpgrade)
        if (const HeroType nearest = GetNearestUpgradeToMedium(); nearest != kNoHero) return nearest;
    if (Heroes(false).size() <= kFewHeroes && Random::Value() < ChanceOfNextUnlocked)
        if (const HeroSO* next = EconomyAssets::Shared().GiveHeroesCollection().PeekNext())
            return next->heroType;
    return ReturnRandom(Heroes(true));
}

HeroType MissionGenerator::GenerateEasyHero(HeroType medium) const {
    const std::vector<HeroType> unlocked = Heroes(false);
    HeroType hero = medium;
    for (int draw = 0; draw < 10 && hero == medium; ++draw) hero = ReturnRandom(unlocked);
    return hero;
}

HeroType MissionGenerator::GenerateHardHero(HeroType medium) const {
    const std::vector<HeroType> all = Heroes(true);
    HeroType hero = medium;
    for (int draw = 0; draw < 3 && (hero == medium || HeroManager::instance->IsUnlocked(hero)); ++draw)
        hero = ReturnRandom(all);
    return hero;
}

HeroType MissionGenerator::GetNearestUpgradeToMedium() const {
    const int medium = MissionLoader::MinHeroLevel(MissionDifficulty::Medium);
    HeroType nearest = kNoHero;
    int best = kTooManyTokens;
    for (const HeroType hero : Heroes(false)) {
        if (HeroManager::instance->GetLevel(hero) >= medium) continue;
        const int cost = TokensToUnlock(hero, medium);
        if (cost >= best) continue;
        best = cost;
        nearest = hero;
    }
    return nearest;
}

}  // namespace game
