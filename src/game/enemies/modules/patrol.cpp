#include "game/enemies/modules/patrol.h"

#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/navigation/navigation.h"
#include "engine/physics/rigidbody.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/core/play/gameplay.h"

namespace game {
namespace {
constexpr float kAnimRotationTimeReference = 2;  // seconds that the turn animations take at speed 1
constexpr float kThere = 0.3f;                   // metres; a nearer point counts as reached
constexpr float kNoticeableTurn = 0.2f;          // seconds; the enemy walks on during shorter turns
constexpr float kTurnBack = 0.5f;  // seconds of the turn back after something drew the enemy away
}  // namespace

void PatrolModFSM::OnCreated() {
    animator_ = GetComponent<Animator>();
    body_ = GetComponent<Rigidbody>();
}

void PatrolModFSM::OnStarted() {
    Gameplay::EventStopped.Add<&PatrolModFSM::Stand>(this);
    if (patrolPointsLocal) SetNewPoints(*patrolPointsLocal, true, false);
    if (patrolMode == PatrolMode::Patrol) {
        if (!points.empty() && !initialized_) InitPatrol();
        return;
    }
    rotationTimer_ -= timeOffset;
    facing_ = ToEuler(Object().Rotation()).y;
    if (animator_) {
        animator_->turnsRoot = true;
        animator_->On("Rotated").Add<&PatrolModFSM::Rotated>(this);
    }
}

void PatrolModFSM::StopHearing() { Gameplay::EventStopped.Remove<&PatrolModFSM::Stand>(this); }

float PatrolModFSM::GetPrevAng() const {
    return patrolMode == PatrolMode::Patrol ? ToEuler(Object().Rotation()).y : facing_;
}

void PatrolModFSM::Interrupt() {
    MovementModFSM::Interrupt();
    interrupted_ = true;
    turn_.Kill();
    if (!rotated_) BreakOffTurn();
    Stand();
}

void PatrolModFSM::Disable() {
    turn_.Kill();
    Stand();
}

void PatrolModFSM::Stand() {
    if (body_) body_->SetVelocity(kZero);
    if (animator_) animator_->SetBool(ANIMATOR_WALKING, false);
}

void PatrolModFSM::Act(float delta) {
    if (patrolMode == PatrolMode::Patrol)
        Walk(delta);
    else
        LookAround(delta);
}

// --- walking

void PatrolModFSM::SetNewPoints(SceneObject& pointsGroupParent, bool removeParent, bool tryInitialize) {
    std::vector<Vec3> places;
    for (const SceneObject* point : pointsGroupParent.Children()) places.push_back(point->Position());
    if (removeParent) pointsGroupParent.SetParent(nullptr);
    SetNewPoints(std::move(places), tryInitialize);
}

void PatrolModFSM::SetNewPoints(std::vector<Vec3> newPoints, bool tryInitialize) {
    points = std::move(newPoints);
    if (nextPoint_ >= std::ssize(points)) nextPoint_ = 0;
    if (tryInitialize && !initialized_ && !points.empty()) InitPatrol();
}

void PatrolModFSM::InitPatrol() {
    initialized_ = true;
    nextPoint_ = -1;
    if (animator_) animator_->turnsRoot = false;
    PointReached();
}

void PatrolModFSM::PointReached() {
    const int last = static_cast<int>(points.size()) - 1;
    waitTime_ = 0;
    endpoint_ = nextPoint_ == 0 || (!cycled && nextPoint_ == last);
    nextPoint_ += reversed_ ? -1 : 1;
    if (nextPoint_ < 0) {
        endpoint_ = true;
        nextPoint_ = cycled ? last : std::min(1, last);
        reversed_ = cycled;
    } else if (nextPoint_ > last) {
        nextPoint_ = cycled ? 0 : std::max(last - 1, 0);
        reversed_ = !cycled;
    }
    SetPatrolRotations(false);
}

Vec3 PatrolModFSM::Goal() const {
    return detour_.empty() ? points[static_cast<size_t>(nextPoint_)] : detour_.front();
}

// Something has drawn the enemy away from his round, perhaps behind a corner.
void PatrolModFSM::FindTheWayBack() {
    detour_.clear();
    const std::vector<Vec3> corners =
        Navigation::Current().CalculatePath(Object().Position(), Goal()).corners;
    if (corners.size() > 2) detour_.assign(corners.begin() + 1, corners.end() - 1);
}

void PatrolModFSM::CornerReached() {
    detour_.erase(detour_.begin());
    waitTime_ = 0;
    SetPatrolRotations(true);
}

void PatrolModFSM::SetPatrolRotations(bool restartMovement) {
    tween::Kill(&Object());
    if (!restartMovement) waitTime_ += endpoint_ ? wait2 : wait1;
    waitTimer_ = 0;
    const Vec3 way = SetY(Goal() - Object().Position(), 0);
    if (glm::length(way) < kThere) return;
    const float halfTurn = std::max(rotationTime, 0.0f) / SlownessCoefficient();
    const float turn = Angle(way, SetY(Object().Forward(), 0)) / 180 * halfTurn;
    turn_ = tween::Rotate(Object(), {0, YawAlong(ToXZ(way)), 0}, turn).SetDelay(waitTime_);
    if (!restartMovement && turn > kNoticeableTurn) waitTime_ += turn;
}

void PatrolModFSM::Walk(float delta) {
    if (points.empty() || !body_) return;
    if (std::exchange(interrupted_, false)) {
        FindTheWayBack();
        SetPatrolRotations(true);
    }
    const Vec3 way = SetY(Goal() - Object().Position(), 0);
    const bool stays = points.size() == 1 && detour_.empty() && glm::length(way) < kThere;
    const bool stands = stays || waitTimer_ < waitTime_;
    if (stands) {
        waitTimer_ += delta;
        Stand();
    } else if (glm::length(way) < kThere) {
        if (detour_.empty())
            PointReached();
        else
            CornerReached();
        Stand();
    } else {
        if (animator_) animator_->SetBool(ANIMATOR_WALKING, true);
        body_->SetVelocity(Normalized(way) * (walkSpeedBase * SlownessCoefficient()));
    }
}

// --- standing

void PatrolModFSM::LookAround(float delta) {
    if (std::exchange(interrupted_, false)) {
        if (animator_) animator_->turnsRoot = true;
        turn_ = tween::Rotate(Object(), {0, facing_, 0}, kTurnBack);
    } else if (!rotated_) {
        return;
    }
    rotationTimer_ += delta;
    if (rotationTimer_ > rotationTime && animator_) animator_->speed = SlownessCoefficient();
    // Two turns at once would end in a wrong direction.
    if (rotationTimer_ <= lookTime || turn_.Running()) return;
    TurnAround();
    rotationTimer_ = 0;
}

void PatrolModFSM::Rotated() {
    if (std::exchange(rotated_, true)) return;
    facing_ = ToEuler(Object().Rotation()).y;
    animator_->speed = SlownessCoefficient();
}

// The enemy will make the same turn again.
void PatrolModFSM::BreakOffTurn() {
    rotated_ = true;
    halfTurns_ = 1 - halfTurns_;
    animator_->speed = SlownessCoefficient();
    animator_->SetTrigger(ANIMATOR_IDLE);
}

void PatrolModFSM::TurnAround() {
    halfTurns_ = 1 - halfTurns_;
    if (!animator_ || rotationTime <= 0) return;
    rotated_ = false;
    animator_->speed = SlownessCoefficient() * kAnimRotationTimeReference / rotationTime;
    const auto right = [&] {
        switch (rotationStyle) {
            case RotationStyle::LeftRight:
                return halfTurns_ == 1;
            case RotationStyle::RightLeft:
                return halfTurns_ == 0;
            case RotationStyle::RightRight:
                return true;
            case RotationStyle::LeftLeft:
                return false;
            case RotationStyle::Random:
                return Random::Value() <= 0.5f;
        }
        throw OutOfRangeError("rotationStyle", std::to_string(static_cast<int>(rotationStyle)));
    };
    animator_->SetTrigger(right() ? ANIMATOR_ROTATER : ANIMATOR_ROTATEL);
}

}  // namespace game
