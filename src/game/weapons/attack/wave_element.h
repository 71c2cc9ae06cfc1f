#pragma once
#include "game/weapons/attack/weapon_parts.h"

namespace engine {
struct Template;
}

namespace game {

// Hits the target, and sends a wave out before the hero that hits whom it sweeps over.
class WeaponWaveAttackElement final : public IWeaponAttackElement {
public:
    float hitImpulse = 5;
    float splashConeAng = 60;       // degrees, the full opening
    float splashDistance = 6;       // units
    float splashSpreadTime = 0.5f;  // seconds until it is there
    bool throughWalls = false;
    const Template* front = nullptr;  // shows it one unit long; may be none
    bool waveDamageIgnore = false;    // an upgrade does something else with who is hit

    HitType GetHitType() const override { return HitType::Projectile; }
    void AttackAtTarget(Vec3 initialPosition, IHittable& target) override;
    void ApplyStatsModification(WeaponModifyType type, const StatValue& value) override;

private:
    Routine WaveRoutine(Vec3 start, Vec3 direction);
    void Hit(IHittable& target, Vec3 way) const;
};

}  // namespace game
