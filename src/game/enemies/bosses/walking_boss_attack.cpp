#include "game/enemies/bosses/walking_boss_attack.h"

#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/core/play/gameplay.h"
#include "game/enemies/brain/targeting.h"

namespace game {
namespace {
constexpr float kMaxDistanceToNavMesh = 50;  // metres
}

void WalkingBossAttackModFSMData::Read(const TuningRow& row) {
    TimedConeAttackModData::Read(row);
    if (weapon.empty()) return;
    row.Read(weapon + "Damage", Damage);
    row.Read(weapon + "ProjectileSpeed", ProjectileSpeed);
    row.Read(weapon + "MinShootRange", MinShootRange);
    row.Read(weapon + "StayAttackRange", StayAttackRange);
    row.Read(weapon + "SpreadingArc", SpreadingArc);
    row.Read(weapon + "ForwardSpeed", ForwardSpeed);
    row.Read(weapon + "BackSpeed", BackSpeed);
    row.Read(weapon + "ForgetTargetTime", ForgetTargetTime);
}

void WalkingBossAttackModFSM::OnCreated() {
    TimedConeAttackModFsm::OnCreated();
    agent_ = GetComponent<NavigationAgent>();
}

std::shared_ptr<DataProvider> WalkingBossAttackModFSM::MakeRecord() const {
    auto record = std::make_shared<WalkingBossAttackModFSMData>();
    record->weapon = weapon;
    return record;
}

void WalkingBossAttackModFSM::Setup(IDataProvider& data) {
    TakeNumbers(DataProvider::GetData<WalkingBossAttackModFSMData>(data, *this));
}

void WalkingBossAttackModFSM::TakeNumbers(const WalkingBossAttackModFSMData& data) {
    data_ = data;
    TakeTiming(data_);
}

// --- at his distance

void WalkingBossAttackModFSM::OnFrame() {
    if (!Gameplay::going || !IsAggroed()) StopFire();
    if (!Gameplay::going || OwnerDied() || !CanWalk()) return;
    // A glimpse may be over before his master lets him attack, and nobody would end the steps that he began.
    if (!Active && !HasStoredTarget()) return;
    if (IsAggroed())
        rememberTargetTime_ = data_.ForgetTargetTime;
    else if (HasStoredTarget())
        rememberTargetTime_ -= Time::Delta();
    else
        return;
    if (keepsDistance) Walk();
}

// Round a corner his eyes find somebody before a bullet can. He comes on then until it can, and a few steps
// farther, but does not step back at once: he would go to and fro. Thick bullets keep him there for longer,
// but only there: from afar he would come for everybody who leans on a wall in plain sight.
void WalkingBossAttackModFSM::Walk() {
    constexpr float kStaysNear = 3, kComesOn = 0.3f;  // seconds, once a bullet can
    constexpr float kNearest = 1.8f, kRoom = 0.4f;    // metres
    // Not from where the hero stood when they met last: he would lose sight of him again.
    if (const ITarget* target = targeting_->GetTarget()) toTarget_ = target->Position() - Object().Position();
    const float distance = glm::length(toTarget_);
    const float far = targeting_->GetDistance() * data_.StayAttackRange;
    const bool hasCome = staysNear_ > 0 && distance < data_.MinShootRange;
    const bool isFree = hasCome ? IsShotFree(kRoom) : IsShotFree();
    const bool hidden = !ThrowsOverWalls() && targeting_->HasTarget() && !isFree;
    staysNear_ = hidden ? kStaysNear : staysNear_ - Time::Delta();
    const bool comesOn = staysNear_ > kStaysNear - kComesOn && distance > kNearest;
    const bool tooFar = distance > far || comesOn;
    const bool tooNear = distance < data_.MinShootRange && staysNear_ <= 0;
    ActivateMoving(tooFar || tooNear);
    if (!tooFar && !tooNear) return;
    agent_->SetSpeed((tooFar ? data_.ForwardSpeed : data_.BackSpeed) * SlownessCoefficient());
    const float nearer = comesOn ? distance : far;
    const Vec3 goal = Object().Position() + Normalized(toTarget_) * (tooFar ? nearer : -data_.MinShootRange);
    if (const auto place = Navigation::Current().SamplePosition(goal, kMaxDistanceToNavMesh))
        agent_->SetDestination(*place);
}

void WalkingBossAttackModFSM::ActivateMoving(bool active) {
    if (!agent_) return;
    if (!active && agent_->Enabled()) agent_->SetVelocity(kZero);
    agent_->SetEnabled(active);
    if (animator_) animator_->SetBool(ANIMATOR_WALKING, active);
}

// --- a shot

void WalkingBossAttackModFSM::Attack() {
    if (!PrefireCheck()) return;
    Flash(*aimPoint);
    LaunchProjectile(aimPoint->Position(), SpreadDirection());
}

void WalkingBossAttackModFSM::Flash(SceneObject& muzzle) const {
    if (!shootVfx) return;
    shootVfx->Object().SetPose({muzzle.Position(), Object().Rotation()});
    shootVfx->Play();
}

void WalkingBossAttackModFSM::StopFire() {
    if (shootVfx) shootVfx->Stop();
}

Vec3 WalkingBossAttackModFSM::SpreadDirection() const {
    return Yaw((Random::Value() - 0.5f) * data_.SpreadingArc) * Object().Forward();
}

void WalkingBossAttackModFSM::Interrupt() {
    TimedConeAttackModFsm::Interrupt();
    if (!animator_) return;
    animator_->ResetTrigger(ANIMATOR_SHOOT);
    animator_->ResetTrigger(ANIMATOR_AIM);
}

void BulletBossAttackModFSM::LaunchProjectile(Vec3 start, Vec3 direction) {
    LaunchBullet(*bulletPrefab, start, direction, Numbers().Damage, Numbers().ProjectileSpeed);
}

}  // namespace game
