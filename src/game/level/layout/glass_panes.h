#pragma once
#include "game/level/layout/level_layout.h"

namespace engine {
class SceneObject;
}

namespace game {

// The glass of a level, in panes that shots and explosions break. What frames them at the floor stays.
void AddGlassPanes(SceneObject& level, const LevelLayout& layout);

}  // namespace game
