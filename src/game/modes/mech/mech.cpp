#include "game/modes/mech/mech.h"

#include "engine/animation/animator.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/enemies/body/health_bar.h"
#include "game/modes/mech/mech_gun.h"
#include "game/modes/mech/mech_hijack_config.h"
#include "game/modes/mech/mech_steps.h"

namespace game {

void Mech::Init() {
    healthBar->SetHealth(1);
    healthBar->Disappear();
}

Vec3 Mech::CalculateSeatPosition(Vec3 position) const {
    const Vec3 here = Object().Position();
    return SetY(here + Normalized(SetY(position - here, 0)) * seatTakeRadius, position.y);
}

void Mech::SetWalking(bool isWalking) {
    animator->SetBool("IsWalking", isWalking);
    SetStepsFxActive(isWalking);
}

void Mech::SetStepsFxActive(bool isActive) {
    if (isActive) {
        if (!stepsFx_) stepsFx_ = std::make_shared<MechStepsFx>(*stepFxPrefab, *stepEvents, *this);
        stepsFx_->Play();
    } else if (stepsFx_) {
        stepsFx_->Stop();
    }
}

void Mech::SetShootingAnimationActive(bool isActive) { animator->SetBool("IsShooting", isActive); }
void Mech::SetAnimatorSpeed(float speed) { animator->speed = speed; }
void Mech::SetActive(bool isActive) { Object().SetActive(isActive); }

void Mech::Shoot(size_t gunIndex, const MechHijackConfig& config) {
    MechGun& gun = *guns.at(gunIndex);
    gun.LaunchProjectile({.Prefab = projectilePrefab,
                          .Owner = &Object(),
                          .Damage = config.PlayerDamage,
                          .Speed = config.PlayerProjectileSpeed,
                          .TargetsRoleMask = config.PlayerTargetsRoleMask,
                          .Lifetime = config.PlayerProjectileLifetime});
    gun.PlayMuzzleFx(*muzzleFxPrefab);
}

void Mech::PlayRamAnimation() {
    animator->SetFloat("RamSpeed", ramAnimationSpeed);
    animator->SetTrigger("Ram");
}

void Mech::PlaySeatTakeFx() const { PlayFx(*seatTakeFxPrefab, fxAnchor->Position()); }
void Mech::PlayFireNovaFx() const { PlayFx(*fireNovaFxPrefab, fxAnchor->Position()); }

void Mech::PlayFx(const Template& fxPrefab, Vec3 position) {
    constexpr float kSeconds = 2;
    engine::Destroy(Instantiate(fxPrefab, nullptr, {position}), kSeconds);
}

Routine Mech::PlayDeathAnimationRoutine() {
    animator->SetTrigger("Death");
    co_await Seconds(deathAnimationDuration);
}

Routine Mech::PlayReviveAnimationRoutine() {
    animator->SetTrigger("Revive");
    co_await Seconds(reviveAnimationDuration);
}

Routine Mech::PlayExplodeFxRoutine() {
    PlayFx(*explodeFx, fxAnchor->Position());
    co_await Seconds(explodeFxWarmUpDuration);
}

}  // namespace game
