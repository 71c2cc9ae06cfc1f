#pragma once
#include "game/enemies/body/damageable.h"

namespace game {

// Blows don't hit an enemy while he leaps. Only a projectile can, when it arrives while the hero draws back
// for his next attack.
class NoHitInJump final : public Component, public ICheckDamageImmunity {
public:
    bool CanBeHit(HitType hitType, Vec3 hitDirection) const override;
};

}  // namespace game
