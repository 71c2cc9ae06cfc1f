#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

class GameModeController;

// The missions: who offers them, and their menu.
void AddMissions(SharedScreens& screens);
// The modes that missions are played in end with what these bring.
void SetUpMissionModes(GameModeController& controller);

}  // namespace game
