#include "game/weapons/attack/reloaders.h"

#include "game/weapons/attack/weapon_attacker.h"
#include "game/weapons/player_projectiles/boomerang.h"

namespace game {
namespace {
constexpr float kFirstReload = 0.5f;  // seconds until a new weapon with an attackCooldown is ready
// Factor on cooldownFast: the time that the hero may take until his next quick strike.
constexpr float kRhythmSlack = 1.5f;
}  // namespace

void WeaponReloaderBasic::StartReload() {
    attackTimer_ = 0;
    if (std::exchange(isReady_, false)) ReloadStarted();
}

void WeaponReloaderBasic::EndReload() {
    if (!std::exchange(isReady_, true)) ReloadEnded();
}

// --- after every attack

void WeaponReloaderWithCD::Init(WeaponAttacker&) { attackTimer_ = attackCooldown - kFirstReload; }

void WeaponReloaderWithCD::StartReload() {
    ReloadTimeBecameKnown(attackCooldown);
    WeaponReloaderBasic::StartReload();
}

void WeaponReloaderWithCD::ReloadUpdate(float delta) {
    if (isReady_) return;
    attackTimer_ += delta;
    if (attackTimer_ > attackCooldown) EndReload();
}

void WeaponReloaderWithCD::ApplyStatsModification(WeaponModifyType type, const StatValue& value) {
    if (type == WeaponModifyType::AttackCooldown) attackCooldown = std::any_cast<float>(value);
}

// --- boomerangs

void WeaponReloaderBoomerang::Init(WeaponAttacker& attacker) {
    isReady_ = true;
    attacker.ProjectileLaunched.Add<&WeaponReloaderBoomerang::OnProjectileLaunched>(this);
    attacker.AttackEnded.Add(this, [this] { attacking_ = false; });
}

void WeaponReloaderBoomerang::StartReload() {
    catched_ = false;
    attacking_ = true;
    WeaponReloaderBasic::StartReload();
}

void WeaponReloaderBoomerang::OnProjectileLaunched(PlayerProjectile* projectile) {
    flying_ = dynamic_cast<PlayerProjectileBoomerang*>(projectile);
    if (flying_) flying_->EventReturnedToPlayer.Add<&WeaponReloaderBoomerang::OnReturned>(this);
}

// True when the boomerang was never thrown, or is gone for good.
bool WeaponReloaderBoomerang::IsLost() const { return !attacking_ && (!flying_ || !flying_->Enabled()); }

void WeaponReloaderBoomerang::OnCatch() {
    flying_ = nullptr;
    catched_ = true;
    ReloadTimeBecameKnown(cooldownAfterCatched);
    WeaponReloaderBasic::StartReload();
}

void WeaponReloaderBoomerang::ReloadUpdate(float delta) {
    if (isReady_) return;
    if (!catched_ && IsLost()) OnCatch();
    if (!catched_) return;
    attackTimer_ += delta;
    if (attackTimer_ > cooldownAfterCatched) EndReload();
}

// --- quick strikes and a pause

void WeaponReloaderTwoKatanas::ReloadUpdate(float delta) {
    attackTimer_ += delta;
    const bool lastStrike = targetsN_ >= maxTargets - 1;
    if (isReady_) {
        if (targetsN_ < 1 || lastStrike || attackTimer_ <= kRhythmSlack * cooldownFast) return;
        isReady_ = false;
        attackTimer_ = 0;
        targetsN_ = maxTargets;
    } else if (attackTimer_ > (lastStrike ? cooldownSlow : cooldownFast)) {
        targetsN_ = lastStrike ? 0 : targetsN_ + 1;
        EndReload();
    }
}

void WeaponReloaderTwoKatanas::ApplyStatsModification(WeaponModifyType type, const StatValue& value) {
    if (type != WeaponModifyType::MaxTargets) return;
    maxTargets = std::any_cast<int>(value);
    targetsN_ = 0;
}

}  // namespace game
