#pragma once
#include <vector>

#include "engine/physics/layers.h"
#include "game/core/units/targets.h"

namespace game {

class EnemyFSM;

// Whom the hero's shots find by themselves.
struct AutoTargeting {
    // The visible one that lies closest to the direction, below the angle and the distance; null without one.
    static IHittable* FindTarget(Vec3 sourcePosition, Vec3 direction, LayerMask wallsMask,
                                 const IHittable* avoidTarget, UnitRole targetRoleMask, float maxAngle,
                                 float maxDistance);
    // The way of a shot that jumps on from its target, each time to the nearest that it has not met. The
    // first target itself may be met again.
    static std::vector<IHittable*> FindBounces(const IHittable& target, UnitRole targetRoleMask,
                                               int bouncesAmount, float bounceDistance);
    static bool CanBeFound(const IHittable* target, const IHittable* avoidTarget, UnitRole targetRoleMask);
    static bool CanEnemyBeFound(const EnemyFSM& enemy, UnitRole targetRoleMask);
};

}  // namespace game
