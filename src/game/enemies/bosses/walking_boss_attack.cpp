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

// --- keeping the distance

void WalkingBossAttackModFSM::OnFrame() {
    if (!Gameplay::going || !IsAggroed()) StopFire();
    if (!Gameplay::going || OwnerDied() || !CanWalk()) return;
    // The boss may see a target for so short a time that his master never makes this the current module. He
    // must not start to walk then, as nothing would stop him.
    if (!Active && !HasStoredTarget()) return;
    if (IsAggroed())
        rememberTargetTime_ = data_.ForgetTargetTime;
    else if (HasStoredTarget())
        rememberTargetTime_ -= Time::Delta();
    else
        return;
    if (keepsDistance) Walk();
}

void WalkingBossAttackModFSM::Walk() {
    // Takes the target's present place. If the boss went by the old one, he would lose sight of the target
    // again.
    if (const ITarget* target = targeting_->GetTarget()) toTarget_ = target->Position() - Object().Position();
    const float way = ChooseWay(glm::length(toTarget_));
    ActivateMoving(way != 0);
    if (way == 0) return;
    agent_->SetSpeed((way > 0 ? data_.ForwardSpeed : data_.BackSpeed) * SlownessCoefficient());
    const Vec3 goal = Object().Position() + Normalized(toTarget_) * way;
    if (const auto place = Navigation::Current().SamplePosition(goal, kMaxDistanceToNavMesh))
        agent_->SetDestination(*place);
}

// At a corner the boss sees a target before a bullet can reach it. Then he comes nearer until it can, and a
// few steps farther. He does not step back at once, or he would go to and fro. Near the target he stays until
// even a thick bullet has room. From afar less room is enough, or he would come to everybody who leans on a
// wall in plain sight.
float WalkingBossAttackModFSM::ChooseWay(float distance) {
    constexpr float kStaysNear = 3, kComesOn = 0.3f;  // seconds after a bullet can reach the target
    constexpr float kNearest = 1.8f, kRoom = 0.4f;    // metres
    const bool tooNear = distance < data_.MinShootRange;
    const bool isFree = tooNear && staysNear_ > 0 ? IsShotFree(kRoom) : IsShotFree();
    const bool hidden = !ThrowsOverWalls() && targeting_->HasTarget() && !isFree;
    staysNear_ = hidden ? kStaysNear : staysNear_ - Time::Delta();
    const bool comesOn = staysNear_ > kStaysNear - kComesOn && distance > kNearest;
    if (comesOn) return distance;
    const float far = targeting_->GetDistance() * data_.StayAttackRange;
    if (distance > far) return far;
    return tooNear && staysNear_ <= 0 ? -data_.MinShootRange : 0;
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
