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
const std::shared_ptr<Material>& IcePaint() {
    static const auto material = [] {
        auto ice = std::make_shared<Material>("surface", Color::Hex(0x8fe6ff));
        ice->SetInt("_ModColorEnabled", 1);
        ice->SetFloat("_Saturation", 0.1f);
        ice->SetFloat("_ModR", 0.08f);
        ice->SetFloat("_ModG", 0.24f);
        ice->SetFloat("_ModB", 0.4f);
        ice->SetFloat("_Gloss", 0.9f);
        ice->SetFloat("_FlatRimSize", 0.45f);
        ice->SetColor("_FlatRimColor", kWhite.WithAlpha(0.75f));
        return ice;
    }();
    return material;
}

MeshRenderer& AddModel(SceneObject& object, const std::shared_ptr<Mesh>& mesh,
                       const std::shared_ptr<Material>& material) {
    return object.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) { renderer.Set(mesh, material); });
}

}  // namespace game
