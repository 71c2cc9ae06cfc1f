#include "templates/core/models.h"

#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"

namespace game {

const std::shared_ptr<Material>& SurfacePaint() {
    static const auto material = std::make_shared<Material>("surface");
    return material;
}
const std::shared_ptr<Material>& GlowingPaint() {
    static const auto material = std::make_shared<Material>("unlit");
    return material;
}

MeshRenderer& AddModel(SceneObject& object, const std::shared_ptr<Mesh>& mesh,
                       const std::shared_ptr<Material>& material) {
    return object.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) { renderer.Set(mesh, material); });
}

}  // namespace game
