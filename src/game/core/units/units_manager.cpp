#include "game/core/units/units_manager.h"

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/scene/world.h"
#include "game/core/units/smoke_cover.h"

namespace game {

void UnitsManager::OnCreated() {
    for (ITarget* unit : Object().Scene()->FindAll<ITarget>())
        if (dynamic_cast<Component&>(*unit).Enabled()) AddUnit(*unit);
}

void UnitsManager::AddUnit(ITarget& unit) {
    if (Contains(unit)) return;
    unit.EventDeath().Add<&UnitsManager::OnUnitDeath>(this);
    units_.push_back(&unit);
}

void UnitsManager::RemoveUnit(ITarget& unit) {
    if (!Contains(unit)) return;
    unit.EventDeath().Remove<&UnitsManager::OnUnitDeath>(this);
    std::erase(units_, InterfaceRef<ITarget>(&unit));
}

bool UnitsManager::Contains(const ITarget& unit) const {
    return std::any_of(units_.begin(), units_.end(), [&](const auto& held) { return held == &unit; });
}

void UnitsManager::OnUnitDeath(Component*, IHittable* unit, float, Vec3) {
    if (ITarget* target = dynamic_cast<ITarget*>(unit)) RemoveUnit(*target);
}

template <typename Condition>
std::vector<ITarget*> UnitsManager::Find(UnitRole roleMask, Condition condition) const {
    std::vector<ITarget*> targets;
    for (const InterfaceRef<ITarget>& held : units_) {
        ITarget* unit = held.Get();
        if (unit && unit->IsTargetable() && TargetMasks::IsInMask(unit->Role(), roleMask) && condition(*unit))
            targets.push_back(unit);
    }
    return targets;
}

std::vector<ITarget*> UnitsManager::GetAllTargets(UnitRole roleMask) const {
    return Find(roleMask, [](const ITarget&) { return true; });
}

std::vector<ITarget*> UnitsManager::GetTargetsByRoleAndDistance(UnitRole roleMask, Vec3 position,
                                                                float distance) const {
    return Find(roleMask, [&](const ITarget& unit) {
        const float reach = distance * unit.VisionReduction();
        return TargetExtensions::SqrDistanceTo(unit, position) <= reach * reach;
    });
}

std::vector<ITarget*> UnitsManager::GetTargets(const ITarget* requester, UnitRole roleMask, Vec3 position,
                                               float distance) const {
    std::vector<ITarget*> targets = GetTargetsByRoleAndDistance(roleMask, position, distance);
    if (!requester || !requester->InSmoke() || !SmokeCover::instance) return targets;
    for (ITarget* unit : SmokeCover::instance->GetTargetsInPosition(position))
        if (TargetMasks::IsInMask(unit->Role(), roleMask)) targets.push_back(unit);
    return targets;
}

std::vector<ITarget*> UnitsManager::RaycastAllTargets(Vec3 origin, Vec3 direction, UnitRole roleMask,
                                                      float maxDistance) const {
    const std::vector<RayHit> hits = Physics::Current().RaycastAll(origin, direction, maxDistance);
    return Find(roleMask, [&](const ITarget& unit) {
        return std::any_of(hits.begin(), hits.end(), [&](const RayHit& hit) {
            return hit.collider->Object().GetComponent<ITarget>() == &unit;
        });
    });
}

float TargetExtensions::SqrXzDistanceTo(const ITarget& target, Vec3 position) {
    const Vec3 way = target.Position() - position;
    return way.x * way.x + way.z * way.z;
}
float TargetExtensions::SqrDistanceTo(const ITarget& target, Vec3 position) {
    const Vec3 way = target.Position() - position;
    return glm::dot(way, way);
}
float TargetExtensions::DistanceTo(const ITarget& target, Vec3 position) {
    return glm::length(target.Position() - position);
}

}  // namespace game
