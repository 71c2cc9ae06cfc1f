#pragma once
#include "engine/scene/component.h"
#include "game/core/units/targets.h"

namespace game {

// One enemy, as the rest of the game knows him.
class EnemyFSM : public Component, public Unit {
public:
    virtual bool Died() const = 0;
    virtual bool IsBoss() const { return false; }
    // Whether a hit of the hero that begins now will kill him.
    virtual bool IsLastHit() const = 0;

    Vec3 Position() const override;
    UnitRole Role() const override { return UnitRole::Enemy; }
    bool IsTargetable() const override { return !Died() && !inSmoke_; }
};

}  // namespace game
