#include "engine/canvas/rect_transform.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/rect_parts.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/scene/world.h"

namespace engine {

void RectTransform::OnAttached(bool keptWorldPose) {
    Object().rectangle_ = this;
    if (keptWorldPose) anchorPoint_ = FindAnchorPoint();
    Place();
}

void RectTransform::OnDetached() { Object().rectangle_ = nullptr; }

Vec2 RectTransform::FindAnchorPoint() const {
    const SceneObject* parent = Object().Parent();
    const RectTransform* frame = parent ? parent->Rectangle() : nullptr;
    if (!frame) return Vec2(0);
    return (glm::mix(anchorMin_, anchorMax_, pivot_) - frame->pivot_) * frame->size_;
}

void RectTransform::Place() {
    if (!HasObject()) return;
    const SceneObject* parent = Object().Parent();
    const RectTransform* frame = parent ? parent->Rectangle() : nullptr;
    const Vec2 size = (frame ? (anchorMax_ - anchorMin_) * frame->size_ : Vec2(0)) + sizeDelta_;
    const Vec2 anchorPoint = FindAnchorPoint();
    Object().SetLocalPosition(Object().LocalPosition() + Vec3(anchorPoint - anchorPoint_, 0));
    anchorPoint_ = anchorPoint;
    if (size == size_) return;
    size_ = size;
    for (const SceneObject* child : Object().Children())
        if (RectTransform* rect = child->Rectangle()) rect->Place();
}

RectTransform& RectTransform::SetAnchors(Vec2 min, Vec2 max) {
    anchorMin_ = min;
    anchorMax_ = max;
    Place();
    return *this;
}

RectTransform& RectTransform::SetPivot(Vec2 pivot) {
    if (pivot == pivot_) return *this;
    pivot_ = pivot;
    Place();
    if (HasObject())
        for (const SceneObject* child : Object().Children())
            if (RectTransform* rect = child->Rectangle()) rect->Place();
    return *this;
}

RectTransform& RectTransform::SetSizeDelta(Vec2 delta) {
    if (delta == sizeDelta_) return *this;
    sizeDelta_ = delta;
    Place();
    return *this;
}

Vec2 RectTransform::AnchoredPosition() const { return Vec2(Object().LocalPosition()) - anchorPoint_; }

RectTransform& RectTransform::SetAnchoredPosition(Vec2 position) {
    Object().SetLocalPosition(Vec3(anchorPoint_ + position, Object().LocalPosition().z));
    return *this;
}

void RectTransform::GlideTo(Vec2 pixels) {
    const Vec3 before = Object().LocalPosition();
    Object().SetPosition(Vec3(pixels, 0));
    CameBy(Vec2(Object().LocalPosition() - before));
}

void RectTransform::CameBy(Vec2 way) {
    const bool follows = std::exchange(glidedIn_, Time::Tick()) == Time::Tick() - 1;
    const SceneObject* parent = Object().Parent();
    const Vec2 pixels = parent ? Vec2(parent->LocalToWorld() * Vec4(way, 0, 0)) : way;
    glided_ = follows ? pixels : Vec2(0);
}

Vec2 RectTransform::WayToGo() const {
    return glidedIn_ == Time::Tick() ? glided_ * (1 - World::Current().DrawPart()) : Vec2(0);
}

RectTransform& RectTransform::Stretch(float left, float right, float top, float bottom) {
    SetAnchors({0, 0}, {1, 1});
    SetSizeDelta({-left - right, -top - bottom});
    return SetAnchoredPosition({glm::mix(left, -right, pivot_.x), glm::mix(bottom, -top, pivot_.y)});
}

RectTransform& RectTransform::SetSize(Vec2 size) { return SetSizeDelta(sizeDelta_ + size - size_); }

Canvas* RectTransform::OwnCanvas() const {
    Canvas* outermost = nullptr;
    for (const SceneObject* object = &Object(); object; object = object->Parent())
        if (const RectTransform* rect = object->Rectangle(); rect && rect->canvas_) outermost = rect->canvas_;
    return outermost;
}

Vec3 RectTransform::ScreenToWorld(Vec2 screenPoint) const {
    const Canvas* canvas = OwnCanvas();
    const Camera* viewer = canvas ? canvas->SeenBy() : nullptr;
    if (!viewer) return Vec3(screenPoint, 0);
    const CameraRay ray = viewer->ScreenPointToRay(screenPoint);
    const Vec3 normal = Object().Forward();
    const float slope = glm::dot(ray.direction, normal);
    if (std::abs(slope) < kShortestDirection) return Object().Position();  // seen from the edge
    return ray.origin + ray.direction * (glm::dot(Object().Position() - ray.origin, normal) / slope);
}

Vec2 RectTransform::ScreenToLocal(Vec2 screenPoint) const {
    const Vec3 scale = Object().WorldScale();
    if (scale.x < kShortestDirection || scale.y < kShortestDirection) return Vec2(INFINITY);
    Mat4 toWorld = Object().LocalToWorld();
    // A widget is flat: its depth must not make the matrix unusable.
    if (scale.z < kShortestDirection) toWorld[2] = Vec4(glm::cross(Vec3(toWorld[0]), Vec3(toWorld[1])), 0);
    return Vec2(glm::inverse(toWorld) * Vec4(ScreenToWorld(screenPoint), 1));
}

bool RectTransform::Contains(Vec2 screenPoint) const {
    return LocalRect().Contains(ScreenToLocal(screenPoint));
}

Vec2 RectTransform::CenterOnScreen() const {
    const Vec3 center = Object().ToWorld(Vec3(LocalRect().Center(), 0));
    const Canvas* canvas = OwnCanvas();
    const Camera* viewer = canvas ? canvas->SeenBy() : nullptr;
    return Vec2(viewer ? viewer->WorldToScreenPoint(center) : center);
}

RectTransform& AddRect(SceneObject& parent, std::string name) {
    return parent.AddChild(std::move(name)).AddComponent<RectTransform>();
}
RectTransform& AddRect(Component& parent, std::string name) {
    return AddRect(parent.Object(), std::move(name));
}

}  // namespace engine
