#include "game/weapons/visuals/aimers.h"

#include "engine/animation/aim_solver.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/base/timer_service.h"
#include "game/character/skin_host.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {
namespace {
constexpr float kFarAhead = 10;        // metres to the point aimed at, when only a direction is known
constexpr float kPreHitDelay = 0.15f;  // seconds of aiming until the ray appears
}  // namespace

void IWeaponAimer::ChangeAimFromToShoot(IHittable* target, Vec3 start, Vec3 end) {
    if (target) {
        ChangeAimToTarget(target);
    } else {
        ChangeAimToDir(end - start);
    }
}

// --- at a target

void WeaponAimerIK::EnableAiming() {
    used_ = &host_->Aimer();
    used_->maxYaw = maxYaw;
    used_->maxPitch = maxPitch;
    used_->SetEnabled(true);
    aiming_ = true;
}

void WeaponAimerIK::DisableAiming(bool forgood) {
    aiming_ = false;
    if (forgood && used_) used_->SetEnabled(false);
}

void WeaponAimerIK::ChangeAimToDir(Vec3 direction) {
    host_->Aimer().aimed = aimTransform;
    atEnemyAiming_ = false;
    enemyTransform_ = nullptr;
    targetDir_ = Normalized(direction);
}

void WeaponAimerIK::ChangeAimToTarget(IHittable* target) {
    host_->Aimer().aimed = aimTransform;
    atEnemyAiming_ = true;
    enemyTransform_ = HittableTargeter::GetTransformAndShift(target, enemyTargetPositionShift_);
    if (enemyTransform_) lastSeenPos_ = enemyTransform_->Position();
}

Vec3 WeaponAimerIK::Goal() {
    if (!atEnemyAiming_) return used_->Object().Position() + targetDir_ * kFarAhead;
    if (enemyTransform_) lastSeenPos_ = enemyTransform_->Position();
    return lastSeenPos_ + enemyTargetPositionShift_;
}

void WeaponAimerIK::OnLateUpdate() {
    if (aiming_ && used_) used_->Target().SetPosition(Goal());
}

// --- with a delay at the end

void WeaponAimerEndWithDelay::DisableAiming(bool forgood) {
    SingletonTimer::AddTimer(aimEndDelay, this, [this, forgood] { WeaponAimerIK::DisableAiming(forgood); });
}

// --- with an effect

void WeaponAimerEndPointAfterIK::OnAimed() {
    if (system && endPoint) system->Object().SetPosition(endPoint->Position());
}

// --- with a ray

void WeaponAimerIKWithTrail::Init(PlayerSkinHost& host) {
    WeaponAimerIK::Init(host);
    trail.Init();
}

void WeaponAimerIKWithTrail::ChangeAimToTarget(IHittable* target) {
    WeaponAimerIK::ChangeAimToTarget(target);
    target_ = target;
}

void WeaponAimerIKWithTrail::EnableAiming() {
    WeaponAimerIK::EnableAiming();
    SingletonTimer::AddTimer(kPreHitDelay, this, [this] {
        trail.SetColor(onPreHitColor);
        prehitted_ = true;
    });
    SingletonTimer::AddTimer(trailFadeDelay, this,
                             [this] { trail.AnimateTrail(onPreHitColor.a, 0, trailFadeTime); });
}

void WeaponAimerIKWithTrail::OnLateUpdate() {
    WeaponAimerIK::OnLateUpdate();
    if (!target_ && Aiming()) DisableAiming(true);
}

void WeaponAimerIKWithTrail::OnAimed() {
    if (target_ && prehitted_ && shootPoint)
        trail.DrawTrail(shootPoint->Position(), HittableTargeter::GetShootPosition(target_.Get()), 0);
}

}  // namespace game
