#include "templates/enemies/parts/reward_case.h"

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/effect_looks.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/texture.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/bosses/mini_boss.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/core/models.h"

namespace game {
namespace {
constexpr Color kCaseSteel = Color::Hex(0x3f4a66), kGold = Color::Hex(0xffc93c),
                kGlow = Color::Hex(0xff9a1f);  // stands out on pale floors, too
constexpr Vec3 kSize{0.9f, 0.3f, 0.55f};

SceneObject& AddCaseHalf(SceneObject& parent, const char* name, Vec3 place, float height) {
    SceneObject& half = parent.AddChild(name);
    half.SetLocalPosition(place);
    Mesh mesh =
        parts::Block({kSize.x, height, kSize.z}, 0.05f, kCaseSteel).Move({0, height / 2, kSize.z / 2});
    for (const float side : {-0.28f, 0.28f})
        mesh.Add(parts::Block({0.09f, height + 0.02f, kSize.z + 0.03f}, 0.02f, kGold),
                 {side, height / 2, kSize.z / 2});
    AddModel(half, mesh.Share());
    return half;
}
}  // namespace

void AddRewardCase(SceneObject& boss) {
    SceneObject& object = boss.AddChild("Reward");
    SceneObject& chest = object.AddChild("Case");
    chest.SetLayer(layers::kLooseParts);
    AddCaseHalf(chest, "Bottom", {0, 0, -kSize.z / 2}, kSize.y);
    SceneObject& lid = AddCaseHalf(chest, "Lid", {0, kSize.y, -kSize.z / 2}, 0.14f);
    chest.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetSize(kSize);
        box.SetCenter({0, kSize.y / 2, 0});
    });
    chest.AddComponent<Rigidbody>([](Rigidbody& body) { body.SetKinematic(true); });
    chest.AddComponent<RagdollController>();

    SceneObject& glow = object.AddChild("Glow");
    glow.SetLocalRotation(FromEuler({90, 0, 0}));
    glow.AddComponent<SpriteRenderer>([](SpriteRenderer& light) {
        light.sprite = Sprite::Whole(GlowTexture());
        light.sprite->pixelsPerUnit = light.sprite->Size().x / 2;
        light.color = kGlow;
    });
    SceneObject& sparks = object.AddChild("Second glow");
    AddStream(sparks, 26, [](ParticleSystem& stream) {
        MakeSparks(stream, {0.8f, 2.0f}, {0.16f, 0.34f}, {0.7f, 1.2f}, Gradient(kGold, kGlow));
    });
    object.AddComponent<MiniBossRewrard>([&](MiniBossRewrard& reward) {
        reward.movingObj = &chest;
        reward.lid = &lid;
        reward.glow = &glow;
        reward.secondGlow = &sparks;
    });
}

}  // namespace game
