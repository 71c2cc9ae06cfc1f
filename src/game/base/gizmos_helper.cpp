#include "game/base/gizmos_helper.h"

#include "engine/render/effects/debug_lines.h"

namespace game {
namespace {

void DrawCube(Vec3 middle, Vec3 half, Color color) {
    for (int axis = 0; axis < 3; ++axis)
        for (const float a : {-1.0f, 1.0f})
            for (const float b : {-1.0f, 1.0f}) {
                Vec3 from = half, to = half;
                from[axis] = -half[axis];
                from[(axis + 1) % 3] = to[(axis + 1) % 3] = a * half[(axis + 1) % 3];
                from[(axis + 2) % 3] = to[(axis + 2) % 3] = b * half[(axis + 2) % 3];
                DebugLines::Draw(middle + from, middle + to, color);
            }
}

// A circle round each axis.
void DrawSphere(Vec3 middle, float radius, Color color) {
    constexpr int kCorners = 16;
    const auto corner = [&](int axis, int i) {
        const float angle = glm::radians(360.0f * static_cast<float>(i) / kCorners);
        Vec3 place{0};
        place[(axis + 1) % 3] = radius * std::cos(angle);
        place[(axis + 2) % 3] = radius * std::sin(angle);
        return middle + place;
    };
    for (int axis = 0; axis < 3; ++axis)
        for (int i = 0; i < kCorners; ++i) DebugLines::Draw(corner(axis, i), corner(axis, i + 1), color);
}

}  // namespace

void GizmosHelper::Add(Shapes GizmosHelper::* shapes, const std::string& name, const Shape& shape) {
    if (instance && DebugLines::On()) (instance.Get()->*shapes)[name] = shape;
}
void GizmosHelper::Remove(Shapes GizmosHelper::* shapes, const std::string& name) {
    if (instance) (instance.Get()->*shapes).erase(name);
}
void GizmosHelper::Clear(Shapes GizmosHelper::* shapes) {
    if (instance) (instance.Get()->*shapes).clear();
}

void GizmosHelper::AddWireSphere(const std::string& name, Vec3 pos, float radius, Color color) {
    Add(&GizmosHelper::wireSpheres_, name, {pos, Vec3(radius), color});
}
void GizmosHelper::AddWireCube(const std::string& name, Vec3 pos, float radius, Color color) {
    Add(&GizmosHelper::wireCubes_, name, {pos, Vec3(radius), color});
}
void GizmosHelper::AddRay(const std::string& name, Vec3 startPos, Vec3 direction, Color color) {
    Add(&GizmosHelper::rays_, name, {startPos, direction, color});
}
void GizmosHelper::RemoveWireSphere(const std::string& name) { Remove(&GizmosHelper::wireSpheres_, name); }
void GizmosHelper::RemoveWireCube(const std::string& name) { Remove(&GizmosHelper::wireCubes_, name); }
void GizmosHelper::RemoveRay(const std::string& name) { Remove(&GizmosHelper::rays_, name); }
void GizmosHelper::ClearWireSpheres() { Clear(&GizmosHelper::wireSpheres_); }
void GizmosHelper::ClearWireCubes() { Clear(&GizmosHelper::wireCubes_); }
void GizmosHelper::ClearRays() { Clear(&GizmosHelper::rays_); }
void GizmosHelper::ClearAll() {
    ClearWireSpheres();
    ClearWireCubes();
    ClearRays();
}

void GizmosHelper::OnLateFrame() {
    if (!DebugLines::On()) return;
    for (const auto& [name, sphere] : wireSpheres_) DrawSphere(sphere.place, sphere.size.x, sphere.color);
    for (const auto& [name, cube] : wireCubes_) DrawCube(cube.place, cube.size, cube.color);
    for (const auto& [name, ray] : rays_) DebugLines::Draw(ray.place, ray.place + ray.size, ray.color);
}

}  // namespace game
