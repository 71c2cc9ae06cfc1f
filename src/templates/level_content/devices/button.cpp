#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/devices/device_disabler.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/level_content/devices/circuit.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/props/prop_model.h"

// A big round button in the floor, in the colour of its circuit. The hero cuts the circuit's power by
// stepping on it.
namespace game {
namespace {
constexpr float kButtonRadius = 0.48f, kButtonHeight = 0.16f;  // metres

ParticleSystem& AddGlow(SceneObject& parent, Color color) {
    SceneObject& object = parent.AddChild("glow");
    object.SetLocalPosition({0, 0.05f, 0});
    return object.AddComponent<ParticleSystem>([=](ParticleSystem& rings) {
        rings.loops = true;
        rings.playsWhenEnabled = false;
        rings.rate = 0.8f;
        rings.look = ParticleSystem::Look::Flat;
        rings.shape = ParticleSystem::Shape::Point;
        rings.startSpeed = 0;
        rings.startSize = 2.4f;
        rings.startLifetime = 1.2f;
        rings.startColor = color.WithAlpha(0.8f);
        rings.sizeOverLife = Curve::Smooth({{0, 0.4f}, {1, 1}});
        rings.colorOverLife = FadesAfter(0.2f);
        rings.SetSharedMaterial(RingPaint());
    });
}

void BuildButton(SceneObject& object, const ThingSettings& settings) {
    const Color color = CircuitColor(settings);
    AddPart(object, "rim",
            PropModel()
                .Tube(Color::Hex(0x353c52), kButtonRadius + 0.16f, 0.06f, kZero)
                .Tube(Color::Hex(0xf2f5fa), kButtonRadius + 0.08f, 0.07f, kZero));
    MeshRenderer& cap = AddLight(object, "cap", shapes::Cylinder(kButtonRadius, kButtonHeight, 24, 0.04f),
                                 LightPaint(color), {0, kButtonHeight / 2 + 0.05f, 0});
    object.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetTrigger(true);
        box.SetSize({0.9f, 1, 0.9f});
        box.SetCenter({0, 0.5f, 0});
    });
    ParticleSystem& glow = AddGlow(object, color);
    auto& button = object.AddComponent<DeviceDisabler>([&](DeviceDisabler& disabler) {
        disabler.buttonPressDepth = 0.02f;
        disabler.buttonTransform = &cap.Object();
        disabler.buttonRenderer = &cap;
        disabler.buttonPowerOffMaterial = LightPaint(Color::Hex(0x7d8598));
        disabler.glowEffect = &glow;
    });
    AddCircuitBreaker(object, button, settings);
}
}  // namespace

void AddButtons(ThingCatalogue& catalogue) { catalogue.Add("button", BuildButton); }

}  // namespace game
