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

// What is done to each unit within reach; to one with several colliders there, once for each.
using HitUnit = std::function<void(ITarget&)>;

// Breaks what gives way to the source, and hands over the units, in the order in which physics finds them.
void Strike(const Place& place, BreakSource source, const HitUnit& hit);

}  // namespace game::blast
