#pragma once
#include "engine/physics/physics.h"
#include "game/base/game.h"

namespace game {

// Finds what a sniper's bullet hits on the layers of `mask`; false when nothing is in its way. The colliders
// of walls, doors and panes are higher than what is drawn, so that nothing can be thrown over them. A bullet
// ignores that upper part, and hits what the player sees under the crosshair.
bool FindObstacle(Vec3 from, Vec3 way, RayHit& hit, float reach, LayerMask mask);

}  // namespace game
