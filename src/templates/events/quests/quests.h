#pragma once
#include "templates/widgets/shared_screens.h"

namespace engine {
class SceneObject;
}

namespace game {

// Adds the daily quests' manager and their window.
void AddQuests(SharedScreens& screens);
// The main menu's button that opens the quests.
SceneObject& AddQuestButton(RectTransform& place);

}  // namespace game
