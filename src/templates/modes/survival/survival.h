#pragma once
#include <memory>

#include "engine/scene/scene_object.h"
#include "game/modes/survival/survival_config.h"
#include "game/modes/survival/zombie_survival_mode.h"

namespace game {

class ThingCatalogue;

std::unique_ptr<GameMode> MakeSurvivalMode();
void AddSurvivalThings(ThingCatalogue& catalogue);

// Adds the experience bar and the banner for the waves.
GameModeZombieSurvival::Screens AddSurvivalScreens();

// Read from content/modes/zombies/survival.json and perks.json.
const SurvivalConfigsCollection& SurvivalConfigs();

extern const Template kExperience;  // flies to the hero, like a coin
extern const Template kSaw, kMine;  // for the hero's perks of the same name

}  // namespace game
