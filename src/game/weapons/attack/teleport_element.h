#pragma once
#include <optional>

#include "game/weapons/attack/weapon_parts.h"

namespace game {

// The hero vanishes, appears beside the target and hits it.
class WeaponTeleportAttackElement final : public IWeaponAttackElement {
public:
    float teleportShift = 0.3f;  // metres from the target's place to where the hero appears
    float damage = 1;
    float hitImpulse = 5;

    HitType GetHitType() const override { return HitType::Instant; }
    void Init(float maxDistance) override;
    void AttackAtTarget(Vec3 initialPosition, IHittable& target) override;

private:
    Routine AttackRoutine(Vec3 initialPosition, InterfaceRef<IHittable> target);

    std::optional<float> playerStartPosY_;  // the floor's height at the first attack
};

}  // namespace game
