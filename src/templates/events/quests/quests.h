#pragma once
#include "templates/widgets/shared_screens.h"

namespace engine {
class SceneObject;
}

namespace game {

// The daily quests: who counts them, and their window.
void AddQuests(SharedScreens& screens);
// The way to them, for the main menu.
SceneObject& AddQuestButton(RectTransform& place);

}  // namespace game
