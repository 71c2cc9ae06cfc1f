#include "game/weapons/visuals/fading_shape.h"

#include "engine/render/mesh_renderer.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"

namespace game {

void FadingShape::OnCreated() {
    const std::shared_ptr<Material> material = GetComponent<MeshRenderer>()->OwnMaterial();
    material->SetColor(look.color);  // for this tick, as the tween below begins with the next
    tween::Scale(Object(), Object().LocalScale() * look.growth, look.seconds);
    tween::Value(&Object(), look.color.a, 0, look.seconds,
                 [=, color = look.color](float alpha) { material->SetColor(color.WithAlpha(alpha)); });
    Destroy(Object(), look.seconds);
}

void AddFadingShape(SceneObject& object, const std::shared_ptr<Mesh>& mesh, const FadingShape::Look& look) {
    static const auto light = std::make_shared<Material>("unlit_transparent");
    object.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.Set(mesh, light);
        renderer.castsShadows = renderer.receivesShadows = false;
    });
    object.AddComponent<FadingShape>([&](FadingShape& shape) { shape.look = look; });
}

}  // namespace game
