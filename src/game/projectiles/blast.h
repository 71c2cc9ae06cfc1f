#pragma once
#include <functional>

#include "engine/physics/layers.h"
#include "game/core/units/breakable.h"
#include "game/core/units/targets.h"

namespace game::blast {

struct Place {
    Vec3 center{0};
    float radius = 1;
    LayerMask mask = masks::kUnlessIgnored;
};

// Called for each unit within reach; for a unit with several colliders there, once for each of them.
using HitUnit = std::function<void(ITarget&)>;

// Breaks the things that this source can break, and calls `hit` for the units, in the order in which physics
// finds them.
void Strike(const Place& place, BreakSource source, const HitUnit& hit);

}  // namespace game::blast
