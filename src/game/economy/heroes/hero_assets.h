#pragma once
#include <deque>
#include <vector>

#include "game/economy/heroes/hero_cyclic_collection.h"
#include "game/economy/heroes/hero_presentation.h"
#include "game/economy/heroes/mission_hero_unlocker.h"
#include "game/economy/heroes/upgrade_costs.h"

namespace game {

// The settings of the heroes. EconomyAssets reads them together with those of the rewards.
struct HeroAssets {
    static HeroAssets& Shared();

    std::deque<HeroSO> heroes;
    HeroContainer heroPool;
    HeroContainer eventHeroes;
    HeroPresentationDataPack presentationData;
    UpgradeCostsSO heroesUpgradeCost;  // by rarity; the remote configuration replaces it
    UpgradeCostsSO upgradeCosts;       // for the onboarding hero
    std::vector<MissionHeroUnlocker::HeroToUnlock> heroesToUnlock;
    HeroCycles heroCycles;  // by name
    HeroCyclicCollection& GiveHeroesCollection() { return heroCycles.at("Give"); }
};

}  // namespace game
