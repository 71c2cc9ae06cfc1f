#pragma once
#include <memory>

#include "engine/scene/scene_object.h"
#include "game/modes/survival/survival_config.h"
#include "game/modes/survival/zombie_survival_mode.h"

namespace game {

class ThingCatalogue;

std::unique_ptr<GameMode> MakeSurvivalMode();
void AddSurvivalThings(ThingCatalogue& catalogue);

// What lies over a level while the waves come.
GameModeZombieSurvival::Screens AddSurvivalScreens();

// content/modes/zombies/survival.json and perks.json
const SurvivalConfigsCollection& SurvivalConfigs();

extern const Template kExperience;  // flies to the hero, like a coin
extern const Template kSaw, kMine;  // that he has from perks

}  // namespace game
