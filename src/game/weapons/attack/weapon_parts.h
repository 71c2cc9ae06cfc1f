#pragma once
#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "engine/core/log.h"
#include "engine/routines/routine.h"
#include "game/base/log.h"
#include "game/core/units/hit.h"
#include "game/weapons/stat_types.h"

namespace engine {
class SceneObject;
}

// The exchangeable parts of a weapon, as the weapon knows them. A weapon's template chooses one of each kind.
namespace game {

class EnemyFSM;
class IHittable;
class PlayerProjectile;
class WeaponAttacker;

// Tells of a hit that took effect at once: the target, which may be null, and where the hit started and
// ended.
using InstantAttackEvent = Event<IHittable*, Vec3, Vec3>;

// Chooses the target, and says whether it is in reach, and how much longer than usual an attack on it takes.
class IWeaponTargetChecker : public Tracked {
public:
    virtual float MaxAttackDistance() const = 0;  // the weapon's own reach
    virtual void Init() {}
    virtual IHittable* FindPotentialTarget(Vec3 fromPosition) = 0;  // null when there is none
    virtual bool CanAttack(IHittable& target, HitType hitType, Vec3 myPosition, float attackDelay) const = 0;
    virtual float GetDistance(float attackDelay) const = 0;  // the reach plus the hero's way until the hit
    virtual float GetTargetingDelayCoefficient() const { return 1; }
    virtual float GetHitDelayCoefficient() const { return 1; }
    virtual void ApplyStatsModification(WeaponModifyType, const StatValue&) {}
};

// Splits one attack into shots.
class IWeaponAttackSequencer : public Tracked {
public:
    Event<IHittable*> EventAttackedAtTarget;
    Event<Vec3> EventAttackedAtDirection;  // along the ground

    // Ends when the attack is over.
    virtual Routine AttackRoutine(Vec3 weaponPosition, InterfaceRef<IHittable> target) = 0;
    virtual void ApplyStatsModification(WeaponModifyType, const StatValue&) {}
};

// What one shot does. Its routines keep it alive, so it may go on after its weapon is gone.
class IWeaponAttackElement : public Tracked, public std::enable_shared_from_this<IWeaponAttackElement> {
public:
    InstantAttackEvent EventAttackedInstant;
    Event<PlayerProjectile*> EventProjectileInitted;
    // The projectile is null for blows and rays, the target when a wall has stopped the projectile.
    Event<PlayerProjectile*, IHittable*> EventHittedTarget;

    virtual HitType GetHitType() const = 0;
    virtual bool IsRanged() const { return false; }
    virtual void Init(float maxDistance) {}
    virtual void AttackAtTarget(Vec3 initialPosition, IHittable& target) = 0;
    // An attack that needs a target only logs this call.
    virtual void AttackAtDirection(Vec3 initialPosition, Vec3 attackDirection) {
        DLog::Log("This attack " + TypeName(typeid(*this)) + " shouldn't be directional!");
    }
    virtual SceneObject* AdditionalWeaponObject() const { return nullptr; }  // shown with the weapon
    virtual void ApplyStatsModification(WeaponModifyType, const StatValue&) {}
};

// When the next attack may begin.
class IWeaponReloader : public Tracked {
public:
    Event<> ReloadStarted;
    Event<> ReloadEnded;
    Event<float> ReloadTimeBecameKnown;  // seconds until ReloadEnded

    virtual void Init(WeaponAttacker& attacker) {}
    virtual void ReloadUpdate(float delta) = 0;
    virtual bool IsReady() const = 0;
    virtual void StartReload() = 0;
    virtual void ApplyStatsModification(WeaponModifyType, const StatValue&) {}
};

// How strongly the hero is pulled towards the enemy he is about to attack.
class IWeaponMagneter : public Tracked {
public:
    virtual void Update(float delta) {}
    virtual void OnStartAttack() {}
    virtual bool IsWeaponMagnetic(bool isReady, float attackDelay) const = 0;
    virtual Vec2 GetWeaponMagneticForce(const EnemyFSM& enemy, HitType hitType,
                                        Vec3 playerPosition) const = 0;  // world x and z
};

// Where a shot leaves the weapon.
class IShootPositionGiver {
public:
    virtual Vec3 GetShootStartPosition(Vec3 weaponPosition, Vec3 direction) const = 0;

protected:
    ~IShootPositionGiver() = default;
};

}  // namespace game
