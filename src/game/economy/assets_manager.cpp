#include "game/economy/assets_manager.h"

#include "game/core/config/contract_progressions.h"
#include "game/core/play/gameplay.h"
#include "game/economy/economy_assets.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/hero_skin.h"

namespace game {
namespace {
EconomyAssets& Economy() { return EconomyAssets::Shared(); }
}  // namespace

AssetsManager::Icon AssetsManager::GetSkinIcon(HeroType hero) {
    return GetSkinIcon(hero, HeroManager::instance->IsMaster(hero));
}

const HeroSkin& AssetsManager::GetSkinFromType(HeroType hero, bool master) {
    return HeroSkins().GetSkinFromType(hero, master);
}
const HeroSkin& AssetsManager::GetSkinFromType(HeroType hero) { return HeroSkins().GetSkinFromType(hero); }
const HeroPresentation* AssetsManager::GetHeroPresentation(HeroType hero) {
    return Economy().presentationData.GetHeroPresentation(hero);
}
HeroCyclicCollection& AssetsManager::GetHeroesGiveCollection() { return Economy().GiveHeroesCollection(); }

std::vector<HeroType> AssetsManager::GetAllEventsHeroes() {
    std::vector<HeroType> heroes;
    for (const HeroSO* hero : Economy().eventHeroes.heroes) heroes.push_back(hero->heroType);
    return heroes;
}

int AssetsManager::GetOnboardingUpgradeCost(int level) {
    return Economy().upgradeCosts.GetOnboardingCost(level);
}

int AssetsManager::GetContractsReward(int linearIndex) {
    static ContractRewardProgression progression;
    return progression.GetContractsReward(linearIndex);
}
float AssetsManager::GetEnemyDamage(int linearIndex) {
    static ContractDamageProgression progression;
    return progression.GetEnemyDamage(linearIndex);
}

IBossRewardGenerator& AssetsManager::GetBossRewardGenerator() {
    return Economy().GetBossRewardGenerator(Gameplay::mode);
}
DeathRewardGenerator& AssetsManager::GetDeathRewardGenerator() { return Economy().deathRewardGenerator; }
StealthRewardGenerator& AssetsManager::GetStealthRewardGenerator() {
    return Economy().stealthRewardGenerator;
}
MissionRewardGenerator& AssetsManager::GetMissionsRewardGenerator() {
    return Economy().missionRewardGenerator;
}
AdChestRewardGenerator& AssetsManager::GetAdChestRewardGenerator() {
    return Economy().adChestRewardGenerator;
}
LimitedHeroOfferRewardGenerator& AssetsManager::GetLimitedHeroOfferRewardGenerator() {
    return Economy().limitedHeroOfferRewardGenerator;
}

}  // namespace game
