#pragma once
#include "game/weapons/attack/weapon_parts.h"

namespace engine {
struct Template;
}

namespace game {

// A melee attack on one enemy. The weapon also brings a drone, which fights by itself.
class WeaponMeleePlusDroneElement final : public IWeaponAttackElement {
public:
    float damage = 1;
    float hitImpulse = 5;
    const Template* dronePrefab = nullptr;  // with an IWeaponDrone

    HitType GetHitType() const override { return HitType::Melee; }
    void Init(float maxDistance) override;
    void AttackAtTarget(Vec3 initialPosition, IHittable& target) override;
    SceneObject* AdditionalWeaponObject() const override { return drone_.Get(); }
    void ApplyStatsModification(WeaponModifyType type, const StatValue& value) override;

private:
    Ref<SceneObject> drone_;
};

}  // namespace game
