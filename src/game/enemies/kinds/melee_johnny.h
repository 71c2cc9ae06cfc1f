#pragma once
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/brain/knocked_back.h"

namespace game {

class MeleeAttackModFSM;

// A guard who leaps at his target. A hit knocks him back unless he is attacking, and he can't be targeted
// while he leaps.
class MeleeJohnnyFSM final : public KnockedBack<HearingEnemyFSM> {
public:
    bool IsTargetable() const override;
    bool IsMagnetic() const override { return !IsAggroed(); }
    void HearGuaranteed(Vec3 position) override;

    void OnStarted() override;

protected:
    void Cycle(float delta) override;
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) override;

private:
    bool IsJumping() const;
    void OnAttacked(Vec3 position);

    Ref<MeleeAttackModFSM> melee_;
};

}  // namespace game
