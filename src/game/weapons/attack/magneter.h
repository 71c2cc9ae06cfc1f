#pragma once
#include "game/weapons/attack/weapon_parts.h"

namespace game {

// Pulls the hero towards the target while his weapon is ready, until he is near enough.
class WeaponMagneter final : public IWeaponMagneter {
public:
    float minMagneticDistance = 0.8f;  // units
    float maxMagneticDistance = 4;
    float magneticK = 0.35f;  // strength of the pull; a fully pushed stick has 1

    void Update(float delta) override { attackTimer_ += delta; }
    void OnStartAttack() override { attackTimer_ = 0; }
    bool IsWeaponMagnetic(bool isReady, float) const override { return isReady; }
    Vec2 GetWeaponMagneticForce(const EnemyFSM& enemy, HitType hitType, Vec3 playerPosition) const override;

private:
    float attackTimer_ = 0;
};

}  // namespace game
