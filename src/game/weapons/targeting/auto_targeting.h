#pragma once
#include <vector>

#include "engine/physics/layers.h"
#include "game/core/units/targets.h"

namespace game {

class EnemyFSM;

// Finds targets for the hero's shots.
struct AutoTargeting {
    // The visible target that lies closest to the direction, within maxAngle and maxDistance, or null.
    // Enemies with IsBoss() are left out.
    static IHittable* FindTarget(Vec3 sourcePosition, Vec3 direction, LayerMask wallsMask,
                                 const IHittable* avoidTarget, UnitRole targetRoleMask, float maxAngle,
                                 float maxDistance);
    // The targets to which a shot bounces on: each time the nearest that is not in the list yet. `target`
    // itself may be one of them.
    static std::vector<IHittable*> FindBounces(const IHittable& target, UnitRole targetRoleMask,
                                               int bouncesAmount, float bounceDistance);
    static bool CanBeFound(const IHittable* target, const IHittable* avoidTarget, UnitRole targetRoleMask);
    static bool CanEnemyBeFound(const EnemyFSM& enemy, UnitRole targetRoleMask);
};

}  // namespace game
