#pragma once
#include <vector>

#include "game/base/singletons.h"
#include "game/core/units/targets.h"

namespace game {

// Knows every unit of the level that can be targeted. Enemies, turrets and traps look for their victims here.
// Units leave it when they die.
class UnitsManager final : public SingletonMono<UnitsManager> {
public:
    static constexpr int kOrder = -90;  // early, to list the scene's units before any of them moves

    void OnCreated() override;

    void AddUnit(ITarget& unit);  // adds a unit only once, however often it is called
    void RemoveUnit(ITarget& unit);
    bool Contains(const ITarget& unit) const;

    // The units with one of the roles that can be targeted now, in the order in which they were added.
    std::vector<ITarget*> GetAllTargets(UnitRole roleMask) const;
    // Each is found within `distance` times its own vision reduction.
    std::vector<ITarget*> GetTargetsByRoleAndDistance(UnitRole roleMask, Vec3 position, float distance) const;
    // As above. A requester in smoke also gets all units in smoke near the place; a unit may then be in the
    // list twice.
    std::vector<ITarget*> GetTargets(const ITarget* requester, UnitRole roleMask, Vec3 position,
                                     float distance) const;
    // The units with one of the roles that a ray meets, whatever stands before them.
    std::vector<ITarget*> RaycastAllTargets(Vec3 origin, Vec3 direction, UnitRole roleMask,
                                            float maxDistance) const;

private:
    // Called many times a tick, mostly without a result, so it allocates memory only when a unit is found.
    template <typename Condition>
    std::vector<ITarget*> Find(UnitRole roleMask, Condition condition) const;
    void OnUnitDeath(Component* source, IHittable* unit, float damage, Vec3 impulse);

    std::vector<InterfaceRef<ITarget>> units_;
};

struct TargetExtensions {
    static float SqrXzDistanceTo(const ITarget& target, Vec3 position);
    static float SqrDistanceTo(const ITarget& target, Vec3 position);
    static float DistanceTo(const ITarget& target, Vec3 position);
};

}  // namespace game
