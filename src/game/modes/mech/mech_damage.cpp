#include "game/modes/mech/mech_damage.h"

#include "engine/core/time.h"
#include "game/enemies/body/health_bar.h"
#include "game/modes/mech/mech.h"
#include "game/modes/mech/mech_hijack_config.h"
#include "game/modes/mech/mech_movement.h"
#include "game/modes/mech/mech_target.h"
#include "game/widgets/warning_fx.h"

namespace game {

void MechDamageService::Run() { target_.EventHit.Add<&MechDamageService::OnHit>(this); }

void MechDamageService::Stop() {
    if (UIWarningFX::instance) UIWarningFX::instance->Stop();
    target_.EventHit.Remove<&MechDamageService::OnHit>(this);
}

void MechDamageService::Revive(float health) {
    health_ = health;
    mech_.healthBar->Appear();
    mech_.healthBar->SetHealth(health);
    target_.IsDead = false;
}

void MechDamageService::OnHit(const MechHit& hit) {
    if (health_ <= 0) return;
    if (hit.Source) mech_.PlayHitFx(hit.Source->Object().Position());
    const float before = health_;
    health_ = std::max(health_ - hit.Damage / config_.PlayerHp, 0.0f);
    if (UIWarningFX* warning = UIWarningFX::instance.Get()) {
        if (health_ <= mech_.warningHealthMax && before > mech_.warningHealthMax) warning->Play();
        warning->PlayOnce();
    }
    mech_.healthBar->SetHealth(health_);
    if (health_ > 0) return;
    target_.IsDead = true;
    mech_.healthBar->Disappear();
}

Routine MechShootingAnimations::DeathRoutine() {
    shootingMovement_.SetMouseMoveEnabled(false);
    for (float slowdown = 0; slowdown < 1; co_await NextTick()) {
        slowdown = std::min(slowdown + Time::Delta(), 1.0f);
        mech_.SetAnimatorSpeed(1 - slowdown);
        shootingMovement_.SetForwardMoveSpeedMultiplier(1 - slowdown);
        shootingMovement_.Update(Time::Delta());
    }
    mech_.SetWalking(false);
    mech_.SetAnimatorSpeed(1);
    co_await mech_.PlayDeathAnimationRoutine();
}

Routine MechShootingAnimations::ReviveRoutine() {
    co_await mech_.PlayReviveAnimationRoutine();
    shootingMovement_.SetMouseMoveEnabled(true);
    shootingMovement_.SetForwardMoveSpeedMultiplier(1);
    mech_.SetWalking(true);
}

Routine MechShootingAnimations::ExplodeRoutine() {
    constexpr float kAftermath = 1;  // seconds
    co_await mech_.PlayExplodeFxRoutine();
    mech_.SetActive(false);
    co_await Seconds(kAftermath);
}

}  // namespace game
