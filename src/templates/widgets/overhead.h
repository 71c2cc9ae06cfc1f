#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

class HealthBarUI;
class OverheadText;

// Above a character, in the world.
HealthBarUI& AddHealthBar(SceneObject& character);
OverheadText& AddOverheadText(SceneObject& character);

}  // namespace game
