#pragma once
#include <memory>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

class GameMode;
class ThingCatalogue;
class UIZombieInfectionProgressBar;

std::unique_ptr<GameMode> MakeInfectionMode();
UIZombieInfectionProgressBar* AddInfectionBar();  // at the upper edge of the screen
void AddInfectionThings(ThingCatalogue& catalogue);
void AddCures(ThingCatalogue& catalogue);

// The zombies into which hostages turn. They keep their clothes.
extern const Template kTurnedMan, kTurnedWoman, kTurnedBrute, kTurnedBruteWoman;

}  // namespace game
