#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

class HealthBarUI;
class OverheadText;

// The health bar and the text above a character, in the level.
HealthBarUI& AddHealthBar(SceneObject& character);
OverheadText& AddOverheadText(SceneObject& character);

}  // namespace game
