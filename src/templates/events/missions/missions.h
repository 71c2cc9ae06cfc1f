#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

class GameModeController;

// Adds the missions' manager and their menu.
void AddMissions(SharedScreens& screens);
// Gives the modes in which missions are played what they need at the end of a mission.
void SetUpMissionModes(GameModeController& controller);

}  // namespace game
