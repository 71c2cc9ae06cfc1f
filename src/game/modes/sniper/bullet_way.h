#pragma once
#include "engine/physics/physics.h"
#include "game/base/game.h"

namespace game {

// Walls, doors and panes reach higher than they are drawn, so that nobody throws over them. A bullet flies
// over them: it meets what the player sees under his crosshair. False when nothing on these layers is in its
// way.
bool FindObstacle(Vec3 from, Vec3 way, RayHit& hit, float reach, LayerMask mask);

}  // namespace game
