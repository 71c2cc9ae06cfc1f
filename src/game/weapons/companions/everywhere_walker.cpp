#include "game/weapons/companions/everywhere_walker.h"

#include "engine/core/time.h"
#include "engine/navigation/navigation.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"

namespace game {
namespace {
constexpr float kOnMesh = 0.2f;    // metres; a place so near the mesh counts as on it
constexpr float kArrived = 0.1f;   // metres
constexpr float kLastStep = 1.2f;  // times the distance walked in one tick; a nearer goal is reached at once
}  // namespace

void EverywhereWalker::OnCreated() {
    agent_ = GetComponent<NavigationAgent>();
    body_ = GetComponent<Rigidbody>();
}

void EverywhereWalker::SetSpeed(float speed) { agent_->SetSpeed(speed); }

void EverywhereWalker::Move(Vec3 position) {
    goal_ = SetY(position, Object().Position().y);
    const Way way = HasPathTo(position) ? Way::Mesh : Way::Straight;
    if (way != way_) Stop();
    way_ = way;
    if (way == Way::Straight || glm::distance(goal_, Object().Position()) <= kArrived) return;
    agent_->SetEnabled(true);
    agent_->SetDestination(goal_);
}

void EverywhereWalker::Stop() {
    agent_->SetEnabled(false);
    way_ = Way::None;
}

bool EverywhereWalker::HasPathTo(Vec3 position) const {
    Navigation& mesh = Navigation::Current();
    const Vec3 place = Object().Position();
    return mesh.SamplePosition(place, kOnMesh, agent_->AreaMask()) &&
           mesh.CalculatePath(place, position, agent_->AreaMask()).status != PathStatus::None;
}

void EverywhereWalker::OnFrame() {
    if (way_ == Way::Straight) StepStraight(Time::Delta());
    if (way_ == Way::Mesh && agent_->Enabled() && agent_->RemainingDistance() < kArrived &&
        glm::distance(agent_->Destination(), Object().Position()) < kArrived)
        agent_->SetEnabled(false);
}

void EverywhereWalker::StepStraight(float delta) {
    const Vec3 place = Object().Position(), way = SetY(goal_ - place, 0);
    const float step = agent_->Speed() * delta;
    if (glm::length(way) < step * kLastStep) return Object().SetPosition(SetY(goal_, place.y));
    Object().SetRotation(LookRotation(way));
    Object().SetPosition(place + Normalized(way) * step);
}

}  // namespace game
