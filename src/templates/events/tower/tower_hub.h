#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

inline constexpr const char* kTowerHub = "tower/hub";

// The scene from which the towers of the tower event are climbed.
void BuildTowerHub(Scene& scene);
// Once, before the first level.
void SetUpTowers();

}  // namespace game
