#include "game/spare/parts/room_script.h"

#include "engine/render/effects/debug_lines.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
constexpr Color kWalls = Color::Hex(0x0000FF);
constexpr Color kWay = Color::Hex(0xFFEB04);
constexpr Vec3 kMiddle{0, 2.2f, 0};
}  // namespace

Vec2 RoomScript::GetPoint(int n) {
    static constexpr Vec2 kPoints[] = {
        {-0.5f, -1}, {0, -1},    {0.5f, -1},  // the front wall
        {-1, -0.5f}, {0, -0.5f}, {1, -0.5f},  //
        {-1, 0},     {0, 0},     {1, 0},      //
        {-1, 0.5f},  {0, 0.5f},  {1, 0.5f},   //
        {-0.5f, 1},  {0, 1},     {0.5f, 1},   // the back wall
    };
    return n >= 1 && n <= std::ssize(kPoints) ? kPoints[n - 1] : Vec2(0);
}

void RoomScript::OnLateFrame() {
    if (!DebugLines::On()) return;
    const auto place = [this](Vec3 local) { return Object().ToWorld(Yaw(rotateBy) * local); };
    const auto corner = [&](int i) {
        return place(kMiddle +
                     scale * Vec3(i & 1 ? 0.5f : -0.5f, i & 2 ? 0.5f : -0.5f, i & 4 ? 0.5f : -0.5f));
    };
    for (int i = 0; i < 8; ++i)
        for (const int axis : {1, 2, 4})
            if (!(i & axis)) DebugLines::Draw(corner(i), corner(i | axis), kWalls);
    const auto point = [&](int n) {
        const Vec2 at = GetPoint(n);
        return place(kMiddle + Vec3(at.x * scale.x, 0, at.y * scale.z) / 2.0f);
    };
    DebugLines::Draw(point(enter), point(center), kWay);
    DebugLines::Draw(point(center), point(exit), kWay);
}

}  // namespace game
