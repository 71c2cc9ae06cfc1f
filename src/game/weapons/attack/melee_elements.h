#pragma once
#include "game/weapons/attack/weapon_parts.h"

namespace engine {
struct Template;
}

namespace game {

// A melee attack: hits the target at once, and other enemies who stand beside it.
class WeaponMeleeAttackElement : public IWeaponAttackElement {
public:
    float damage = 1;
    float hitImpulse = 4.5f;
    float splashDistance = 3;  // metres from the hero within which enemies beside the target are hit
    float splashAngle = 150;   // degrees, the full angle in which enemies beside the target are hit

    HitType GetHitType() const override { return HitType::Melee; }
    void AttackAtTarget(Vec3 initialPosition, IHittable& target) override;

private:
    void ApplySplashAttack(const IHittable& excludedTarget, Vec3 initialPosition, Vec3 direction);
};

// Also does 1 damage to the other enemies in a wider cone.
class WeaponSplashMeleeAttackElement final : public WeaponMeleeAttackElement {
public:
    float wideConeAngle = 180;  // degrees
    float wideDistance = 3;     // metres
    bool throughWalls = false;
    const Template* sweep = nullptr;  // shows the reach on the floor; made for a reach of one metre

    void AttackAtTarget(Vec3 initialPosition, IHittable& target) override;
    void ApplyStatsModification(WeaponModifyType type, const StatValue& value) override;

private:
    void AoeDamage(Vec3 initialPosition, const IHittable& target);
    void ShowSweep(Vec3 initialPosition) const;
};

}  // namespace game
