#pragma once
#include "game/enemies/body/damageable.h"

namespace game {

// While an enemy leaps, or smoke hides him, only indirect hits hurt him, and those that arrive while the hero
// draws back for his next attack.
class NoHitInJump final : public Component, public ICheckDamageImmunity {
public:
    bool CanBeHit(HitType hitType, Vec3 hitDirection) const override;
};

}  // namespace game
