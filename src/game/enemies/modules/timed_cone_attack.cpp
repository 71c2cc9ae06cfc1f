#include "game/enemies/modules/timed_cone_attack.h"

#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"
#include "engine/tweens/tween.h"
#include "game/base/math_ext.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "game/enemies/brain/targeting.h"
#include "game/projectiles/bullets.h"

namespace game {
namespace {
// Fraction of the fire delay that passes before the enemy turns to his target.
constexpr float kTurnsAfter = 0.33f;
constexpr float kAimsAfter = 0.2f;     // seconds until the arms follow the target
constexpr float kNoiseEvery = 3;       // seconds
constexpr float kBulletLifetime = 10;  // seconds
}  // namespace

void TimedConeAttackModData::Read(const TuningRow& row) {
    row.Read("FireDelay", fireDelay);
    row.Read("BetweenShotsDelay", betweenShotsDelay);
}

void TimedConeAttackModFsm::OnCreated() {
    ConeAttackModFSM::OnCreated();
    body_ = GetComponent<Rigidbody>();
    animator_ = GetComponent<Animator>();
}

void TimedConeAttackModFsm::TakeTiming(const TimedConeAttackModData& timing) {
    fireDelay_ = timing.fireDelay;
    betweenShotsDelay_ = timing.betweenShotsDelay;
    Initialized = true;
}

bool TimedConeAttackModFsm::IsFinished() const { return !targeting_->HasTarget(); }
bool TimedConeAttackModFsm::IsAggroed() const { return targeting_->HasTarget(); }

bool TimedConeAttackModFsm::Ready() const {
    const float targetsDelay = targeting_->GetTarget()->GetTargetingDelay();
    return reactTimer_ >= fireDelay_ && (targetsDelay <= 0 || reactTimer_ >= targetsDelay);
}

void TimedConeAttackModFsm::Act(float delta) {
    const ITarget* target = targeting_->GetTarget();
    if (!target) return;
    const float passed = SlownessCoefficient() * delta;
    reactTimer_ += passed;
    noiseTimer_ += passed;
    if (reactTimer_ < target->GetTargetingDelay())
        ShowCalm();
    else
        SetConeMaterial(aggro);
    if (reactTimer_ < kTurnsAfter * fireDelay_) return;
    if (interrupted_) Init();
    toTarget_ = target->Position() - Object().Position();
    SpecificLookAt();
    if (body_) body_->SetVelocity(kZero);

    if (!Ready() || !PrefireCheck()) return;
    prefire_ -= passed;
    if (prefire_ >= 0) return;
    toTarget_.y = 0;
    if (animator_) {
        animator_->SetTrigger(ANIMATOR_SHOOT);
        if (!noAimAnimation) animator_->SetTrigger(ANIMATOR_AIM);
        animator_->turnsRoot = false;
    }
    const Vec3 targetPosition = target->Position();  // the shot may kill the target
    Attack();
    if (noiseTimer_ > kNoiseEvery) {
        NoiseTransmitter::RaiseNoise(Random::Value() > 0.5f ? Object().Position() : targetPosition);
        noiseTimer_ = 0;
    }
    prefire_ = betweenShotsDelay_;
}

void TimedConeAttackModFsm::Init() {
    if (animator_) {
        animator_->SetBool(ANIMATOR_WALKING, false);
        if (!noAimAnimation) animator_->SetTrigger(ANIMATOR_AIM);
    }
    tween::Kill(&Object());
    prefire_ = 0;
    if (!noAimAnimation)
        aimTimer_ = SingletonTimer::AddTimer(kAimsAfter, this, [this] {
            if (Enabled() && targeting_->GetTarget()) StartAiming(*targeting_->GetTarget());
        });
    SetConeVisible(ShowConeAgroed);
    interrupted_ = false;
}

void TimedConeAttackModFsm::Interrupt() {
    interrupted_ = true;
    if (animator_) animator_->SetTrigger(ANIMATOR_NOAIM);
    StopAiming();
    if (aimTimer_) aimTimer_->Stop();
    reactTimer_ = 0;
    ShowCalm();
    SetConeVisible(showCone);
}

float TimedConeAttackModFsm::YawToTarget() const {
    const Vec2 way = ToXZ(toTarget_);
    return way == Vec2(0) ? ToEuler(Object().Rotation()).y : YawAlong(way);
}

bool TimedConeAttackModFsm::IsShotFree(float room) const {
    constexpr float kHeight = 1;  // metres
    const ITarget* target = targeting_->GetTarget();
    if (!target) return false;
    const Vec3 from = Object().Position() + kUp * kHeight;
    const Vec3 way = SetY(target->Position() - from, 0);
    RayHit wall;
    return !Physics::Current().SphereCast(from, room, way, wall, glm::length(way), targeting_->wallsMask);
}

void TimedConeAttackModFsm::SpecificLookAt() { Object().SetRotation(Yaw(YawToTarget())); }

BulletProjectileBase& TimedConeAttackModFsm::LaunchBullet(const Template& bullet, Vec3 from, Vec3 direction,
                                                          float damage, float speed) const {
    auto& launched = *Instantiate(bullet, nullptr, {from}).GetComponent<BulletProjectileBase>();
    launched.Launch(&Object(), direction, damage, speed, targeting_->TargetsRoleMask, kBulletLifetime);
    return launched;
}

Vec3 TimedConeAttackModFsm::FanDirection(int bullet, int count, float arc) const {
    const float side =
        count > 1 ? arc * 2 * Clamp01(static_cast<float>(bullet) / static_cast<float>(count - 1)) - arc : 0;
    return Yaw(side) * Object().Forward();
}

}  // namespace game
