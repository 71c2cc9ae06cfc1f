#pragma once
#include "engine/scene/scene_object.h"

namespace game {

// The level's key. It floats over the floor, or hangs at the belt of the enemy who carries it.
extern const engine::Template kKey;

}  // namespace game
