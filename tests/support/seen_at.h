#pragma once
#include <vector>

#include "game/base/game.h"

namespace engine {
class MeshRenderer;
}

namespace game {

// Metres from a point to the first triangle that is drawn along the ray. When there is none, Physics::kFar.
float SeenAt(const std::vector<const MeshRenderer*>& scenery, Vec3 from, Vec3 way);

}  // namespace game
