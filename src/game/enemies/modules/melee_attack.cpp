#include "game/enemies/modules/melee_attack.h"

#include "engine/animation/animator.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/collider.h"
#include "engine/physics/collision.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/trail_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/gizmos_helper.h"
#include "game/base/math_ext.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/breakables_util.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/body/area_drawings.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/brain/targeting.h"

namespace game {
namespace {
constexpr float kAllOfMesh = 1000;  // metres, so that the whole navigation mesh is searched
// Metres around a place of landing in which a point of the navigation mesh is looked for.
constexpr float kNearTarget = 50;
constexpr float kSplash = 1;  // metres around the landing in which glass breaks
}  // namespace

void MeleeAttackModData::Read(const TuningRow& row) {
    row.Read("MeleeDamage", damage);
    row.Read("MeleeAggroSpeed", aggroSpeed);
    row.Read("MeleeJumpPreparationTime", jumpPreparationTime);
    row.Read("MeleeDelayAfterJump", delayAfterJump);
    row.Read("MeleeTargetTrackingTime", targetTrackingTime);
}

void MeleeAttackModFSM::OnCreated() {
    ChaseAttackModFSM::OnCreated();
    body_ = GetComponent<Rigidbody>();
    collider_ = GetComponent<CapsuleCollider>();
    if (areaVisual) areaHome_ = areaVisual->Object().Parent();
}

// --- the states

bool MeleeAttackModFSM::IsFinished() const {
    return !IsAttacking() && !targeting_->HasTarget() && trackingTime_ <= 0;
}

void MeleeAttackModFSM::Enable() {
    ResetFieldOfView();
    Interrupt();
}

void MeleeAttackModFSM::Interrupt() {
    StopAttack();
    SetChaseState(false);
    ResetArea();
    if (cone) cone->Object().SetActive(true);
    ShowCalm();
    SetBlocking(true);
}

void MeleeAttackModFSM::Disable() {
    ChaseAttackModFSM::Disable();
    StopAttack();
    SetChaseState(false);
    ShowCalm();
    if (areaVisual) areaVisual->SetEnabled(false);
    SetBlocking(false);
}

void MeleeAttackModFSM::StopAttack() {
    attack_.Stop();
    leap_.Kill();
    isJumping_ = false;
    if (trailRenderer) trailRenderer->SetEnabled(false);
}

void MeleeAttackModFSM::SetChaseState(bool active) {
    ChaseAttackModFSM::SetChaseState(active);
    if (active)
        agent_->SetSpeed(SlownessCoefficient() * data_.aggroSpeed);
    else
        agent_->SetVelocity(kZero);
}

void MeleeAttackModFSM::SetBlocking(bool blocks) {
    if (playerBlockCollider) playerBlockCollider->SetEnabled(blocks);
}

void MeleeAttackModFSM::ResetArea() {
    if (!areaVisual) return;
    areaVisual->Object().SetParent(areaHome_.Get());
    areaVisual->SetEnabled(false);
}

// --- chasing

void MeleeAttackModFSM::Act(float delta) {
    if (IsAttacking()) return;
    SetConeMaterial(aggro);
    if (targeting_->HasTarget()) {
        target_ = targeting_->GetTarget();
        trackingTime_ = data_.targetTrackingTime;
        if (const std::optional<Leap> leap = FindLeap()) {
            if (isChasing_) SetChaseState(false);
            attack_ = StartRoutine(Strike(*leap));
            return;
        }
    } else {
        trackingTime_ -= delta;
    }
    Chase();
}

void MeleeAttackModFSM::Chase() {
    if (!isChasing_) SetChaseState(true);
    agent_->SetEnabled(true);
    if (!agent_->IsOnMesh())
        if (const auto nearest = Navigation::Current().SamplePosition(Object().Position(), kAllOfMesh))
            agent_->Warp(*nearest);
    RunToTarget();
}

// --- the strike

Routine MeleeAttackModFSM::Strike(Leap leap) {
    if (animator_) animator_->SetTrigger(ANIMATOR_PREPAREHIT);
    SetBlocking(false);
    if (cone) cone->Object().SetActive(false);
    if (areaVisual) {
        areaVisual->SetEnabled(true);
        areaVisual->SetWidth(2 * jumpDamageRadius);
        areaVisual->Show(leap.start, leap.end, data_.jumpPreparationTime);
    }
    co_await Pause(data_.jumpPreparationTime);

    AudioManager::PlayAtPosition(audioPlace, Object().Position());
    isJumping_ = true;
    if (trailRenderer) trailRenderer->SetEnabled(true);
    if (animator_) animator_->SetTrigger(ANIMATOR_HIT);
    hasHit_ = false;
    hostage_ = nullptr;
    tween::Kill(&Object());  // a tween that still pushes the enemy would move him away from where he lands
    leap_ = tween::Move(Object(), leap.end, jumpTime / SlownessCoefficient());
    leap_.OnUpdate(this, [this] { CheckStrike(); }).OnComplete(this, [this] { StrikeHostage(); });
    co_await Pause(jumpTime * 0.5f);
    BreakGlassAhead();
    co_await Pause(jumpTime * 0.5f);

    if (areaVisual) areaVisual->Fade(data_.delayAfterJump);
    if (cone) cone->Object().SetActive(true);
    if (body_) body_->SetVelocity(kZero);
    isJumping_ = false;
    BreakablesUtil::AoeBreak(Object().Position() + kUp, kSplash, MaskOf(layers::kGlass),
                             BreakSource::FromShooting, 2);
    co_await Pause(data_.delayAfterJump);

    if (trailRenderer) trailRenderer->SetEnabled(false);
    ResetArea();
    trackingTime_ = data_.targetTrackingTime;
    SetBlocking(true);
}

void MeleeAttackModFSM::CheckStrike() {
    if (hasHit_) return;
    for (const Collider* collider : Physics::Current().OverlapSphere(
             Object().Position(), jumpDamageRadius, MaskOf(layers::kLivingBodies, layers::kCharacters))) {
        ITarget* unit = collider->Object().GetComponent<ITarget>();
        if (!unit || !TargetMasks::IsInMask(unit->Role(), targeting_->TargetsRoleMask)) continue;
        if (unit->Role() == UnitRole::Hostage) {
            hostage_ = unit;
            continue;
        }
        hasHit_ = true;
        Hit(*unit, data_.damage);
        return;
    }
}

void MeleeAttackModFSM::StrikeHostage() {
    if (!hasHit_ && hostage_) Hit(*hostage_, data_.damage);
}

void MeleeAttackModFSM::BreakGlassAhead() const {
    constexpr float kHeight = 0.25f;  // metres
    const Vec3 way = ToTargetVec();
    RayHit hit;
    if (!Physics::Current().Raycast(Object().Position() + kUp * kHeight, way, hit, glm::length(way),
                                    MaskOf(layers::kGlass)))
        return;
    if (Breakable* pane = hit.collider->Object().GetComponent<Breakable>())
        pane->Break(Object().Position(), Normalized(way) * 2.0f);
}

void MeleeAttackModFSM::OnCollisionEnter(const Collision& collision) {
    if (!isJumping_ || collision.collider.Object().Layer() != layers::kGlass) return;
    if (Breakable* pane = collision.collider.Object().GetComponent<Breakable>())
        pane->Break(Object().Position(), Normalized(ToTargetVec()) * 2.0f);
}

// --- where the enemy can leap to

// Returns where a wall or a desk stops the enemy's whole body on the way to the goal, otherwise the goal.
Vec3 MeleeAttackModFSM::GetEndPosWithWalls(Vec3 start, Vec3 goal) const {
    constexpr float kHeight = 0.5f, kThin = 0.9f;  // metres; fraction of the enemy's radius
    const Vec3 way = SetY(goal - start, 0);
    const float radius = collider_ ? collider_->Radius() * kThin : 0;
    RayHit hit;
    const bool stopped = Physics::Current().SphereCast(
        start + kUp * kHeight, radius, way, hit, glm::length(way), masks::kWalls | MaskOf(layers::kDefault));
    return start + Normalized(way) * (stopped ? hit.distance : glm::length(way));
}

// Returns nothing while a leap would not reach the target. The enemy then runs on, for example round a desk.
std::optional<MeleeAttackModFSM::Leap> MeleeAttackModFSM::FindLeap() const {
    const float distance = glm::length(ToTargetVec());
    if (distance > preparationDistance) return std::nullopt;
    const Leap leap = GetJumpPositions();
    // Right beside the target the enemy needs no free way. Otherwise he would only pin a hero in a corner,
    // and never strike.
    if (distance > jumpDamageRadius && (!HasJumpReason(leap) || HasObstaclesOnWay())) return std::nullopt;
    return leap;
}

bool MeleeAttackModFSM::HasObstaclesOnWay() const {
    const Vec3 way = ToTargetVec();
    const float width = jumpMinHoleWidth;
    return !Physics::Current()
                .OverlapBox(Object().Position() + way * 0.5f + kUp,
                            {width, width, glm::length(way) / 2 + width}, LookRotation(way), masks::kWalls)
                .empty();
}

MeleeAttackModFSM::Leap MeleeAttackModFSM::GetJumpPositions() const {
    constexpr float kBeyondTarget = 1.5f;  // metres
    const Vec3 start = Object().Position();
    const Vec3 direction = Normalized(ToTargetVec());
    const auto onMesh = [](Vec3 point) {
        return Navigation::Current().SamplePosition(point, kNearTarget).value_or(point);
    };
    const auto mark = [](const char* name, Vec3 point) {
        GizmosHelper::AddWireSphere(name, point, 0.5f, kWhite);
    };
    Vec3 end = onMesh(GetEndPosWithWalls(start, start + direction * jumpDistance));
    mark("endJump1", end);
    end = GetEndPosWithWalls(start, end);
    mark("endJump2", end);
    const bool onFloor = Physics::Current().Raycast(end + kUp * 0.1f, -kUp, 1);
    if (!onFloor) end = GetEndPosWithWalls(start, onMesh(start + ToTargetVec() + direction * kBeyondTarget));
    mark("endJump3", end);
    return {start, end};
}

bool MeleeAttackModFSM::HasJumpReason(const Leap& leap) const {
    if (!target_) return false;
    const Vec3 way = leap.end - leap.start;
    return TargetExtensions::SqrDistanceTo(*target_, leap.end) < 1 ||
           TargetExtensions::SqrDistanceTo(*target_, leap.start) <= glm::dot(way, way) + 1.5f;
}

}  // namespace game
