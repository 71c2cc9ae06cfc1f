#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

class SprayAttackModFSM;

// A stream out of the muzzle, of drops in these colours, that wets whoever stands in it.
void AddStream(SprayAttackModFSM& spray, SceneObject& muzzle, Color from, Color to);

}  // namespace game
