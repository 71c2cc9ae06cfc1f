#include "templates/core/figures/gait.h"

#include "engine/animation/animator.h"
#include "engine/animation/skeleton.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

namespace game {

void Gait::OnStarted() {
    animator_ = GetComponent<Animator>();
    last_ = Object().Position();
}

void Gait::OnFrame() {
    const Vec3 way = Object().Position() - std::exchange(last_, Object().Position());
    const Skeleton* bones = animator_ ? animator_->BoundSkeleton() : nullptr;
    if (!bones || Time::Delta() <= 0) return;
    const float hips = bones->Measures().HipHeight() * Object().WorldScale().y;
    animator_->SetFloat("Ground", glm::length(Vec2(way.x, way.z)) / Time::Delta() / std::max(hips, 0.01f));
}

}  // namespace game
