#pragma once
#include "engine/scene/scene_object.h"

namespace game {

// Lies on the floor, or hangs at the enemy who carries it.
extern const engine::Template kKey;

}  // namespace game
