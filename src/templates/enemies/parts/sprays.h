#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

class SprayAttackModFSM;

// Adds a stream of drops from the muzzle, which fade from one colour to the other. It wets everybody who
// stands in it.
void AddStream(SprayAttackModFSM& spray, SceneObject& muzzle, Color from, Color to);

}  // namespace game
