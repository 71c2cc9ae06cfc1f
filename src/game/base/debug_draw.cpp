#include "game/base/debug_draw.h"

#include "engine/render/effects/debug_lines.h"

namespace game {
namespace {
constexpr Color kRayHit = Color::Hex(0x00FFFF);
constexpr Color kRayMiss = Color::Hex(0xFF0000);
constexpr Color kRayBehindHit = Color::Hex(0xFF0000, 0.05f);
constexpr float kPointSize = 0.2f;  // metres, as all below
constexpr float kDirectionLength = 2;
constexpr float kArrowHeadLength = 1;
constexpr float kArrowNotch = 0.8f;
constexpr float kArrowHeadWidth = 0.3f;
}  // namespace

bool DDraw::Raycast(Vec3 origin, Vec3 direction, RayHit& hit, float maxDistance, LayerMask mask,
                    float existTime) {
    const bool found = Physics::Current().Raycast(origin, direction, hit, maxDistance, mask);
    if (DebugLines::On()) {
        const Vec3 end = origin + Normalized(direction) * maxDistance;
        if (found) {
            DrawLine(origin, hit.point, kRayHit, existTime);
            DrawLine(hit.point, end, kRayBehindHit, existTime);
        } else {
            DrawLine(origin, end, kRayMiss, existTime);
        }
    }
    return found;
}

bool DDraw::Raycast(Vec3 origin, Vec3 direction, float maxDistance, LayerMask mask) {
    RayHit hit;
    return Raycast(origin, direction, hit, maxDistance, mask);
}

void DDraw::DrawLine(Vec3 from, Vec3 to, Color color, float existTime) {
    DebugLines::Draw(from, to, color, existTime);
}

void DDraw::DrawArrow(Vec3 from, Vec3 to, Color color, float existTime) {
    DrawLine(from, to, color, existTime);
    const Quat along = LookRotation(to - from);
    const Vec3 neck = to - Normalized(to - from) * kArrowHeadLength;
    const Vec3 notch = to - Normalized(to - from) * kArrowNotch;
    for (const Vec3 side : {kUp, kRight, -kUp, -kRight}) {
        const Vec3 barb = neck + along * side * kArrowHeadWidth;
        DrawLine(to, barb, color, existTime);
        DrawLine(notch, barb, color, existTime);
    }
}

void DDraw::DrawPoint(Vec3 at, Color color, float existTime) {
    const Vec3 tips[] = {-kRight, kRight, -kUp, kUp, -kForward, kForward};
    for (size_t i = 0; i < std::size(tips); ++i)
        for (size_t j = i + 1; j < std::size(tips); ++j)
            DrawLine(at + tips[i] * kPointSize, at + tips[j] * kPointSize, color, existTime);
}

void DDraw::DrawDirection(Vec3 direction, Vec3 from, Color color, float existTime) {
    DrawArrow(from, from + Normalized(direction) * kDirectionLength, color, existTime);
}

}  // namespace game
