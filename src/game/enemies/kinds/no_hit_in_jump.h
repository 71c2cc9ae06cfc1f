#pragma once
#include "game/enemies/body/damageable.h"

namespace game {

// One who leaps is too quick for a blow, unless the blow was on its way already.
class NoHitInJump final : public Component, public ICheckDamageImmunity {
public:
    bool CanBeHit(HitType hitType, Vec3 hitDirection) const override;
};

}  // namespace game
