#pragma once
#include "game/weapons/attack/weapon_parts.h"

namespace game {

// Bends the way of a walking hero towards the target while his weapon is ready, until he is near enough. A
// standing hero stays where he is.
class WeaponMagneter final : public IWeaponMagneter {
public:
    float minMagneticDistance = 0.8f;  // metres
    float maxMagneticDistance = 4;
    float magneticK = 0.35f;  // strength of the pull; the direction of the stick has 1

    void Update(float delta) override { attackTimer_ += delta; }
    void OnStartAttack() override { attackTimer_ = 0; }
    bool IsWeaponMagnetic(bool isReady, float) const override { return isReady; }
    Vec2 GetWeaponMagneticForce(const EnemyFSM& enemy, HitType hitType, Vec3 playerPosition) const override;

private:
    float attackTimer_ = 0;
};

}  // namespace game
