#pragma once
#include "game/level/layout/level_layout.h"

namespace engine {
class SceneObject;
}

namespace game {

// Adds the glass of a level, in panes that shots and explosions break. The plinths below them don't break.
void AddGlassPanes(SceneObject& level, const LevelLayout& layout);

}  // namespace game
