#include "game/enemies/bosses/robot_boss.h"

#include <algorithm>
#include <array>

#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/physics/physics.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/bosses/robot_attacks.h"

namespace game {
namespace {

constexpr const char *kBackwards = "Die", *kForwards = "Die Forwards";  // states of the animator

// Metres that a robot can fall in a direction before something is in its way, at most its own length.
float RoomToFall(const SceneObject& robot, Vec3 way) {
    constexpr float kHeight = 0.5f, kRadius = 0.3f, kLength = 2.5f;
    constexpr LayerMask kInTheWay = masks::kWalls | MaskOf(layers::kDefault, layers::kLivingBodies);
    RayHit hit;
    const bool stopped = Physics::Current().SphereCast(robot.Position() + kUp * kHeight, kRadius, way, hit,
                                                       kLength, kInTheWay);
    return stopped ? hit.distance : kLength;
}

void PlayEffect(const Template* effect, Vec3 place) {
    constexpr float kSeconds = 3;
    if (!effect) return;
    SceneObject& made = Instantiate(*effect, nullptr, {place});
    if (ParticleSystem* particles = made.GetComponent<ParticleSystem>()) particles->Play();
    Destroy(made, kSeconds);
}

}  // namespace

void RobotAnimation::OnCreated() { animator_ = GetComponent<Animator>(); }
void RobotAnimation::ExplodeAnimation() { animator_->SetTrigger("BlowUp"); }
void RobotAnimation::DashAnimation() { animator_->SetTrigger("Dash"); }
bool RobotAnimation::IsAnimatorEnabled() const { return animator_ && animator_->Enabled(); }

void RobotAnimation::ResetAttackAnimation() {
    animator_->ResetTrigger("Fire");
    animator_->ResetTrigger("Aiming");
    animator_->SetTrigger("NoAiming");
}

// A robot that falls with its head into a wall would shake there forever, so it falls where there is the most
// room. It turns aside only where there is too little room before and behind it.
void RobotAnimation::ChooseFall() {
    constexpr float kTurnTime = 0.3f;  // seconds
    std::array falls{kBackwards, kForwards};
    if (Random::Chance(0.5f)) std::ranges::reverse(falls);
    float most = -1, turn = 0;
    for (const float side : {0.0f, 90.0f})
        for (const char* fall : falls) {
            const Vec3 forward = Yaw(side) * Object().Forward();
            const float room = RoomToFall(Object(), fall == kForwards ? forward : -forward);
            if (room <= most) continue;
            most = room;
            turn = side;
            death_ = fall;
        }
    if (turn != 0) tween::Rotate(Object(), {0, ToEuler(Object().Rotation()).y + turn, 0}, kTurnTime);
}

void RobotAnimation::PlayDeath() {
    ResetAttackAnimation();
    if (!dying_) ChooseFall();
    animator_->Play(death_, 0, 0.1f);
    dying_ = true;
}

void RobotAnimation::OnFrame() {
    if (!dying_) return;
    // A hit just before the deadly one may still start the stagger animation.
    if (!animator_->IsInState(death_)) return PlayDeath();
    if (animator_->NormalizedTime() < 1) return;
    dying_ = false;
    OnAnimationDeathComplete();
}

void RedRobotBossFsm::OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) {
    const bool throwing = dynamic_cast<RedGrenadeBossAttackFSM*>(Current()) != nullptr;
    if (!Died() && throwing && damage > GetDamageable().Health()) return ShowHealth();
    RobotBossFsm::OnDamage(source, damaged, damage, impulse);
}

Routine DeathBehaviourRobot::DieRoutine() {
    if (!robot) co_return;  // the robot has changed sides, and dies like other enemies
    const Vec3 place = robot->Position();
    AudioManager::PlayAtPosition(deathAudio, place);
    PlayEffect(deathFx, place);
    robot->Stun(HitType::UnreflectableDirect, kZero);
    RobotAnimation* animation = robot->GetComponent<RobotAnimation>();
    bool over = false;
    const int listener = animation->OnAnimationDeathComplete.Add(animation, [&over] { over = true; });
    animation->PlayDeath();
    co_await NextTick();
    // Other code may disable the animator, and then the animation never ends.
    co_await Until([&] { return over || !animation->IsAnimatorEnabled(); });
    animation->OnAnimationDeathComplete.Remove(listener);
    PlayEffect(destroyFx, place);
    AudioManager::PlayAtPosition(destroyAudio, place);
}

}  // namespace game
