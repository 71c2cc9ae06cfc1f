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

// What hostages turn into. They wear what they wore.
extern const Template kTurnedMan, kTurnedWoman, kTurnedBrute, kTurnedBruteWoman;

}  // namespace game
