#include "game/modes/frozen/box_frozen.h"

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level_content/props/doors.h"
#include "game/modes/frozen/coffee.h"

namespace game {
namespace {
constexpr float kOverFloor = 0.1f;  // height in metres at which a robot is created
constexpr float kAimHeight = 1.5f;  // metres
constexpr float kNothing = 0.01f;   // scale of a robot that is about to appear
constexpr float kJump = 2;          // height in metres to which the robot or coffee jumps out of the box
}  // namespace

// --- the box

void BoxFrozen::OnCreated() {
    collider->SetEnabled(false);
    hasBoss_ = static_cast<bool>(robotBoss);
}

void BoxFrozen::OnStarted() {
    // Not a target yet: a ricochet from outside the room would free the robot.
    EnemyCollection::RemoveLevelTarget(*this);
    box->SetActive(false);
    if (shards) shards->SetActive(false);
    if (electricDoor) electricDoor->OpenDoor();
    character_ = Character::instance;
    coffee->Object().SetActive(false);
    StartRoutine(WaitForPlayer());
}

void BoxFrozen::SetActivationTime(float bossActivationTime, float bossActivationDelay) {
    bossActivationTime_ = bossActivationTime;
    bossActivationDelay_ = bossActivationDelay;
}

float BoxFrozen::DistanceToPlayer() const {
    return glm::distance(character_->Object().Position(), Object().Position());
}

Routine BoxFrozen::WaitForPlayer() {
    constexpr float kUntilTarget = 0.2f;  // seconds
    co_await Until([this] { return character_ && IsPlayerNear(); });
    BoxAppeared(*this);
    box->SetActive(true);
    collider->SetEnabled(true);
    const Vec3 scale = box->LocalScale();
    box->SetLocalScale(0);
    tween::Scale(*box, scale, 0.4f).SetEase(Ease::OutBack);
    if (electricDoor) electricDoor->CloseDoor();
    AudioManager::PlayAtPosition(audioBoxAppear, character_->Object().Position());
    co_await Seconds(kUntilTarget);
    EnemyCollection::AddLevelTarget(*this);
}

// --- as a target

SceneObject& BoxFrozen::HitBone() const {
    const Vec3 here = Object().Position();
    const Vec3 way = character_ ? Normalized(character_->Object().Position() - here) : kZero;
    hitPosition->SetPosition(SetY(here + way * hitRange, kAimHeight));
    return *hitPosition;
}

void BoxFrozen::TakeHit(const Hit& hit) {
    if (std::exchange(broken_, true)) return;  // several pellets may hit in one step
    OnHitBox();
    eventDeath_(hit.source, this, 1, hit.impulse);
}

void BoxFrozen::OnHitBox() {
    collider->SetEnabled(false);
    box->SetActive(false);
    if (shards) shards->SetActive(true);
    EnemyCollection::RemoveLevelTarget(*this);
    AudioManager::PlayAtPosition(audioBoxBroke, character_->Object().Position());
    if (hasBoss_) {
        robotBoss->GetDamageable().EventDeath.Add<&BoxFrozen::CompleteBoxWithRobot>(this);
        BossAppearAnimation();
    } else {
        coffee->Pickuped.Add<&BoxFrozen::CompleteBoxWithCoffee>(this);
        CoffeeAppearAnimation();
    }
}

void BoxFrozen::Complete(const Event<>& outcome) {
    if (electricDoor) electricDoor->OpenDoor();
    AudioManager::PlayAtPosition(AudioPlace::Power_Down, character_->Object().Position());
    outcome();
}

// --- the robot

void BoxFrozen::AddRobot(const Template& robotPrefab) {
    SceneObject& robot = Instantiate(robotPrefab, nullptr, {SetY(Object().Position(), kOverFloor)});
    robotBoss = robot.GetComponent<RobotBossFsm>();
    hasBoss_ = true;
    StartRoutine(HideRobot());
}

Routine BoxFrozen::HideRobot() {
    co_await NextTick();
    ActivateBoss(false);
}

void BoxFrozen::ActivateBoss(bool isActive) {
    EnemyFSM* const robots[] = {robotBoss.Get()};
    if (isActive) {
        robotBoss->Object().SetActive(true);
        robotBoss->SetEnabled(true);
        robotBoss->GetComponent<Rigidbody>()->SetKinematic(false);
        EnemyCollection::AddEnemies(robots);
        UnitsManager::instance->AddUnit(*robotBoss);
        robotBoss->Unstun();
        robotBoss->GoToHearMode();  // the robot knows at once where the hero is
    } else {
        EnemyCollection::RemoveEnemies(robots);
        robotBoss->Stun(HitType::UnreflectableDirect, kOne);
        robotBoss->SetEnabled(false);
        robotBoss->Object().SetActive(false);
    }
}

void BoxFrozen::BossAppearAnimation() {
    SceneObject& robot = robotBoss->Object();
    robot.SetActive(true);
    robotBoss->Stun(HitType::UnreflectableDirect, kOne);
    robotBoss->GetComponent<Rigidbody>()->SetKinematic(true);  // nobody can push the robot until he wakes
    const Vec3 place = robot.Position(), scale = robot.LocalScale();
    robot.SetLocalScale(kNothing);
    // The sequence belongs to the box: even if the robot dies meanwhile, it must raise BossAppeared, without
    // which the robot's lock would never open.
    Sequence way(this);
    way.AppendInterval(0.2f);
    way.Append(tween::Move(robot, tween::Axis::Y, kJump, 0.45f).SetEase(Ease::OutSine));
    way.Join(tween::Scale(robot, scale, 1).SetEase(Ease::OutBack));
    way.Append(tween::Move(robot, tween::Axis::Y, place.y, 0.45f).SetEase(Ease::InSine));
    way.AppendCallback([this] {
        if (robotBoss) BossAppeared(*robotBoss);
    });
    way.AppendInterval(bossActivationTime_ + bossActivationDelay_);
    way.AppendCallback([this] {
        if (robotBoss && !robotBoss->Died()) ActivateBoss(true);
    });
    AudioManager::PlayAtPosition(audioRobotInside, place);
}

// --- the coffee

void BoxFrozen::CoffeeAppearAnimation() {
    SceneObject& cup = coffee->Object();
    cup.SetActive(true);
    const Vec3 scale = cup.LocalScale();
    cup.SetLocalScale(0);
    Sequence way(&cup);
    way.AppendInterval(0.2f);
    way.Append(tween::Move(cup, tween::Axis::Y, kJump, 0.3f).SetEase(Ease::OutSine));
    way.Join(tween::Scale(cup, scale, 0.3f).SetEase(Ease::OutBack));
    way.Append(tween::Move(cup, tween::Axis::Y, 0, 0.3f).SetEase(Ease::InSine));
    way.AppendCallback([coffee = coffee] { coffee->StartRotateAndShowFx(); });
    way.AppendInterval(bossActivationDelay_);
    way.AppendCallback([coffee = coffee] { coffee->Activate(); });
    AudioManager::PlayAtPosition(audioCoffeeInside, cup.Position());
}

// --- the area in the open

void BoxArea::OnTriggerEnter(Collider& other) {
    if (other.GetComponent<Character>()) PlayerEntered();
}
void BoxArea::OnTriggerExit(Collider& other) {
    if (other.GetComponent<Character>()) PlayerExited();
}

}  // namespace game
