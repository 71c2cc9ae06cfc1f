#include "engine/render/drawing/moving_place.h"

#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {
// The rotation of the topmost object above this one, such as the character that wears or holds it.
Quat FacingOfWhole(const SceneObject& object) {
    const SceneObject* whole = &object;
    while (whole->Parent()) whole = whole->Parent();
    return whole->Rotation();
}
}  // namespace

void MovingPlace::Remember(const SceneObject& object) {
    tick_ = Time::Tick();
    if (version_ == object.PoseVersion()) return;
    version_ = object.PoseVersion();
    before_ = object.LocalToWorld();
    facing_ = FacingOfWhole(object);
}

Mat4 MovingPlace::Between(const SceneObject& object, float part) const {
    const Mat4& now = object.LocalToWorld();
    if (part >= 1 || tick_ != Time::Tick() || version_ == object.PoseVersion()) return now;
    constexpr float kJump = 2;  // metres in a tick: nothing runs or flies that fast
    const Vec3 way = Vec3(now[3]) - Vec3(before_[3]);
    if (glm::dot(way, way) > kJump * kJump) return now;
    // Halfway between its two matrices, an object that turns round would be flat as paper.
    constexpr float kTurn = 0.92f;  // cosine of half of 45 degrees
    if (std::abs(glm::dot(facing_, FacingOfWhole(object))) < kTurn) return now;
    Mat4 between;
    for (int i = 0; i < 4; ++i) between[i] = before_[i] + (now[i] - before_[i]) * part;
    return between;
}

}  // namespace engine
