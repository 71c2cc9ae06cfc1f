#pragma once
#include "engine/scene/component.h"
#include "game/weapons/attack/targets.h"

namespace game {

// One enemy, as the rest of the game knows him.
class EnemyFSM : public Component, public ITarget {
public:
    virtual bool Died() const = 0;
    virtual bool IsBoss() const { return false; }
    // Whether a hit of the hero that begins now will kill him.
    virtual bool IsLastHit() const = 0;

    Vec3 Position() const override;
    UnitRole Role() const override { return UnitRole::Enemy; }
    float VisionReduction() const override { return 1; }
    bool IsTargetable() const override { return !Died(); }
    float GetTargetingDelay() const override { return 0; }
};

}  // namespace game
