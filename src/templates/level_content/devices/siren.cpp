#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/devices/alert_light.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/props/prop_model.h"

// A lamp on a wall that throws red light over the floor while the alarm is on.
namespace game {
namespace {
constexpr float kSirenHeight = 1.35f;  // metres; 0.1 above the wall's top

ParticleSystem& AddRedLight(SceneObject& parent) {
    SceneObject& object = parent.AddChild("red light");
    object.SetLocalPosition({0, 0.07f - kSirenHeight, 0});
    return object.AddComponent<ParticleSystem>([](ParticleSystem& light) {
        light.loops = true;
        light.playsWhenEnabled = false;
        light.rate = 1.6f;
        light.look = ParticleSystem::Look::Flat;
        light.shape = ParticleSystem::Shape::Point;
        light.startSpeed = 0;
        light.startSize = 7;
        light.startLifetime = 0.8f;
        light.startColor = Color::Hex(0xff2436).WithAlpha(0.55f);
        light.colorOverLife = {{0, kWhite.WithAlpha(0)}, {0.4f, kWhite}, {1, kWhite.WithAlpha(0)}};
        light.SetSharedMaterial(GlowPaint());
    });
}

void BuildSiren(SceneObject& object, const ThingSettings&) {
    SceneObject& lamp = AddPart(object, "base", PropModel().Tube(Color::Hex(0x353c52), 0.2f, 0.08f, kZero),
                                {0, kSirenHeight, 0});
    static const auto on = LightPaint(Color::Hex(0xff2436)), off = LightPaint(Color::Hex(0x8c3a48));
    MeshRenderer& glass = AddLight(lamp, "glass", shapes::Capsule(0.14f, 0.36f, 12, 3), off, {0, 0.14f, 0});
    object.AddComponent<AlertLight>([&](AlertLight& light) {
        light.lampRenderer = &glass;
        light.onMaterial = on;
        light.offMaterial = off;
        light.alertEffect = &AddRedLight(lamp);
    });
}
}  // namespace

void AddSirens(ThingCatalogue& catalogue) { catalogue.Add("siren", BuildSiren); }

}  // namespace game
