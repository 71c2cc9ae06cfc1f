#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/tweens/object_tweens.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/pickups/collectable_item.h"
#include "game/modes/survival/perk_pieces.h"
#include "game/modes/survival/zombie_spawner.h"
#include "templates/level_content/props/prop_model.h"
#include "templates/modes/survival/survival.h"
#include "templates/projectiles/flying_parts.h"

namespace game {
namespace {
constexpr Color kExperienceLight = Color::Hex(0x6bff8a), kRot = Color::Hex(0x8dff3f);
constexpr Color kDark = Color::Hex(0x20253a), kSteel = Color::Hex(0x59617c);

void BuildExperience(SceneObject& object) {
    static const auto mesh = [] {
        Mesh gem = shapes::Cone(0, 0.2f, 0.2f, 6).Add(shapes::Cone(0.2f, 0, 0.2f, 6), Vec3{0, 0.2f, 0});
        return gem.Flat().Paint(kExperienceLight).Share();
    }();
    SceneObject& shown = object.AddChild("shown");
    shown.SetLocalPosition({0, 0.3f, 0});
    AddModel(shown, mesh, GlowingPaint()).countsAsWall = false;
    object.SetLayer(layers::kLooseParts);
    object.AddComponent<SphereCollider>([](SphereCollider& sphere) {
        sphere.SetRadius(0.2f);
        sphere.SetCenter({0, 0.2f, 0});
    });
    object.AddComponent<Rigidbody>([](Rigidbody& body) { body.FreezeRotation(); });
    object.AddComponent<CollectableItem>([](CollectableItem& item) {
        item.rewardType = RewardType::SurvivalExperience;
        item.particlesType = PSType::SurvivalExperience;
        item.audioPlace = AudioPlace::Xp_Pickup;
        item.amount = 1;
        item.dropTime = 0.5f;
    });
}

// --- things that perks place

void BuildSaw(SceneObject& object) {
    static const auto mesh = [] {
        std::vector<Vec2> teeth;
        constexpr int kPoints = 24;
        for (int i = 0; i < kPoints; ++i) {
            const float angle = Radians(360.0f * static_cast<float>(i) / kPoints),
                        out = i % 2 ? 0.36f : 0.48f;
            teeth.emplace_back(std::sin(angle) * out, std::cos(angle) * out);
        }
        Mesh saw = shapes::Extrude(teeth, 0.06f, 0.015f).Paint(Color::Hex(0xe8f2fb));
        return saw.Add(shapes::Cylinder(0.17f, 0.1f, 14, 0.02f).Paint(kHeroLight), {0, 0.03f, 0}).Share();
    }();
    constexpr Vec3 kHip{0, 0.7f, 0};
    object.AddComponent<SphereCollider>([&](SphereCollider& sphere) {
        sphere.SetTrigger(true);
        sphere.SetRadius(0.48f);
        sphere.SetCenter(kHip);
    });
    SceneObject& blade = object.AddChild("Blade");
    blade.SetLocalPosition(kHip);
    AddModel(blade, mesh).countsAsWall = false;
    tween::Spin(blade, {0, 360, 0}, 0.35f).SetEase(Ease::Linear).SetLoops(kEndless);
    object.AddComponent<survival::SawProjectile>();
}

void BuildMine(SceneObject& object) {
    AddFlightBody(object, 0.5f);
    object.GetComponent<SphereCollider>()->SetCenter({0, 0.4f, 0});
    object.GetComponent<Rigidbody>()->SetKinematic(true);
    AddPart(object, "Mine",
            PropModel()
                .Tube(kSteel, 0.27f, 0.1f, kZero)
                .Cone(kDark, 0.23f, 0.15f, 0.08f, {0, 0.1f, 0})
                .Shining()
                .Ball(kHeroLight, Vec3(0.16f), {0, 0.14f, 0}));
    object.AddComponent<survival::Mine>();
}

// The shaft out of which zombies climb, with a green glow at its bottom.
void BuildSpawnPoint(SceneObject& object, const ThingSettings&) {
    static const auto ring =
        shapes::Disc(0.55f, 0.72f, 24).Paint(kSteel).Add(shapes::Disc(0, 0.55f, 24).Paint(kDark)).Share();
    static const auto light = shapes::Disc(0.3f, 0.44f, 24).Paint(kRot).Share();
    SceneObject& hole = object.AddChild("hole");
    hole.SetLocalPosition({0, 0.015f, 0});
    AddModel(hole, ring, GlowingPaint()).castsShadows = false;
    SceneObject& glow = object.AddChild("glow");
    glow.SetLocalPosition({0, 0.025f, 0});
    AddModel(glow, light, GlowingPaint()).castsShadows = false;
    object.AddComponent<ZombieSpawnPoint>();
}
}  // namespace

const Template kExperience{"Experience", BuildExperience};
const Template kSaw{"Saw", BuildSaw};
const Template kMine{"Mine", BuildMine};

void AddSurvivalThings(ThingCatalogue& catalogue) { catalogue.Add("zombie_hole", BuildSpawnPoint); }

std::unique_ptr<GameMode> MakeSurvivalMode() {
    SurvivalConfigsCollection::shared = &SurvivalConfigs();
    auto mode = std::make_unique<GameModeZombieSurvival>();
    mode->makeScreens = &AddSurvivalScreens;
    return mode;
}

}  // namespace game
