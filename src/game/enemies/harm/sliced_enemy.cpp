#include "game/enemies/harm/sliced_enemy.h"

#include <algorithm>

#include "engine/animation/ragdoll.h"
#include "engine/animation/skeleton.h"
#include "engine/core/random.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/random_ext.h"
#include "game/character/skin_host.h"

namespace game {
namespace {
constexpr float kWeakestThrow = 0.001f;
constexpr float kLieStill = 3;  // seconds before the pieces sink into the floor
constexpr float kSink = 1;      // seconds

float Between(Vec2 range) { return Random::Range(range.x, range.y); }
}  // namespace

void SlicedEnemy::TakePose(const EnemySkinHost& from) {
    const SceneObject& body = from.Object();
    Object().SetPose(body.WorldPose());
    Object().SetLocalScale(body.WorldScale());
    skeleton->Take(from.Skeleton().CurrentPose());
}

std::vector<SceneObject*> SlicedEnemy::GetHipsTransforms() const {
    return {&(*skeleton)[Bone::Hips], &(*skeleton)[Bone::Spine2]};
}

Vec3 SlicedEnemy::TopPartVelocity() const {
    return bodyParts.empty() || !bodyParts.front().body ? kZero : bodyParts.front().body->Velocity();
}

void SlicedEnemy::Slice(Vec3 impulse) {
    ApplyForce(impulse);
    PlayParticles(impulse);
}

void SlicedEnemy::ApplyForce(Vec3 impulse) {
    constexpr float kLimbs = 0.02f;  // factor on the impulse, so that the limbs fall in the hit's direction
    skeleton->GetComponent<Ragdoll>()->GoLimp(impulse * kLimbs);
    for (const BodyPart& part : bodyParts) {
        const float strength = Between(part.impulseMultiplyer);
        if (!part.body || std::abs(strength) <= kWeakestThrow) continue;
        const Vec3 torque = RandomVector3(part.rotationForceMin, part.rotationForceMax);
        if (glm::length(torque) > kShortestDirection)
            StartRoutine(Spin(part.body, torque, Between(part.rotationTime)));
        part.body->SetVelocity(impulse * strength + kUp * Between(part.additionalUpVelocity));
    }
}

Routine SlicedEnemy::Spin(Ref<Rigidbody> body, Vec3 torque, float seconds) {
    const double end = Time::Now() + seconds;
    while (body && Time::Now() < end) {
        body->AddTorque(torque);
        co_await NextTick();
    }
}

void SlicedEnemy::PlayParticles(Vec3 impulse) {
    for (const CutParticles& cut : particles) {
        if (!cut.particle) continue;
        if (cut.alignToForce) cut.particle->Object().SetRotation(LookRotation(impulse));
        cut.particle->Play();
    }
}

Routine SlicedEnemy::DestroyAllPartsRoutine() {
    struct PartAction {
        Ref<Renderer> visual;
        Ref<Rigidbody> body;
        float time;
        bool destroys;  // false: the piece begins to sink
    };
    co_await Seconds(kLieStill);
    std::vector<PartAction> actions;
    for (const BodyPart& part : bodyParts) {
        const float begin = Random::Value();
        actions.push_back({part.visual, part.body, begin, false});
        actions.push_back({part.visual, part.body, begin + kSink, true});
    }
    std::ranges::stable_sort(actions, {}, &PartAction::time);
    float now = 0;
    for (const PartAction& action : actions) {
        if (action.time > now) co_await Seconds(action.time - std::exchange(now, action.time));
        if (action.destroys) {
            if (action.visual) Destroy(action.visual->Object());
        } else if (action.body) {
            for (Collider* collider : action.body->Object().GetComponentsInChildren<Collider>())
                collider->SetTrigger(true);
        }
    }
}

}  // namespace game
