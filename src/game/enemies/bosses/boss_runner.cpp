#include "game/enemies/bosses/boss_runner.h"

#include "engine/animation/aim_solver.h"
#include "engine/animation/animator.h"
#include "engine/navigation/navigation.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/skin_host.h"
#include "game/core/play/hero_place.h"

namespace game {
namespace {
constexpr float kBraking = 35;  // metres a second, each second
constexpr float kThere = 0.3f;  // metres; a nearer boss has arrived
}  // namespace

void BossRunnerModData::Read(const TuningRow& row) {
    row.Read("BossAlignToPlayer", alignToPlayer);
    row.Read("BossPushForceToPlayer", pushForceToPlayer);
    row.Read("BossPushForceToBoss", pushForceToBoss);
    row.Read("BossHitStunTime", hitStunTime);
    row.Read("BossAgentSpeed", agentSpeed);
}

void BossRunnerModFSM::Setup(IDataProvider& data) {
    data_ = DataProvider::GetData<BossRunnerModData>(data, *this);
    Initialized = true;
}

void BossRunnerModFSM::OnCreated() {
    animator_ = GetComponent<Animator>();
    agent_ = GetComponent<NavigationAgent>();
    body_ = GetComponent<Rigidbody>();
    if (agent_) walkingSpeed_ = agent_->Speed();
}

void BossRunnerModFSM::Hit(Vec3 hitImpulse) {
    if (!bossPoints.empty() && bossPointN_ + 1 >= std::ssize(bossPoints)) return;
    Vec3 away = Normalized(hitImpulse);
    if (pushAwayFromPlayer && Character::instance) {
        away = Normalized(SetY(Object().Position() - HeroPlace(), 0));
        Character::instance->PushVelocity = -away * data_.pushForceToPlayer;
    }
    pushVelocity_ = away * data_.pushForceToBoss;
    if (data_.alignToPlayer && ToXZ(away) != Vec2(0)) Object().SetRotation(Yaw(YawAlong(-ToXZ(away))));
    if (const CharacterSkinHost* skin = GetComponent<CharacterSkinHost>()) skin->Aimer().SetEnabled(false);
    SetRunning(false);
    if (animator_) animator_->SetTrigger(ANIMATOR_DODGING);
    finished_ = false;
    stunTimer_ = data_.hitStunTime;
    if (!bossPoints.empty()) ++bossPointN_;
}

void BossRunnerModFSM::Act(float delta) {
    if (finished_) return;
    if (stunTimer_ > delta) {
        stunTimer_ -= delta;
        pushVelocity_ = MoveTowards(pushVelocity_, kZero, kBraking * delta);
        if (body_) body_->SetVelocity(pushVelocity_);
    } else if (stunTimer_ >= 0) {
        StartRun();
    } else {
        SetRunning(true);  // a stun may have stopped the boss on the way
        ShoveHeroAside();
        if (agent_->RemainingDistance() < kThere) Arrive();
    }
}

// Hides the cone late in each tick, as it is shown again when a stun ends, or when the boss leaves smoke.
void BossRunnerModFSM::OnLateFrame() {
    if (!finished_ && coneRenderer) coneRenderer->SetEnabled(false);
}

void BossRunnerModFSM::StartRun() {
    if (body_) body_->SetVelocity(kZero);
    finished_ = bossPoints.empty();
    if (finished_) return;
    stunTimer_ = -1;
    if (animator_) animator_->SetBool(ANIMATOR_WALKING, true);
    SetRunning(true);
    agent_->SetSpeed(data_.agentSpeed);
    agent_->SetDestination(bossPoints[static_cast<size_t>(bossPointN_)].position);
}

// Without this the boss would push the hero before him, to the other end of the room.
void BossRunnerModFSM::ShoveHeroAside() const {
    constexpr float kReach = 0.8f;  // metres
    constexpr float kShove = 8;     // metres a second
    if (!Character::instance) return;
    const Vec3 hero = HeroPlace(), toHero = SetY(hero - Object().Position(), 0);
    const Vec3 way = Normalized(agent_->Velocity());
    if (glm::length(toHero) > kReach || glm::dot(toHero, way) <= 0) return;
    const Vec3 right = glm::cross(kUp, way), side = glm::dot(toHero, right) < 0 ? -right : right;
    const auto hasRoom = [&](Vec3 there) {
        return Navigation::Current().IsStraightWay(hero, hero + there * kReach);
    };
    Character::instance->PushVelocity = (hasRoom(side) || !hasRoom(-side) ? side : -side) * kShove;
}

void BossRunnerModFSM::Arrive() {
    SetRunning(false);
    const Pose& place = bossPoints[static_cast<size_t>(bossPointN_)];
    Object().SetPose({SetY(place.position, Object().Position().y), Yaw(ToEuler(place.rotation).y)});
    if (body_) body_->SetVelocity(kZero);
    if (animator_) animator_->SetBool(ANIMATOR_WALKING, false);
    agent_->SetSpeed(walkingSpeed_);
    finished_ = true;
}

void BossRunnerModFSM::Disable() { SetRunning(false); }

// The boss is kinematic on his run. Otherwise, broad as he is, he would get stuck between things that others
// walk through.
void BossRunnerModFSM::SetRunning(bool running) {
    if (agent_) agent_->SetEnabled(running);
    // A dead boss's body stays as it is, or it would slide on forever.
    if (std::exchange(running_, running) != running && body_ && !OwnerDied()) body_->SetKinematic(running);
}

}  // namespace game
