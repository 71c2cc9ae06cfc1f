#include "templates/level_content/props/prop_model.h"

#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "templates/core/models.h"

namespace game {

const std::vector<std::shared_ptr<Material>>& PropModel::Paint() {
    static const std::vector<std::shared_ptr<Material>> paint = {SurfacePaint(), GlowingPaint()};
    return paint;
}

PropModel& PropModel::Add(Mesh part, Color color, float height, Vec3 at, Vec3 turn) {
    part.Paint(color);
    if (part_ == 1) part.submeshes.insert(part.submeshes.begin(), std::vector<uint32_t>{});
    mesh_.Add(part.Move(Vec3{0, height / 2, 0}), at, turn);
    return *this;
}

PropModel& PropModel::Box(Color color, Vec3 size, Vec3 at, Vec3 turn) {
    const float smallest = std::min({size.x, size.y, size.z});
    // The camera is too far away to show soft edges on small parts.
    return Add(
        smallest < 0.2f ? shapes::Box(size) : shapes::BeveledBox(size, std::min(smallest * 0.2f, 0.04f)),
        color, size.y, at, turn);
}

PropModel& PropModel::Tube(Color color, float radius, float height, Vec3 at, Vec3 turn) {
    return Cone(color, radius, radius, height, at, turn);
}

PropModel& PropModel::Cone(Color color, float bottomRadius, float topRadius, float height, Vec3 at,
                           Vec3 turn) {
    const float widest = std::max(bottomRadius, topRadius);
    return Add(
        shapes::Cone(bottomRadius, topRadius, height, widest < 0.1f ? 6 : 12, widest < 0.15f ? 0 : 0.025f),
        color, height, at, turn);
}

PropModel& PropModel::Ball(Color color, Vec3 size, Vec3 at) {
    return Add(shapes::Sphere(0.5f, 10, 6).Move(glm::scale(Mat4(1), size)), color, size.y, at, kZero);
}

SceneObject& AddPart(SceneObject& parent, const char* name, const PropModel& model, Vec3 position,
                     float yaw) {
    SceneObject& part = parent.AddChild(name);
    part.SetLocalPosition(position);
    part.SetLocalRotation(Yaw(yaw));
    part.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.SetMesh(model.Share());
        renderer.SetSharedMaterials(PropModel::Paint());
    });
    return part;
}

MeshRenderer& AddLight(SceneObject& parent, const char* name, const Mesh& mesh,
                       const std::shared_ptr<Material>& paint, Vec3 position) {
    SceneObject& light = parent.AddChild(name);
    light.SetLocalPosition(position);
    return light.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.Set(mesh.Share(), paint);
        renderer.castsShadows = false;
    });
}

std::shared_ptr<Material> LightPaint(Color color) {
    static std::map<std::array<float, 4>, std::shared_ptr<Material>> paints;
    std::shared_ptr<Material>& paint = paints[{color.r, color.g, color.b, color.a}];
    if (!paint) paint = std::make_shared<Material>(color.a < 1 ? "unlit_transparent" : "unlit", color);
    return paint;
}

}  // namespace game
