#include "templates/core/figures/part_shapes.h"

#include "engine/render/mesh_shapes.h"

namespace game::parts {

Mesh Block(Vec3 size, float radius, Color color, Vec2 topScale, Vec2 bottomScale) {
    Mesh mesh = shapes::RoundedBox(size, radius, 2);
    for (Vec3& p : mesh.positions) {
        const float up = Clamp01(p.y / size.y + 0.5f);
        p.x *= bottomScale.x + (topScale.x - bottomScale.x) * up;
        p.z *= bottomScale.y + (topScale.y - bottomScale.y) * up;
    }
    mesh.Changed();
    return mesh.Paint(color);
}

Mesh Limb(float length, float topRadius, float bottomRadius, Color color, int sides) {
    constexpr int kSteps = 3;  // facets of each round end
    std::vector<Vec2> outline;
    for (int i = 0; i <= kSteps; ++i) {
        const float angle = kPi / 2 * static_cast<float>(i) / kSteps;
        outline.push_back({std::sin(angle) * bottomRadius, -length - std::cos(angle) * bottomRadius});
    }
    for (int i = 0; i <= kSteps; ++i) {
        const float angle = kPi / 2 * static_cast<float>(i) / kSteps;
        outline.push_back({std::cos(angle) * topRadius, std::sin(angle) * topRadius});
    }
    outline.front().x = outline.back().x = 0;
    return shapes::Lathe(outline, sides).Paint(color);
}

Mesh Ball(float size, Color color) { return shapes::Sphere(size / 2, 12, 8).Paint(color); }

Color Darker(Color color, float part) { return Lerp(color, kBlack, part).WithAlpha(color.a); }
Color Lighter(Color color, float part) { return Lerp(color, kWhite, part).WithAlpha(color.a); }

}  // namespace game::parts
