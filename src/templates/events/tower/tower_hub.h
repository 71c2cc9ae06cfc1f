#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

inline constexpr const char* kTowerHub = "tower/hub";

// The scene in which the player sees a tower of the tower event, and enters its floors.
void BuildTowerHub(Scene& scene);
// Call it once, before the first level.
void SetUpTowers();

}  // namespace game
