#pragma once
#include "game/weapons/attack/weapon_parts.h"

namespace engine {
struct Template;
}

namespace game {

// Attacks of guns and thrown weapons: a ray that hits at once, or a projectile that may bounce on to other
// enemies. A shot past the target looks for an enemy in its direction.
class WeaponRangedAttackElement final : public IWeaponAttackElement {
public:
    // A shot past the target finds enemies up to this many times the weapon's reach away.
    static constexpr float MaxDistToAutoAimK = 2;

    static inline Event<> EventMultiKill;  // one attack will probably hit several enemies

    ShootType shootType = ShootType::Projectile;
    const Template* projectileToShoot = nullptr;  // with a PlayerProjectile
    float hitImpulse = 5;
    float autoAimMaxAng = 10;         // degrees between a shot's direction and the feet of the enemy it finds
    bool piercingShot = false;        // a ray goes through enemies and walls
    bool shootOnlyToTargets = false;  // a shot that finds no enemy is not fired

    HitType GetHitType() const override;
    bool IsRanged() const override { return true; }
    void Init(float maxDistance) override { maxDistance_ = maxDistance; }
    void AttackAtTarget(Vec3 initialPosition, IHittable& target) override;
    void AttackAtDirection(Vec3 initialPosition, Vec3 attackDirection) override;
    void ApplyStatsModification(WeaponModifyType type, const StatValue& value) override;

private:
    float AutoAimReach();

    Vec3 ShootRayAtTarget(Vec3 from, IHittable& target);  // both return where the ray ends
    Vec3 ShootRayInDirection(Vec3 from, Vec3 direction);
    void BreakGlass(Vec3 from, Vec3 direction) const;
    float HitInDirection(Vec3 from, const IHittable* avoidTarget, Vec3 direction);
    void Hit(Vec3 from, IHittable& target);

    void LaunchAtTarget(Vec3 from, IHittable& target);
    void LaunchInDirection(Vec3 from, Vec3 direction);
    PlayerProjectile& MakeProjectile();
    void AddBounceTargets(PlayerProjectile& projectile, IHittable& target);

    float maxDistance_ = 0;               // the weapon's reach
    const Template* measured_ = nullptr;  // the projectile that flightDistance_ belongs to
    float flightDistance_ = 0;            // metres; 0: it flies so far that the weapon's reach counts
};

}  // namespace game
