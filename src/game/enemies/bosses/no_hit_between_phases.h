#pragma once
#include "game/enemies/body/damageable.h"

namespace game {

class EnemyFSM;

// While a boss changes to his next phase, and shortly after it, only HitType::UnreflectableDirect hurts him.
class NoHitBetweenPhases final : public Component, public ICheckDamageImmunity {
public:
    float additionalImmuneTime = 0.5f;  // seconds

    bool CanBeHit(HitType hitType, Vec3 hitDirection) const override;

    void OnStarted() override;
    void OnFrame() override;

private:
    bool InPhase() const;

    Ref<EnemyFSM> enemy_;
    float immuneTimer_ = 0;
};

}  // namespace game
