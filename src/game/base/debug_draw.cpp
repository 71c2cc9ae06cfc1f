#include "game/base/debug_draw.h"

#include "engine/render/effects/debug_lines.h"

namespace game {
namespace {
constexpr float kPointSize = 0.2f;  // metres, as all lengths below
constexpr float kDirectionLength = 2;
constexpr float kArrowHeadLength = 1;
constexpr float kArrowNotch = 0.8f;
constexpr float kArrowHeadWidth = 0.3f;
constexpr float kPointerLength = 100;
constexpr float kBetweenNumbers = 0.01f;  // seconds between two recorded numbers without `timeSinceStartup`

// --- shapes in the world

void Arrow(Vec3 from, Vec3 to, Color color, float existTime) {
    DebugLines::Draw(from, to, color, existTime);
    const Quat along = LookRotation(to - from);
    const Vec3 neck = to - Normalized(to - from) * kArrowHeadLength;
    const Vec3 notch = to - Normalized(to - from) * kArrowNotch;
    for (const Vec3 side : {kUp, kRight, -kUp, -kRight}) {
        const Vec3 barb = neck + along * side * kArrowHeadWidth;
        DebugLines::Draw(to, barb, color, existTime);
        DebugLines::Draw(notch, barb, color, existTime);
    }
}

void Direction(Vec3 from, Vec3 to, Color color, float existTime) {
    Arrow(from, from + Normalized(to - from) * kDirectionLength, color, existTime);
}

void Point(Vec3 at, Vec3, Color color, float existTime) {
    const Vec3 tips[] = {-kRight, kRight, -kUp, kUp, -kForward, kForward};
    for (size_t i = 0; i < std::size(tips); ++i)
        for (size_t j = i + 1; j < std::size(tips); ++j)
            DebugLines::Draw(at + tips[i] * kPointSize, at + tips[j] * kPointSize, color, existTime);
}

void ShowRay(Vec3 origin, Vec3 end, std::span<const RayHit> hits, const DDraw::RayLook& look) {
    if (!DebugLines::On()) return;
    if (hits.empty()) return DebugLines::Draw(origin, end, look.miss, look.existTime);
    DebugLines::Draw(origin, hits.front().point, look.hit, look.existTime);
    DebugLines::Draw(hits.front().point, end, look.behind, look.existTime);
    if (!look.addHitPoint) return;
    for (const RayHit& hit : hits) DDraw::DrawPoint(hit.point, look.point, look.existTime);
}
}  // namespace

// --- rays

bool DDraw::Raycast(Vec3 origin, Vec3 direction, RayHit& hit, float maxDistance, LayerMask mask,
                    float existTime) {
    const bool found = Physics::Current().Raycast(origin, direction, hit, maxDistance, mask);
    ShowRay(origin, origin + Normalized(direction) * maxDistance, {&hit, found ? 1u : 0u},
            {.existTime = existTime});
    return found;
}

bool DDraw::Raycast(Vec3 origin, Vec3 direction, float maxDistance, LayerMask mask) {
    RayHit hit;
    return Raycast(origin, direction, hit, maxDistance, mask);
}

bool DDraw::RaycastTo(Vec3 origin, Vec3 end, RayHit& hit, LayerMask mask, const RayLook& look) {
    const bool found =
        Physics::Current().Raycast(origin, end - origin, hit, glm::distance(origin, end), mask);
    ShowRay(origin, end, {&hit, found ? 1u : 0u}, look);
    return found;
}

std::vector<RayHit> DDraw::RaycastAll(Vec3 origin, Vec3 direction, float maxDistance, LayerMask mask,
                                      const RayLook& look) {
    std::vector<RayHit> hits = Physics::Current().RaycastAll(origin, direction, maxDistance, mask);
    ShowRay(origin, origin + Normalized(direction) * maxDistance, hits, look);
    return hits;
}

// --- marks

void DDraw::DrawLine(DebugAnchor from, DebugAnchor to, Color color, float existTime) {
    Show({&DebugLines::Draw, std::move(from), std::move(to), color, existTime});
}
void DDraw::DrawArrow(DebugAnchor from, DebugAnchor to, Color color, float existTime) {
    Show({&Arrow, std::move(from), std::move(to), color, existTime});
}
void DDraw::DrawPoint(DebugAnchor at, Color color, float existTime) {
    Show({&Point, at, at, color, existTime});
}
void DDraw::DrawPointY(Vec3 at, Color color, float existTime) {
    DrawLine(at, at + kUp * kPointerLength, color, existTime);
}
void DDraw::DrawPointZ(Vec3 at, Color color, float existTime) {
    DrawLine(at, at + kForward * kPointerLength, color, existTime);
}
void DDraw::DrawDirection(Vec3 direction, DebugAnchor from, Color color, float existTime) {
    const Vec3 tip = from.point + Normalized(direction);
    Show({&Direction, from, from.object ? DebugAnchor(*from.object, tip) : DebugAnchor(tip), color,
          existTime});
}

void DDraw::Show(Shape shape) {
    if (!DebugLines::On()) return;
    if (!shape.from.moves && !shape.to.moves) {
        shape.draw(shape.from.point, shape.to.point, shape.color, shape.timeLeft);
    } else if (instance) {
        instance->shapes_.push_back(std::move(shape));
    }
}

void DDraw::OnLateFrame() {
    std::erase_if(shapes_, [](const Shape& shape) {
        return shape.timeLeft < 0 || shape.from.Gone() || shape.to.Gone();
    });
    for (Shape& shape : shapes_) {
        shape.timeLeft -= Time::Delta();
        shape.draw(shape.from.Place(), shape.to.Place(), shape.color, 0);
    }
}

// --- numbers

void DDraw::ControlNumber(const Component& component, float number, int index, bool timeSinceStartup) {
    std::vector<CurveKey>& keys = instance->numbers_[{&component, index}];
    const float next = (keys.empty() ? 0 : keys.back().time) + kBetweenNumbers;
    keys.push_back({timeSinceStartup ? static_cast<float>(Time::UnscaledNow()) : next, number});
}
Curve DDraw::NumberCurve(const Component& component, int index) {
    return Curve::Smooth(instance->numbers_[{&component, index}]);
}

}  // namespace game
