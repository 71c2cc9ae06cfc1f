#include "game/enemies/modules/wandering.h"

#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/rigidbody.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/core/play/gameplay.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/enemies/brain/targeting.h"
#include "game/enemies/modules/rotation_duration.h"

namespace game {
namespace {
constexpr float kHeardFirstRotationSpeedK = 0.35f;
constexpr float kDeafBelow = 0.5f;     // metres; with a shorter hearing range the enemy is deaf
constexpr float kWholeMesh = 1000;     // metres, so that the whole navigation mesh is searched
constexpr float kBackAt = 0.2f;        // metres; a nearer enemy is back at his place
constexpr float kPanicWait = 1000;     // seconds: practically until the enemy is interrupted
constexpr float kPanicSearch = 10000;  // seconds
constexpr int64_t kCallTicks = Time::kTicksPerSecond / 3;
}  // namespace

void WanderingModData::Read(const TuningRow& row) {
    row.Read("HearingRangeAdditional", hearingRangeAdditional);
    row.Read("HeardRotationSpeed", heardRotationSpeed);
    row.Read("HeardWatchTime", heardWatchTime);
    row.Read("HeardWaitTime", heardWaitTime);
    row.Read("HearWanderTime", hearWanderTime);
    row.Read("TimeToAlertOthers", timeToAlertOthers);
    row.Read("DistanceToCome", distanceToCome);
    row.Read("DistanceRnd", distanceRnd);
    row.Read("AgentSpeed", agentSpeed);
    row.Read("AgentRotationSpeed", agentRotationSpeed);
    row.Read("CanSeeCorpse", canSeeCorpse);
    row.Read("NoFollow", noFollow);
}

// --- life

void WanderingModFSM::Setup(IDataProvider& data) {
    data_ = DataProvider::GetData<WanderingModData>(data, *this);
    hearingRange_ =
        canHear && hearingRangeBase > kDeafBelow ? hearingRangeBase + data_.hearingRangeAdditional : 0;
    Initialized = true;
}

void WanderingModFSM::OnCreated() {
    HearAlertMarkerModFSM::OnCreated();
    animator_ = GetComponent<Animator>();
    body_ = GetComponent<Rigidbody>();
    targeting_ = GetComponent<Targeting>();
    startAcceleration_ = agent_->Acceleration();
    if (!enemyRotationDuration) enemyRotationDuration = std::make_shared<SimpleEnemyRotationDuration>();
}

void WanderingModFSM::OnStarted() {
    Gameplay::EventStopped.Add<&WanderingModFSM::OnGameplayStopped>(this);
    Gameplay::EventResumed.Add<&WanderingModFSM::OnGameplayResumed>(this);
}

void WanderingModFSM::StopHearing() {
    Gameplay::EventStopped.Remove<&WanderingModFSM::OnGameplayStopped>(this);
    Gameplay::EventResumed.Remove<&WanderingModFSM::OnGameplayResumed>(this);
}

void WanderingModFSM::OnGameplayStopped() {
    if (!savedAgentEnabled_) savedAgentEnabled_ = agent_->Enabled();
    SetWalking(false);
}

void WanderingModFSM::OnGameplayResumed() {
    if (savedAgentEnabled_.value_or(false) && !OwnerDied()) SetWalking(true);
    savedAgentEnabled_.reset();
}

// An enemy in a panic is stunned. That disables his master, so the module runs by itself.
void WanderingModFSM::OnFrame() {
    if (atPanic_ && Gameplay::going && !OwnerDied()) Act(Time::Delta());
}

void WanderingModFSM::Interrupt() {
    HearAlertMarkerModFSM::Interrupt();
    SetWalking(false);
    seenCorpse_ = nullptr;
    interrupted_ = true;
    wandering_ = alerted_ = false;
}

void WanderingModFSM::Enable() {
    atPanic_ = false;
    Interrupt();
}

void WanderingModFSM::Disable() {
    HearAlertMarkerModFSM::Disable();
    SetWalking(false);
}

// --- what the enemy notices

bool WanderingModFSM::CanHear(Vec3 noisePosition) const {
    return canHear && Enabled() && glm::length(noisePosition - Object().Position()) < hearingRange_;
}

void WanderingModFSM::Hear(Vec3 noisePosition) {
    if (!canHear) return;
    alertedTimer_ = data_.hearWanderTime;
    if (alerted_ || !wandering_) {
        MoveToPosition(noisePosition);
        wandering_ = heardSomething_ = true;
        alerted_ = false;
        ShowMarkIfPossible(EnemyAlertMarkType::Question);
        CallOut();
    } else if (state_ == WanderingState::Move || state_ == WanderingState::Wait) {
        MoveToPosition(noisePosition);
    }
}

// An enemy may hear a hit twice, and see the corpse a moment later. He calls out only once.
void WanderingModFSM::CallOut() {
    if (hearingRangeBase == 0 || Time::Tick() < callsAgainAt_) return;
    callsAgainAt_ = Time::Tick() + kCallTicks;
    AudioManager::PlayAtPosition(AudioPlace::Enemy_Spot, Object().Position());
}

void WanderingModFSM::Alert(Vec3 position) {
    if (!Enabled()) return;
    // An enemy who investigates a noise goes on, since the hero is more likely there than anywhere else.
    const bool keepsPoint =
        heardSomething_ && state_ != WanderingState::Rotate && state_ != WanderingState::ReturnRotate;
    if (!keepsPoint)
        MoveToPosition(heardSomething_ ? position : LookupMoveTargetPosition(Object().Position()));
    wandering_ = alerted_ = true;
    alertSource_ = false;
    alertedTimer_ = AlertEnabler::instance->AlertTime();
    ShowMarkIfPossible(EnemyAlertMarkType::Exclamation);
}

void WanderingModFSM::BecomeAlertSource(Vec3 position) {
    if (!Enabled() || alertSource_) return;
    MoveToPosition(position);
    alertSource_ = wandering_ = true;
    CallOut();
    ShowMarkIfPossible(EnemyAlertMarkType::Exclamation);
}

void WanderingModFSM::PanicIfPossible(float lookupRadius, bool targeted) {
    if (!Enabled()) return;
    const EnemyFSM* friendly = targeted ? FindNearestEnemy(lookupRadius) : nullptr;
    const Vec3 behind = Object().Position() - Object().Forward() * (lookupRadius / 2);
    Panic(friendly ? friendly->Position() : LookupMoveTargetPosition(behind));
}

void WanderingModFSM::Panic(Vec3 position) {
    if (!Enabled()) return;
    MoveToPosition(position);
    atPanic_ = wandering_ = true;
    alerted_ = false;
    alertedTimer_ = kPanicSearch;
    ShowMarkIfPossible(EnemyAlertMarkType::Exclamation);
}

void WanderingModFSM::SetChasingTargets(ITarget& requester) {
    infiniteWarning = true;
    chasingTargetsRequester_ = &requester;
}

// --- what the enemy does about it

void WanderingModFSM::Act(float delta) {
    if (std::exchange(interrupted_, false)) {
        SetWalking(state_ == WanderingState::Move || state_ == WanderingState::Return);
        agent_->SetSpeed(PacedSpeed(data_.agentSpeed));
        agent_->SetTurningSpeed(PacedSpeed(data_.agentRotationSpeed));
    }
    const float passed = SpeedMultiplier() * delta;
    stateTimer_ = std::max(stateTimer_ - passed, 0.0f);
    alertedTimer_ = std::max(alertedTimer_ - passed, 0.0f);
    const bool over = stateTimer_ == 0;
    const auto arrived = [&](float within) {
        return agent_->Enabled() && agent_->RemainingDistance() < within;
    };

    switch (state_) {
        case WanderingState::Rotate:
            if (over) ChangeState(WanderingState::Watch);
            break;
        case WanderingState::Watch:
            if (over)
                ChangeState(!data_.noFollow || infiniteWarning || atPanic_ ? WanderingState::Move
                                                                           : WanderingState::ReturnRotate);
            break;
        case WanderingState::Move:
            if (arrived(data_.distanceToCome + movementStopThreshold_)) ChangeState(WanderingState::Wait);
            if (alertedTimer_ == 0 && !infiniteWarning) ChangeState(WanderingState::Return);
            break;
        case WanderingState::Wait:
            if (over) EndWait();
            break;
        case WanderingState::Return:
            if (infiniteWarning)
                ChangeState(WanderingState::Move);
            else if (arrived(kBackAt))
                ChangeState(WanderingState::ReturnRotate);
            break;
        case WanderingState::ReturnRotate:
            if (over) wandering_ = false;
            break;
    }
}

void WanderingModFSM::EndWait() {
    heardSomething_ = false;
    if (alertedTimer_ == 0 && !infiniteWarning)
        ChangeState(WanderingState::Return);
    else
        MoveToPosition(LookupMoveTargetPosition(Object().Position()));
}

void WanderingModFSM::ChangeState(WanderingState state) {
    switch (state) {
        case WanderingState::Rotate:
            stateTimer_ = StartRotation(moveTargetPosition_);
            break;
        case WanderingState::Watch:
            stateTimer_ = atPanic_ ? 0 : alertSource_ ? data_.timeToAlertOthers : data_.heardWatchTime;
            break;
        case WanderingState::Move:
            if (!TryStartMovement(moveTargetPosition_)) return;  // Act tries again in the next tick
            break;
        case WanderingState::Wait:
            stateTimer_ = StartWait();
            break;
        case WanderingState::Return:
            StartReturnMovement();
            break;
        case WanderingState::ReturnRotate:
            stateTimer_ = StartReturnRotation();
            break;
    }
    state_ = state;
}

void WanderingModFSM::MoveToPosition(Vec3 position) {
    if (!wandering_) {
        const MovementModFSM* movement = GetComponent<MovementModFSM>();
        prevPos_ = movement ? movement->GetPrevPos() : Object().Position();
        prevAng_ = movement ? movement->GetPrevAng() : ToEuler(Object().Rotation()).y;
    }
    moveTargetPosition_ = position;
    ChangeState(WanderingState::Rotate);
    if (body_) body_->SetVelocity(kZero);
}

void WanderingModFSM::SetWalking(bool walks) {
    agent_->SetEnabled(walks);
    if (animator_) animator_->SetBool(ANIMATOR_WALKING, walks);
}

void WanderingModFSM::WalkTo(Vec3 position) {
    agent_->ResetPath();  // if there is no way to the place, the enemy stays where he is
    agent_->SetDestination(position);
    SetWalking(true);
}

bool WanderingModFSM::StepOntoMesh() {
    if (agent_->IsOnMesh()) return true;
    const std::optional<Vec3> nearest = Navigation::Current().SamplePosition(Object().Position(), kWholeMesh);
    return nearest && agent_->Warp(*nearest);
}

float WanderingModFSM::StartRotation(Vec3 position) {
    SetWalking(false);
    const Vec3 way = SetY(position - Object().Position(), 0);
    const float angle = Angle(way, SetY(Object().Forward(), 0));
    const float seconds = enemyRotationDuration->GetRotationDuration(angle, data_.heardRotationSpeed,
                                                                     kHeardFirstRotationSpeedK, atPanic_) /
                          SpeedMultiplier();
    tween::Kill(&Object());
    if (way != kZero) tween::Rotate(Object(), {0, YawAlong(ToXZ(way)), 0}, seconds);
    if (animator_) {
        animator_->turnsRoot = false;
        animator_->SetTrigger(ANIMATOR_IDLE);
    }
    return seconds;
}

bool WanderingModFSM::TryStartMovement(Vec3 position) {
    if (alertSource_) TransitAlert();
    if (!StepOntoMesh()) return false;
    tween::Kill(&Object());
    WalkTo(position);
    movementStopThreshold_ = Random::Value() * data_.distanceRnd;
    if (atPanic_) {
        agent_->SetSpeed(agent_->Speed() * 2);
        agent_->SetTurningSpeed(agent_->TurningSpeed() * 5);
        agent_->SetAcceleration(agent_->Acceleration() * 4);
    }
    return true;
}

float WanderingModFSM::StartWait() {
    SetWalking(false);
    return atPanic_ ? kPanicWait : data_.heardWaitTime;
}

void WanderingModFSM::StartReturnMovement() {
    WalkTo(prevPos_);
    movementStopThreshold_ = 0;
    if (alertedTimer_ == 0) HideQuestionMark();
}

float WanderingModFSM::StartReturnRotation() {
    SetWalking(false);
    const float angle = std::abs(DeltaAngle(ToEuler(Object().Rotation()).y, prevAng_));
    const float seconds =
        data_.heardRotationSpeed > 0 ? angle / data_.heardRotationSpeed / SpeedMultiplier() : 0;
    tween::Rotate(Object(), {0, prevAng_, 0}, seconds);
    return seconds;
}

// --- pace

void WanderingModFSM::SlowDown(float multiplier) {
    HearAlertMarkerModFSM::SlowDown(multiplier);
    agent_->SetSpeed(agent_->Speed() * multiplier);
    agent_->SetTurningSpeed(agent_->TurningSpeed() * multiplier);
}

void WanderingModFSM::SpeedUp(float multiplier) {
    HearAlertMarkerModFSM::SpeedUp(multiplier);
    agent_->SetSpeed(agent_->Speed() * multiplier);
    agent_->SetTurningSpeed(agent_->TurningSpeed() * multiplier);
    agent_->SetAcceleration(agent_->Acceleration() * multiplier);
}

void WanderingModFSM::ResetSlowness() {
    HearAlertMarkerModFSM::ResetSlowness();
    agent_->SetSpeed(data_.agentSpeed);
    agent_->SetTurningSpeed(data_.agentRotationSpeed);
    agent_->SetAcceleration(startAcceleration_);
}

}  // namespace game
