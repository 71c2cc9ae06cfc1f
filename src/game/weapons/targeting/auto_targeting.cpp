#include "game/weapons/targeting/auto_targeting.h"

#include "engine/physics/physics.h"
#include "game/base/collection_ext.h"
#include "game/core/units/breakable.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {
namespace {
constexpr Vec3 kRayHeight = kUp * 0.25f;  // from where a shot begins up to the ray that looks for walls
constexpr float kFarthestBounce = 10000;

// The next target of a bouncing shot; null when it has hit all within reach.
IHittable* NextBounce(Vec3 from, float reach, UnitRole roleMask, const std::vector<IHittable*>& met) {
    IHittable* next = nullptr;
    float nearest = kFarthestBounce;
    for (IHittable* candidate : EnemyCollection::instance->GetTargetables(from, reach, true, true)) {
        const float distance = glm::length(HittableTargeter::GetTransformPosition(candidate) - from);
        const auto* enemy = dynamic_cast<const EnemyFSM*>(candidate);
        if (distance >= nearest || Contains(met, candidate) ||
            (enemy && !AutoTargeting::CanEnemyBeFound(*enemy, roleMask)))
            continue;
        next = candidate;
        nearest = distance;
    }
    return next;
}
}  // namespace

IHittable* AutoTargeting::FindTarget(Vec3 sourcePosition, Vec3 direction, LayerMask wallsMask,
                                     const IHittable* avoidTarget, UnitRole targetRoleMask, float maxAngle,
                                     float maxDistance) {
    IHittable* best = nullptr;
    for (const InterfaceRef<IHittable>& held : EnemyCollection::AllTargetables()) {
        IHittable* candidate = held.Get();
        Vec3 position;
        if (!HittableTargeter::TryGetTransformPosition(candidate, position) ||
            !CanBeFound(candidate, avoidTarget, targetRoleMask))
            continue;
        const Vec3 way = position - sourcePosition;
        const float distance = glm::length(way);
        const float angle = Angle(direction, way);
        if (distance >= maxDistance || angle >= maxAngle ||
            Physics::Current().Raycast(sourcePosition + kRayHeight, way, distance, wallsMask))
            continue;
        best = candidate;
        maxAngle = angle;
    }
    return best;
}

std::vector<IHittable*> AutoTargeting::FindBounces(const IHittable& target, UnitRole targetRoleMask,
                                                   int bouncesAmount, float bounceDistance) {
    std::vector<IHittable*> bounces;
    const IHittable* last = &target;
    while (std::ssize(bounces) < bouncesAmount) {
        const Vec3 from = HittableTargeter::GetTransformPosition(last);
        IHittable* next = NextBounce(from, bounceDistance, targetRoleMask, bounces);
        if (!next) break;
        bounces.push_back(next);
        last = next;
    }
    return bounces;
}

bool AutoTargeting::CanBeFound(const IHittable* target, const IHittable* avoidTarget,
                               UnitRole targetRoleMask) {
    if (!target || target == avoidTarget) return false;
    if (const auto* enemy = dynamic_cast<const EnemyFSM*>(target))
        return !enemy->IsBoss() && CanEnemyBeFound(*enemy, targetRoleMask);
    if (const auto* breakable = dynamic_cast<const Breakable*>(target)) return !breakable->Broken();
    const auto* unit = dynamic_cast<const ITarget*>(target);
    return !unit || unit->Role() != UnitRole::Hostage;
}

bool AutoTargeting::CanEnemyBeFound(const EnemyFSM& enemy, UnitRole targetRoleMask) {
    return !enemy.Died() && enemy.Enabled() && !EnemyCollection::instance->IsAlmostKilled(enemy) &&
           TargetMasks::IsInMask(enemy.Role(), targetRoleMask);
}

}  // namespace game
