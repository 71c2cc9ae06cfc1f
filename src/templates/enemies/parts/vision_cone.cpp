#include "engine/render/mesh_renderer.h"
#include "engine/render/texture.h"
#include "game/core/play/flat_heights.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/brain/field_of_view.h"
#include "templates/enemies/parts/walker.h"

// The light on the floor that shows where an enemy looks: red when he has found somebody, otherwise yellow.
namespace game {

std::shared_ptr<Material> SightPaint(Color color) {
    constexpr int kLength = 128;
    constexpr float kRim = 0.97f;
    Picture picture(kLength, 1);
    for (int x = 0; x < kLength; ++x) {
        const float along = (static_cast<float>(x) + 0.5f) / kLength;
        const float alpha = along > kRim ? 0.95f : Lerp(0.62f, 0.3f, along);
        uint8_t* pixel = picture.At(x, 0);
        std::fill(pixel, pixel + 3, uint8_t{255});
        pixel[3] = static_cast<uint8_t>(alpha * 255);
    }
    auto material = std::make_shared<Material>("unlit_transparent", color);
    material->SetTexture("_MainTex", std::make_shared<Texture>(std::move(picture)));
    return material;
}

FieldOfView& AddSight(SceneObject& enemy) {
    SceneObject& object = enemy.AddChild("Sight");
    object.SetLocalPosition({0, flat::kLight, 0});
    MeshRenderer& renderer = object.AddComponent<MeshRenderer>([](MeshRenderer& shown) {
        shown.castsShadows = false;
        shown.receivesShadows = false;
    });
    return object.AddComponent<FieldOfView>([&](FieldOfView& cone) {
        cone.renderer = &renderer;
        cone.obstacleMask = masks::kWalls | MaskOf(layers::kSmoke);
    });
}

FieldOfView& AddEyes(SceneObject& enemy) {
    enemy.AddComponent<ConeTargeting>();
    return AddSight(enemy);
}

void ShowIn(ConeAttackModFSM& attack, FieldOfView& cone) {
    static const auto calm = SightPaint(kCalmSight), aggro = SightPaint(kAngrySight);
    attack.cone = &cone;
    attack.calm = calm;
    attack.aggro = aggro;
}

}  // namespace game
