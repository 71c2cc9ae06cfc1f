#pragma once
#include "game/weapons/attack/weapon_parts.h"

namespace engine {
struct Template;
}

namespace game {

// Hits the target, and sends out a wave in front of the hero. The wave hits an enemy in each tick in which it
// is over him, so several times.
class WeaponWaveAttackElement final : public IWeaponAttackElement {
public:
    float hitImpulse = 5;
    float splashConeAng = 60;       // degrees, the full opening
    float splashDistance = 6;       // metres
    float splashSpreadTime = 0.5f;  // seconds until the wave has reached splashDistance
    bool throughWalls = false;
    const Template* front = nullptr;  // shows the wave; made one metre long; may be null
    bool waveDamageIgnore = false;    // true: no wave and no damage, as an upgrade does something else

    HitType GetHitType() const override { return HitType::Projectile; }
    void AttackAtTarget(Vec3 initialPosition, IHittable& target) override;
    void ApplyStatsModification(WeaponModifyType type, const StatValue& value) override;

private:
    Routine WaveRoutine(Vec3 start, Vec3 direction);
    void Hit(IHittable& target, Vec3 way) const;
};

}  // namespace game
