#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "game/level_content/hazards/smoke_platforms.h"
#include "game/road/layout/thing_catalogue.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/level_content/hazards/hazards.h"
#include "templates/level_content/props/prop_model.h"

// A grate in the floor that gives off thick smoke. From inside one sees through it.
namespace game {
namespace {
constexpr float kPuffSize = 2.6f;  // metres

PropModel Grate() {
    PropModel grate;
    grate.Box(Color::Hex(0x353c52), {kPuffSize, 0.03f, kPuffSize}, kZero);
    for (int bar = 0; bar < 6; ++bar)
        grate.Box(Color::Hex(0x7d8598), {kPuffSize - 0.3f, 0.05f, 0.14f},
                  {0, 0, -1 + 0.4f * static_cast<float>(bar)});
    return grate;
}

// Of the cloud while the hero is in it.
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
    cloud.SetLocalPosition({0, 0.3f, 0});
    return cloud.AddComponent<ParticleSystem>([](ParticleSystem& puffs) {
        puffs.loops = true;
        puffs.rate = 16;
        puffs.shape = ParticleSystem::Shape::Box;
        puffs.boxSize = {kPuffSize - 0.9f, 0.4f, kPuffSize - 0.9f};
        puffs.startSpeed = {0.05f, 0.25f};
        puffs.gravity = -0.35f;
        puffs.startSize = {1.3f, 1.9f};
        puffs.startRotation = {0, 360};
        puffs.spin = {-20, 20};
        puffs.startLifetime = {1.8f, 2.6f};
        puffs.startColor = {Color::Hex(0xcfd6e6, 0.9f), Color::Hex(0xaab4ca, 0.9f)};
        puffs.colorOverLife = {
            {0, kWhite.WithAlpha(0)}, {0.2f, kWhite}, {0.7f, kWhite}, {1, kWhite.WithAlpha(0)}};
        puffs.SetSharedMaterial(PuffPaint());
    });
}

void BuildSmoke(SceneObject& object, const ThingSettings&) {
    AddPart(object, "grate", Grate());
    ParticleSystem& smoke = AddCloud(object);
    const auto fill = [](BoxCollider& box) {
        box.SetSize({kPuffSize - 0.2f, 2, kPuffSize - 0.2f});
        box.SetCenter({0, 1, 0});
    };
    object.AddComponent<BoxCollider>([&](BoxCollider& box) {
        box.SetTrigger(true);
        fill(box);
    });
    SceneObject& veil = object.AddChild("veil");  // who shot at somebody loses sight of him here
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
