#include "game/enemies/brain/field_of_view.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/character/character.h"
#include "game/core/play/hero_place.h"

namespace game {
namespace {
constexpr float kFarSquared = 625;       // square metres; cones over 25 m from the hero are drawn less often
constexpr float kSmallestMove = 0.001f;  // metres
constexpr float kSmallestTurn = 0.01f;   // degrees
}  // namespace

void FieldOfView::Init(float distance, float angle) {
    viewRadius_ = distance;
    viewAngle_ = angle;
    frameShift_ = Random::Range(0, 10000);
    stepCount_ = std::max(1, static_cast<int>(std::nearbyint(angle * meshResolution)));
    stepAngleSize_ = angle / static_cast<float>(stepCount_);

    // Each step has a ray and at most two edge points. The mesh keeps its size; its unused points lie in the
    // tip.
    const size_t most = 3 * static_cast<size_t>(stepCount_) + 1;
    viewMesh_ = std::make_shared<Mesh>();
    viewMesh_->positions.resize(most + 1);
    viewMesh_->normals.assign(most + 1, kUp);
    viewMesh_->uvs.resize(most + 1);
    viewMesh_->submeshes.front().resize((most - 1) * 3);
    if (renderer) renderer->SetMesh(viewMesh_);
    oldDirection_ = kZero;
    DrawFieldOfView();
}

Vec3 FieldOfView::DirFromAngle(float angle, bool global) const {
    if (!global) angle += ToEuler(Object().Rotation()).y;
    return {std::sin(Radians(angle)), 0, std::cos(Radians(angle))};
}

void FieldOfView::OnLateFrame() {
    if (viewMesh_ && IsTimeToDraw()) DrawFieldOfView();
}

// Changing cones near the hero are redrawn in every tick, all others less often.
bool FieldOfView::IsTimeToDraw() {
    const Vec3 position = Object().Position();
    const Vec3 direction = Object().Parent() ? Object().Parent()->Forward() : Object().Forward();
    const bool changed = glm::length(position - oldPosition_) > kSmallestMove ||
                         Angle(direction, oldDirection_) > kSmallestTurn || viewRadius_ != oldRadius_;
    oldPosition_ = position;
    oldDirection_ = direction;
    oldRadius_ = viewRadius_;

    float farness = 0;
    if (!ignorePlayerDistance && Character::instance) {
        const Vec3 way = HeroPlace() - position;
        farness = glm::dot(way, way) / kFarSquared;
    }
    const int every = !changed || farness > 4 ? 11 : farness > 3 ? 5 : farness > 1 ? 3 : 1;
    return (Time::Tick() + frameShift_) % every == 0;
}

void FieldOfView::DrawFieldOfView() {
    const float first = ToEuler(Object().Rotation()).y - viewAngle_ / 2;
    pointCount_ = 0;
    rays_.LookAround(Object().Position(), viewRadius_, obstacleMask);
    toLocal_ = glm::inverse(Object().LocalToWorld());
    ViewCast before{};
    for (int i = 0; i <= stepCount_; ++i) {
        const ViewCast cast = Cast(first + stepAngleSize_ * static_cast<float>(i));
        const bool otherWall =
            before.hit && cast.hit && std::abs(before.distance - cast.distance) > edgeDstThreshold;
        if (i > 0 && (before.hit != cast.hit || otherWall)) AddEdge(before, cast);
        AddPoint(cast);
        before = cast;
    }
    std::vector<uint32_t>& triangles = viewMesh_->submeshes.front();
    std::ranges::fill(triangles, 0);
    for (uint32_t i = 0; i + 1 < pointCount_; ++i) {
        triangles[i * 3 + 1] = i + 1;
        triangles[i * 3 + 2] = i + 2;
    }
    std::fill(viewMesh_->positions.begin() + static_cast<std::ptrdiff_t>(pointCount_) + 1,
              viewMesh_->positions.end(), kZero);
    viewMesh_->Changed();
}

void FieldOfView::AddPoint(const ViewCast& cast) {
    ++pointCount_;
    viewMesh_->positions[pointCount_] = Vec3(toLocal_ * Vec4(cast.point, 1));
    viewMesh_->uvs[pointCount_] = Vec2(cast.distance / viewRadius_);
}

FieldOfView::ViewCast FieldOfView::Cast(float angle) const {
    const std::optional<float> wall = rays_.Cast(angle);
    const float distance = wall.value_or(viewRadius_);
    return {wall.has_value(), Object().Position() + DirFromAngle(angle, true) * distance, distance, angle};
}

// Finds the edge between two rays that hit different walls, or of which one hits none: adds the last point on
// the earlier ray's wall, and the point beside it.
void FieldOfView::AddEdge(const ViewCast& earlier, const ViewCast& later) {
    float low = earlier.angle, high = later.angle;
    std::optional<ViewCast> last, next;
    for (int i = 0; i < edgeResolveIterations; ++i) {
        const ViewCast middle = Cast((low + high) / 2);
        if (middle.hit == earlier.hit && std::abs(middle.distance - earlier.distance) <= edgeDstThreshold) {
            low = middle.angle;
            last = middle;
        } else {
            high = middle.angle;
            next = middle;
        }
    }
    if (last) AddPoint(*last);
    if (next) AddPoint(*next);
}

}  // namespace game
