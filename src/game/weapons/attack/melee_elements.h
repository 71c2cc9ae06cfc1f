#pragma once
#include "game/weapons/attack/weapon_parts.h"

namespace engine {
struct Template;
}

namespace game {

// A strike: hits at once, and cuts through others who stand on either side.
class WeaponMeleeAttackElement : public IWeaponAttackElement {
public:
    float damage = 1;
    float hitImpulse = 4.5f;
    float splashDistance = 3;  // units, of the side cut
    float splashAngle = 150;   // degrees, its full opening

    HitType GetHitType() const override { return HitType::Melee; }
    void AttackAtTarget(Vec3 initialPosition, IHittable& target) override;

private:
    void ApplySplashAttack(const IHittable& excludedTarget, Vec3 initialPosition, Vec3 direction);
};

// Also sweeps over everybody in a wider cone, lightly.
class WeaponSplashMeleeAttackElement final : public WeaponMeleeAttackElement {
public:
    float wideConeAngle = 180;  // degrees
    float wideDistance = 3;     // units
    bool throughWalls = false;
    const Template* sweep = nullptr;  // one unit wide; lies on the floor as far as it strikes

    void AttackAtTarget(Vec3 initialPosition, IHittable& target) override;
    void ApplyStatsModification(WeaponModifyType type, const StatValue& value) override;

private:
    void AoeDamage(Vec3 initialPosition, const IHittable& target);
    void ShowSweep(Vec3 initialPosition) const;
};

}  // namespace game
