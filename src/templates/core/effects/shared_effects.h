#pragma once
#include <vector>

#include "game/core/effects/ps_pool.h"

namespace game {

// The effects that the particle pool of every level keeps ready.
std::vector<PSPool::PSPoolSettings> SharedEffects();

}  // namespace game
