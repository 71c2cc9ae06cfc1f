#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/hazards/smoke_platforms.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/level_content/hazards/hazards.h"
#include "templates/level_content/props/prop_model.h"

// A grate in the floor that gives off thick smoke. The smoke is transparent while the hero is inside.
namespace game {
namespace {
constexpr float kGrateSize = 2.6f;  // metres

PropModel Grate() {
    PropModel grate;
    grate.Box(Color::Hex(0x353c52), {kGrateSize, 0.03f, kGrateSize}, kZero);
    for (int bar = 0; bar < 6; ++bar)
        grate.Box(Color::Hex(0x7d8598), {kGrateSize - 0.3f, 0.05f, 0.14f},
                  {0, 0, -1 + 0.4f * static_cast<float>(bar)});
    return grate;
}

// The smoke's material while the hero is inside.
const std::shared_ptr<Material>& FadedPaint() {
    static const auto faded = [] {
        auto material = std::make_shared<Material>(*PuffPaint());
        material->SetColor(kWhite.WithAlpha(0.25f));
        return material;
    }();
    return faded;
}

ParticleSystem& AddCloud(SceneObject& grate) {
    SceneObject& cloud = grate.AddChild("smoke");
    // The smoke rises towards the camera, so it is moved to appear over the grate, where it hides people.
    cloud.SetLocalPosition({0, 0.3f, -0.4f});
    return cloud.AddComponent<ParticleSystem>([](ParticleSystem& puffs) {
        puffs.loops = true;
        puffs.rate = 6;  // every puff is large on the screen, so more of them would cost much and add nothing
        puffs.shape = ParticleSystem::Shape::Box;
        puffs.boxSize = {kGrateSize - 0.8f, 0.4f, kGrateSize - 0.8f};
        puffs.startSpeed = {0.05f, 0.25f};
        puffs.gravity = -0.17f;
        puffs.startSize = {1.5f, 1.8f};
        puffs.startRotation = {0, 360};
        puffs.spin = {-20, 20};
        puffs.startLifetime = {2.7f, 3.7f};
        puffs.startColor = {Color::Hex(0xcfd6e6), Color::Hex(0xaab4ca)};
        puffs.colorOverLife = {
            {0, kWhite.WithAlpha(0)}, {0.12f, kWhite}, {0.8f, kWhite}, {1, kWhite.WithAlpha(0)}};
        puffs.SetSharedMaterial(PuffPaint());
    });
}

void BuildSmoke(SceneObject& object, const ThingSettings&) {
    AddPart(object, "grate", Grate());
    ParticleSystem& smoke = AddCloud(object);
    const auto fill = [](BoxCollider& box) {
        box.SetSize({kGrateSize - 0.2f, 2, kGrateSize - 0.2f});
        box.SetCenter({0, 1, 0});
    };
    object.AddComponent<BoxCollider>([&](BoxCollider& box) {
        box.SetTrigger(true);
        fill(box);
    });
    // Blocks the sight of enemies outside the smoke, even of those who are shooting at the hero.
    SceneObject& veil = object.AddChild("veil");
    veil.SetLayer(layers::kSmoke);
    veil.AddComponent<BoxCollider>(fill);
    object.AddComponent<SmokePlatform>([&](SmokePlatform& platform) {
        platform.particleSystem = &smoke;
        platform.fadeMaterial = FadedPaint();
    });
}
}  // namespace

void AddSmoke(ThingCatalogue& catalogue) { catalogue.Add("smoke", BuildSmoke); }

}  // namespace game
