#include "game/enemies/modules/rifle_attack.h"

#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/breakable.h"
#include "game/core/units/targets.h"
#include "game/enemies/brain/targeting.h"

namespace game {
namespace {
constexpr float kLongestTrace = 15;   // metres
constexpr float kIntoTheWall = 0.3f;  // metres that the trace goes into the wall that stops it
constexpr float kTraceFades = 0.25f;  // seconds
constexpr float kTraceAlpha = 0.5f;
constexpr float kGlassHeight = 0.25f;  // metres over the ground at which shots look for windows
constexpr float kShieldTurning = 100;  // degrees a second
constexpr float kShieldMoves = 0.5f;   // seconds
}  // namespace

void RifleAttackModData::Read(const TuningRow& row) {
    TimedConeAttackModData::Read(row);
    row.Read("RifleDamage", damage);
    row.Read("RifleKillImpulse", killImpulse);
}

void RifleAttackModFSM::Disable() {
    TimedConeAttackModFsm::Disable();
    if (trace) trace->SetEnabled(false);
}

void RifleAttackModFSM::Attack() {
    ITarget* target = targeting_->GetTarget();
    if (!target) return;
    const Vec3 direction = Normalized(Vec3(toTarget_.x, 0, toTarget_.z));
    target->GetHit(HitType::Instant, this, data_.damage, direction * data_.killImpulse);
    AudioManager::PlayAtPosition(AudioPlace::Shoot_Enemy, Object().Position());
    if (shootEffect) shootEffect->Play();
    ShowTrace(direction);
    BreakGlass(direction);
}

void RifleAttackModFSM::ShowTrace(Vec3 direction) {
    if (!trace) return;
    const Vec3 muzzle = trace->Object().Position();
    RayHit hit;
    const bool stopped = Physics::Current().Raycast(muzzle, direction, hit, kLongestTrace, traceMask);
    const float length = stopped ? hit.distance + kIntoTheWall : kLongestTrace;
    trace->inWorldSpace = true;
    trace->points = {muzzle, muzzle + direction * length};
    trace->SetEnabled(true);
    tween::Kill(trace.Get());
    tween::Value(trace.Get(), kTraceAlpha, 0, kTraceFades, [trace = trace](float alpha) {
        trace->color = Gradient(kWhite.WithAlpha(alpha));
    }).OnComplete(trace.Get(), [trace = trace] { trace->SetEnabled(false); });
}

void RifleAttackModFSM::BreakGlass(Vec3 direction) const {
    RayHit hit;
    const Vec3 from = Object().Position() + kUp * kGlassHeight;
    if (!Physics::Current().Raycast(from, direction, hit, targeting_->GetDistance(), glassMask)) return;
    if (Breakable* pane = hit.collider->Object().GetComponent<Breakable>())
        pane->BreakIfAllowed(hit.point, direction, BreakSource::FromShooting);
}

// --- behind a shield

void RifleShieldAttackModFSM::OnStarted() {
    RifleAttackModFSM::OnStarted();
    rotateDegreePerSec_ = kShieldTurning;
    if (!shield) return;
    shieldPosIdle_ = shield->LocalPosition();
    shieldRotIdle_ = ToEuler(shield->LocalRotation());
}

void RifleShieldAttackModFSM::MoveShield(Vec3 position, Vec3 euler) {
    if (!shield) return;
    tween::Kill(shield.Get());
    tween::MoveLocal(*shield, position, kShieldMoves);
    tween::RotateLocal(*shield, euler, kShieldMoves);
}

void RifleShieldAttackModFSM::Init() {
    MoveShield(shieldPosShoot, shieldRotShoot);
    RifleAttackModFSM::Init();
}

void RifleShieldAttackModFSM::Interrupt() {
    MoveShield(shieldPosIdle_, shieldRotIdle_);
    RifleAttackModFSM::Interrupt();
}

void RifleShieldAttackModFSM::SpecificLookAt() {
    Object().SetRotation(
        RotateTowards(Object().Rotation(), Yaw(YawToTarget()), rotateDegreePerSec_ * Time::Delta()));
}

}  // namespace game
