#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

class SprayAttackModFSM;

// Adds the stream of drops with which the spray hits. Each drop has a colour between the two.
void AddStream(SprayAttackModFSM& spray, SceneObject& muzzle, Color from, Color to);

}  // namespace game
