#pragma once
#include "game/enemies/brain/hearing_enemy.h"

namespace game {

class MeleeAttackModFSM;
class MeleeDamagePhaseModFSM;

// A guard with a blade. He can be knocked back before he attacks, and not be touched while he leaps.
class MeleeJohnnyFSM final : public HearingEnemyFSM {
public:
    bool IsTargetable() const override;
    bool IsMagnetic() const override { return !IsAggroed(); }
    void Alert(Vec3 position) override;
    void HearGuaranteed(Vec3 position) override;

    void OnStarted() override;

protected:
    void Cycle(float delta) override;
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) override;

private:
    bool IsJumping() const;
    bool InDamagePhase() const;
    void OnAttacked(Vec3 position);

    Ref<MeleeDamagePhaseModFSM> damagePhases_;
    Ref<MeleeAttackModFSM> melee_;
    Vec3 hitPosition_{0};  // where he stood when he was last knocked back
};

}  // namespace game
