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
    for (const Vec3 side : {kUp, kRight, -kUp, -kRight})
        DrawLine(to, neck + along * side * kArrowHeadWidth, color, existTime);
}

void DDraw::DrawPoint(Vec3 at, Color color, float existTime) {
    for (const Vec3 axis : {kRight, kUp, kForward})
        DrawLine(at - axis * kPointSize, at + axis * kPointSize, color, existTime);
}

void DDraw::DrawDirection(Vec3 direction, Vec3 from, Color color, float existTime) {
    DrawArrow(from, from + Normalized(direction) * kDirectionLength, color, existTime);
}

}  // namespace game
