#pragma once
#include "game/enemies/body/damageable.h"

namespace game {

// A shield in front of the enemy stops hits from that side, except those of the types Indirect and
// UnreflectableDirect.
class NoHitToShield final : public Component, public ICheckDamageImmunity {
public:
    float immunityAngleSpan = 90;  // degrees that it covers, from one edge to the other

    bool CanBeHit(HitType hitType, Vec3 hitDirection) const override;
};

}  // namespace game
