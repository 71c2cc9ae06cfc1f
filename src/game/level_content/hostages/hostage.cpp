#include "game/level_content/hostages/hostage.h"

#include "engine/animation/aim_solver.h"
#include "engine/animation/animator.h"
#include "engine/animation/ragdoll.h"
#include "engine/animation/skeleton.h"
#include "engine/core/random.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/character/skin_change.h"
#include "game/core/play/hero_place.h"
#include "game/core/play/level_exit.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/modules/patrol.h"
#include "game/level_content/hostages/cage_breaker.h"
#include "game/level_content/hostages/hostage_queue.h"

namespace game {
namespace {
constexpr AnimatorName kNormal = "NormalState", kRelease = "Release", kRunning = "Running", kPanic = "Panic",
                       kTerrified = "Terrified";
constexpr float kLookAngle = 120;                 // degrees to each side in which a hostage notices the hero
constexpr float kNeckAngle = 75;                  // degrees that a hostage's head turns to each side
constexpr float kTurnSpeed = 900;                 // degrees a second
constexpr float kEffectTime = 4;                  // seconds
constexpr float kWomen = 0.33f;                   // fraction of all hostages
constexpr float kPull = 1.5f, kStraightPull = 5;  // metres a second for each metre to the hostage's place
constexpr float kNear = 1;                        // metres
constexpr float kEnterSpeed = 1.5f;               // times the hero's speed, on the way into the exit

bool OnMesh(Vec3 place, float distance) {
    return Navigation::Current().SamplePosition(place, distance).has_value();
}
void FaceAlongGround(SceneObject& object, Vec3 point) {
    const Vec3 way = SetY(point - object.Position(), 0);
    if (glm::length(way) > kShortestDirection)
        object.SetRotation(RotateTowards(object.Rotation(), LookRotation(way), kTurnSpeed * Time::Delta()));
}
}  // namespace

void HostageAI::OnCreated() {
    agent_ = GetComponent<NavigationAgent>();
    animator_ = GetComponent<Animator>();
    damageable_ = GetComponent<Damageable>();
    myCollider_ = GetComponent<Collider>();
    skinHost_ = GetComponent<CharacterSkinHost>();
    role_ = role;
    agent_->SetEnabled(false);
    SetState(initialState);
    damageable_->EventDeath.Add<&HostageAI::OnDeath>(this);
}

void HostageAI::OnStarted() {
    AimSolver& head = skinHost_->Aimer();
    head.links = AimSolver::HeadLinks();
    head.maxYaw = kNeckAngle;
    head.SetEnabled(false);
    if (PlayerStatsHandler* hero = PlayerStatsHandler::instance.Get()) {
        hero->EventDeath.Add<&HostageAI::OnHeroDeath>(this);
        hero->EventRevive.Add<&HostageAI::OnHeroRevive>(this);
    }
    if (LevelExit::current && !startElevator_)
        LevelExit::current->EventPlayerEnterStarted.Add<&HostageAI::GoInsideElevator>(this);
    if (mySex_ == Sex::Unassigned) SetRandomSex();
}

// --- the hostage's sex, and the hostage as a unit

void HostageAI::SetRandomSex() { SetSex(Random::Value() < kWomen ? Sex::Female : Sex::Male); }

void HostageAI::SetSex(Sex sex) {
    if (sex == mySex_) return;
    if (sex == Sex::Female && femaleSkin) femaleSkin->ChangeSkinOf(*skinHost_);
    if (sex == Sex::Male && maleSkin && mySex_ != Sex::Unassigned) maleSkin->ChangeSkinOf(*skinHost_);
    mySex_ = sex;
}

bool HostageAI::Died() const { return damageable_ && damageable_->Died(); }
Vec3 HostageAI::Position() const { return Object().Position(); }
SceneObject& HostageAI::HitBone() const { return skinHost_->HitBone(); }
void HostageAI::TakeHit(const Hit& hit) { damageable_->GetHit(hit); }

void HostageAI::SetInSmoke(bool inSmoke) {
    Unit::SetInSmoke(inSmoke);
    skinHost_->SetInSmoke(inSmoke);
}

// --- each tick

void HostageAI::OnFrame() {
    if (!Character::instance) return;
    const float delta = Time::Delta();
    LookUpdate(delta);
    switch (state_) {
        case HostageState::Locked:
        case HostageState::Terrified:
            return CheckProximity();
        case HostageState::Free:
            if (pullMotionActivated_)
                Object().SetPosition(Position() + (targetPosition_ - Position()) * (kPull * delta));
            return;
        case HostageState::Arrived:
            return JoinWhenPossible();
        case HostageState::Panic:
            CheckProximity();
            return PanicUpdate(delta);
    }
    throw OutOfRangeError("State");
}

bool HostageAI::SeesHero() const {
    const Vec3 way = HeroPlace() - Position();
    return glm::length(way) < lookRadius && Angle(SetY(Object().Forward(), 0), SetY(way, 0)) < kLookAngle;
}

void HostageAI::LookUpdate(float delta) {
    const bool sees = SeesHero();
    AimSolver& head = skinHost_->Aimer();
    if (sees && !looking_) head.SetEnabled(true);
    looking_ = sees;
    if (looking_ && PlayerTargetUnit::instance) {
        lookTimer_ = std::min(lookTimer_ + delta, lookTransitionTime);
        head.Target().SetPosition(PlayerTargetUnit::instance->HitBone().Position());
    } else if (lookTimer_ > 0) {
        lookTimer_ = std::max(lookTimer_ - 2 * delta, 0.0f);
        if (lookTimer_ == 0) head.SetEnabled(false);
    }
    head.weight = lookTransitionTime > 0 ? lookTimer_ / lookTransitionTime : (looking_ ? 1.0f : 0.0f);
}

void HostageAI::CheckProximity() {
    if (selfFreeUpEnabled_ && glm::distance(HeroPlace(), Position()) < freeRadius) FreeUp();
}

void HostageAI::JoinWhenPossible() {
    const QueuePositionsCalculator* queue = QueuePositionsCalculator::instance.Get();
    if (queue && queue->HasQueuePosition(myQueueIndex_)) SetState(HostageState::Free);
}

void HostageAI::PanicUpdate(float delta) {
    const QueuePositionsCalculator* queue = QueuePositionsCalculator::instance.Get();
    if (!selfFreeUpEnabled_ || !queue) return;
    if (patrolMod) patrolMod->Act(delta);
    targetPosition_ = queue->GetQueuePosition(myQueueIndex_);
    if (glm::distance(targetPosition_, Position()) < kNear) JoinWhenPossible();
}

// --- freedom

void HostageAI::FreeUp() {
    if (freeTimer_ || Died()) return;
    if (releaseEffect && cageBreaker) {
        releaseEffect->Object().SetParent(nullptr);
        releaseEffect->Play();
        engine::Destroy(releaseEffect->Object(), kEffectTime);
    }
    AudioManager::PlayAtPosition(onUnlock, Position());
    animator_->SetTrigger(kRelease);
    if (cageBreaker) cageBreaker->BreakOpen(freeDelay);
    freeTimer_ = SingletonTimer::AddTimer(freeDelay, this, [this] {
        SetState(HostageState::Free);
        EventTake(*this);
    });
}

void HostageAI::SetState(HostageState newState) {
    if (newState == state_) return;
    switch (newState) {
        case HostageState::Locked:
            break;
        case HostageState::Free:
            agent_->SetEnabled(true);
            role_ = UnitRole::Hostage;
            animator_->SetTrigger(kRelease);
            StartRoutine(startElevator_ ? RunToStartElevator() : Follow());
            break;
        case HostageState::Arrived:
            animator_->SetTrigger(kRelease);
            break;
        case HostageState::Panic:
            role_ = UnitRole::Hostage;
            if (patrolMod) animator_->SetTrigger(kPanic);
            break;
        case HostageState::Terrified:
            role_ = UnitRole::Hostage;
            animator_->SetTrigger(kTerrified);
            break;
        default:
            throw OutOfRangeError("newState");
    }
    state_ = newState;
}

void HostageAI::SetNormalState() { animator_->Play(kNormal); }

// --- behind the hero

Routine HostageAI::Follow() {
    while (Enabled()) {
        if (QueuePositionsCalculator::instance) FollowStep();
        co_await NextTick();
    }
}

void HostageAI::FollowStep() {
    pullMotionActivated_ = false;
    targetPosition_ = QueuePositionsCalculator::instance->GetQueuePosition(myQueueIndex_);
    const float distance = glm::distance(targetPosition_, Position());
    isFar_ = distance > distanceToIgnoreObstacles || !OnMesh(targetPosition_, distanceToIgnoreObstacles) ||
             !OnMesh(Position(), 0.1f);
    SetMoversEnabled(!isFar_);
    if (isFar_) return SetAnimationRunSpeedWithoutStop(1);

    const float speed = playerSpeedK.Value();
    if (distance > runDistance * (speed < 0.5f ? 0.5f : 1)) {
        agent_->SetDestination(targetPosition_);
        SetAnimationRunSpeedWithoutStop(speed);
        pullMotionActivated_ = true;
    } else {
        agent_->ResetPath();
        SetAnimationRunSpeed(speed);
        FaceAlongGround(Object(), HeroPlace());
    }
}

void HostageAI::SetMoversEnabled(bool enabled) {
    agent_->SetEnabled(enabled);
    myCollider_->SetEnabled(enabled);
}

// A hostage who is far from his place in the queue moves straight to it, through whatever is in the way.
void HostageAI::OnLateFrame() {
    if (!isFar_ || !OnMesh(targetPosition_, 10)) return;
    Object().SetPosition(Lerp(Position(), targetPosition_, kStraightPull * Time::Delta()));
    FaceAlongGround(Object(), targetPosition_);
}

void HostageAI::SetAnimationRunSpeed(float speed) {
    if (speed >= 0.05f) return SetAnimationRunSpeedWithoutStop(speed);
    animator_->SetBool(kRunning, false);
    animator_->speed = 1;
}

void HostageAI::SetAnimationRunSpeedWithoutStop(float speed) {
    animator_->SetBool(kRunning, true);
    animator_->speed = std::max(std::sqrt(std::max(speed, 0.0f)), 0.2f);
}

void HostageAI::SetupRunToStartElevator(SceneObject& startElevator) {
    startElevator_ = &startElevator;
    if (LevelExit::current)
        LevelExit::current->EventPlayerEnterStarted.Remove<&HostageAI::GoInsideElevator>(this);
}

Routine HostageAI::RunToStartElevator() {
    role_ = UnitRole::None;
    while (glm::distance(startElevator_->Position(), Position()) > kNear) {
        agent_->SetDestination(startElevator_->Position());
        SetAnimationRunSpeed(1);
        co_await NextTick();
    }
    SetAnimationRunSpeed(0);
    co_await Seconds(3);
    Disappear();
}

// --- the end

void HostageAI::GoInsideElevator() {
    if (Died() || state_ != HostageState::Free || !LevelExit::current) return;
    Disable();
    myCollider_->SetEnabled(false);
    SetAnimationRunSpeed(0);
    LevelExit::current->TakeUnitInside(
        *this, kEnterSpeed, LevelExit::current->IsHelicopter() ? helicopterEnterDelay : elevatorEnterDelay);
}

void HostageAI::Disable() {
    SetEnabled(false);
    skinHost_->Aimer().SetEnabled(false);
    agent_->SetEnabled(false);
    StopAllRoutines();
}

void HostageAI::Disappear() {
    skinHost_->ToggleRenderers(false);
    Disable();
}

void HostageAI::OnDeath(Component* source, IHittable*, float damage, Vec3 impulse) {
    // Otherwise the dead hostage would still take a place in the queue.
    if (freeTimer_) freeTimer_->Stop();
    Disable();
    myCollider_->SetEnabled(false);
    skinHost_->Ragdoll().GoLimp(impulse);
    // The exit waits for all units on their way in, so it moves the dead hostage's object on. His body is
    // taken off the object and stays where it fell.
    skinHost_->Skeleton().Object().SetParent(nullptr);
    eventDeath_(source, this, damage, impulse);
}

}  // namespace game
