#include "game/base/debug_shapes.h"

#include "engine/render/effects/debug_lines.h"
#include "game/base/debug_draw.h"

namespace game {
namespace {
constexpr float kBetweenNumbers = 0.01f;  // seconds on a curve that is not against real time
}

void DebugShapes::Add(Shape shape) {
    if (instance && DebugLines::On()) instance->shapes_.push_back(std::move(shape));
}
void DebugShapes::DrawLine(DebugAnchor from, DebugAnchor to, Color color, float existTime) {
    Add({Type::Line, std::move(from), std::move(to), color, existTime});
}
void DebugShapes::DrawArrow(DebugAnchor from, DebugAnchor to, Color color, float existTime) {
    Add({Type::Arrow, std::move(from), std::move(to), color, existTime});
}
void DebugShapes::DrawDirection(Vec3 direction, DebugAnchor from, Color color, float existTime) {
    const Vec3 tip = from.point + Normalized(direction);
    Add({Type::Direction, from, from.object ? DebugAnchor(*from.object, tip) : DebugAnchor(tip), color,
         existTime});
}
void DebugShapes::DrawPoint(DebugAnchor at, Color color, float existTime) {
    Add({Type::Point, at, at, color, existTime});
}

void DebugShapes::OnLateFrame() {
    std::erase_if(shapes_, [](const Shape& shape) {
        return shape.timeLeft < 0 || shape.from.Gone() || shape.to.Gone();
    });
    for (Shape& shape : shapes_) {
        shape.timeLeft -= Time::Delta();
        const Vec3 from = shape.from.Place(), to = shape.to.Place();
        if (shape.type == Type::Point) DDraw::DrawPoint(from, shape.color);
        if (shape.type == Type::Line) DDraw::DrawLine(from, to, shape.color);
        if (shape.type == Type::Direction) DDraw::DrawDirection(to - from, from, shape.color);
        if (shape.type == Type::Arrow) DDraw::DrawArrow(from, to, shape.color);
    }
}

void DebugShapes::ShowRay(Vec3 origin, Vec3 end, std::span<const RayHit> hits, const RayLook& look) {
    if (!DebugLines::On()) return;
    if (hits.empty()) return DDraw::DrawLine(origin, end, look.miss, look.existTime);
    DDraw::DrawLine(origin, hits.front().point, look.hit, look.existTime);
    DDraw::DrawLine(hits.front().point, end, look.behind, look.existTime);
    if (!look.addHitPoint) return;
    for (const RayHit& hit : hits) DDraw::DrawPoint(hit.point, look.point, look.existTime);
}

std::vector<RayHit> DebugShapes::RaycastAll(Vec3 origin, Vec3 direction, float maxDistance, LayerMask mask,
                                            const RayLook& look) {
    std::vector<RayHit> hits = Physics::Current().RaycastAll(origin, direction, maxDistance, mask);
    ShowRay(origin, origin + Normalized(direction) * maxDistance, hits, look);
    return hits;
}

bool DebugShapes::RaycastTo(Vec3 origin, Vec3 end, RayHit& hit, LayerMask mask, const RayLook& look) {
    const bool found =
        Physics::Current().Raycast(origin, end - origin, hit, glm::distance(origin, end), mask);
    ShowRay(origin, end, {&hit, found ? 1u : 0u}, look);
    return found;
}

void DebugShapes::ControlNumber(const Component& component, float number, int index, bool timeSinceStartup) {
    std::vector<CurveKey>& keys = instance->numbers_[{&component, index}];
    const float next = (keys.empty() ? 0 : keys.back().time) + kBetweenNumbers;
    keys.push_back({timeSinceStartup ? static_cast<float>(Time::UnscaledNow()) : next, number});
}
Curve DebugShapes::NumberCurve(const Component& component, int index) {
    return Curve::Smooth(instance->numbers_[{&component, index}]);
}

}  // namespace game
