#include "engine/canvas/icons.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/texture.h"
#include "game/core/effects/always_control_rotation.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/modules/wandering.h"
#include "templates/enemies/parts/walker.h"

namespace game {
namespace {
constexpr Color kCalm = Color::Hex(0xffe680), kAggro = Color::Hex(0xff4a3d);
constexpr float kConeHeight = 0.05f;  // metres over the floor
constexpr float kMarkHeight = 1.75f;

// Strong where he is sure to see, weak further out, with a clear rim where his sight ends.
std::shared_ptr<Material> ConePaint(Color color) {
    constexpr int kLength = 128;
    Picture picture(kLength, 1);
    for (int x = 0; x < kLength; ++x) {
        const float along = (static_cast<float>(x) + 0.5f) / kLength;
        const float alpha = along > 0.965f ? 0.8f : Lerp(0.5f, 0.22f, along);
        uint8_t* pixel = picture.At(x, 0);
        std::fill(pixel, pixel + 3, uint8_t{255});
        pixel[3] = static_cast<uint8_t>(alpha * 255);
    }
    auto material = std::make_shared<Material>("unlit_transparent", color);
    material->SetTexture("_MainTex", std::make_shared<Texture>(std::move(picture)));
    return material;
}

}  // namespace

FieldOfView& AddEyes(SceneObject& enemy) {
    enemy.AddComponent<ConeTargeting>();
    SceneObject& object = enemy.AddChild("Sight");
    object.SetLocalPosition({0, kConeHeight, 0});
    MeshRenderer& renderer = object.AddComponent<MeshRenderer>([](MeshRenderer& shown) {
        shown.castsShadows = false;
        shown.receivesShadows = false;
    });
    return object.AddComponent<FieldOfView>([&](FieldOfView& cone) { cone.renderer = &renderer; });
}

void ShowIn(ConeAttackModFSM& attack, FieldOfView& cone) {
    static const auto calm = ConePaint(kCalm), aggro = ConePaint(kAggro);
    attack.cone = &cone;
    attack.calm = calm;
    attack.aggro = aggro;
}

void AddEars(SceneObject& enemy, float hearingRange) {
    SceneObject& sign = enemy.AddChild("Mark");
    sign.SetLocalPosition({0, kMarkHeight, 0});
    sign.SetLocalScale(0.6f);
    SpriteRenderer& renderer =
        sign.AddComponent<SpriteRenderer>([](SpriteRenderer& shown) { shown.order = 20; });
    sign.AddComponent<AlwaysControlRotation>();
    EnemyMark& mark = enemy.AddComponent<EnemyMark>([&](EnemyMark& made) {
        made.alertRenderer = &renderer;
        made.questionSprite = Icons::Get("question");
        made.exclamationSprite = Icons::Get("exclamation");
        made.questionColor = Color::Hex(0xffc93c);
        made.exclamationColor = Color::Hex(0xff3b2f);
    });
    enemy.AddComponent<WanderingModFSM>([&](WanderingModFSM& wandering) {
        wandering.mark = &mark;
        wandering.hearingRangeBase = hearingRange;
    });
}

}  // namespace game
