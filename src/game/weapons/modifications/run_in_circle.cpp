#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/navigation/navigation.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/weapons/modifications/shrink_mod.h"

namespace game {
namespace {
constexpr float kUnitRadius = 0.4f;    // metres, radius of the room that the runner needs
constexpr float kMinDistance = 0.15f;  // metres at which a point is reached
constexpr AnimatorName kPanicParameter = "InPanic";
}  // namespace

EnemyRunInCircle::EnemyRunInCircle(Component& host, NavigationAgent& agent, Animator* animator,
                                   float circleRadius, float runSpeed)
    : component_(&host),
      navMeshAgent_(&agent),
      animator_(animator),
      positions_(GetRunPositionsOnNavMesh(host.Object().Position(), circleRadius)),
      runSpeed_(runSpeed) {}

EnemyRunInCircle::Ring EnemyRunInCircle::GetRunPositionsOnNavMesh(Vec3 center, float circleRadius) {
    Ring ring;
    for (int i = 0; i < CirclePoints; ++i) {
        const float angle = 2 * kPi * static_cast<float>(i) / CirclePoints;
        const Vec3 way{std::cos(angle), 0, std::sin(angle)};
        RayHit wall;
        const bool blocked = Physics::Current().SphereCast(SetY(center, 1), kUnitRadius, way, wall,
                                                           circleRadius, masks::kWallsAndGlass);
        const Vec3 point = blocked ? SetY(wall.point, 0) : center + way * circleRadius;
        ring[static_cast<size_t>(i)] =
            Navigation::Current().SamplePosition(point, circleRadius).value_or(center);
    }
    return ring;
}

void EnemyRunInCircle::StartRun() { runRoutine_ = component_->StartRoutine(RunOnCircle()); }

void EnemyRunInCircle::StopRun() {
    runRoutine_.Stop();
    if (navMeshAgent_) navMeshAgent_->SetEnabled(false);
}

Routine EnemyRunInCircle::RunOnCircle() {
    if (Random::Value() > 0.5f) std::ranges::reverse(positions_);
    SceneObject& runner = component_->Object();
    Vec3 last = runner.Position();
    for (size_t i = 0;;) {
        const Vec3 next = positions_[i];
        if (animator_) animator_->SetTrigger(kPanicParameter);
        navMeshAgent_->SetEnabled(true);
        navMeshAgent_->SetSpeed(runSpeed_);
        navMeshAgent_->SetDestination(next);
        runner.LookAt(SetY((last + next) * 0.5f, runner.Position().y));
        last = next;
        co_await NextTick();
        if (glm::distance(runner.Position(), positions_[i]) < kMinDistance) i = (i + 1) % positions_.size();
    }
}

}  // namespace game
