#pragma once
#include "game/enemies/body/damageable.h"

namespace game {

// One who leaps is too quick for a blow, but not for what flies at him while the hero draws back for the
// next.
class NoHitInJump final : public Component, public ICheckDamageImmunity {
public:
    bool CanBeHit(HitType hitType, Vec3 hitDirection) const override;
};

}  // namespace game
