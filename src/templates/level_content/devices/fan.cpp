#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/devices/fan_controller.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/level_content/devices/circuit.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/props/prop_model.h"

// A fan that blows along its forward axis, as tall as a man or several times as tall. White streaks show how
// far it blows.
namespace game {
namespace {
constexpr float kRadius = 0.7f, kAxleHeight = 0.85f;  // metres

PropModel Housing() {
    constexpr Color kFrame = Color::Hex(0xffc53d), kDark = Color::Hex(0x353c52);
    PropModel housing;
    housing.Box(kDark, {1.8f, 0.1f, 0.7f}, kZero);
    for (const float side : {-0.85f, 0.85f}) housing.Box(kFrame, {0.14f, 1.7f, 0.5f}, {side, 0, 0});
    housing.Box(kFrame, {1.84f, 0.14f, 0.5f}, {0, 1.64f, 0});
    for (const float height : {0.45f, 0.85f, 1.25f})
        housing.Box(kDark, {1.6f, 0.04f, 0.04f}, {0, height, -0.2f});
    return housing;
}
PropModel Blades() {
    PropModel blades;
    for (const float turn : {0.0f, 60.0f, 120.0f})
        blades.Box(Color::Hex(0x8fa0bd), {0.26f, 2 * kRadius, 0.05f},
                   FromEuler({0, 0, turn}) * Vec3{0, -kRadius, 0}, {0, 0, turn});
    return blades.Ball(Color::Hex(0xe5484d), Vec3(0.3f), {0, -0.15f, 0});
}

ParticleSystem& AddWind(SceneObject& parent, float reach, float size) {
    SceneObject& object = parent.AddChild("wind");
    object.SetLocalPosition({0, 0.7f, 0.3f * size});
    return object.AddComponent<ParticleSystem>([=](ParticleSystem& wind) {
        wind.loops = true;
        wind.playsWhenEnabled = false;
        wind.rate = 26 * size;
        wind.look = ParticleSystem::Look::Stretched;
        wind.stretch = 0.09f;
        wind.shape = ParticleSystem::Shape::Cone;
        wind.coneAngle = 4 / size;
        wind.radius = 0.7f * size;
        wind.startSpeed = {9, 12};
        wind.startSize = {0.05f, 0.1f};
        wind.startLifetime = reach / 11;
        wind.startColor = kWhite.WithAlpha(0.85f);
        wind.colorOverLife = FadesAfter(0.5f);
    });
}

void BuildFan(SceneObject& object, const ThingSettings& settings) {
    const float reach = settings.Number("reach", 6);
    const float size = settings.Number("size", 1);
    AddPart(object, "housing", Housing()).SetLocalScale(size);
    SceneObject& blades = AddPart(object, "blades", Blades(), {0, kAxleHeight * size, 0});
    blades.SetLocalScale(size);
    SceneObject& body = object.AddChild("body");
    body.SetStatic(true);
    body.AddComponent<BoxCollider>([=](BoxCollider& box) {
        box.SetSize(Vec3{1.84f, 1.7f, 0.6f} * size);
        box.SetCenter({0, 0.85f * size, 0});
    });
    object.AddComponent<BoxCollider>([=](BoxCollider& box) {
        box.SetTrigger(true);
        box.SetSize({1.7f * size, 1.4f, reach});
        box.SetCenter({0, 0.7f, reach / 2 + 0.3f * size});
    });
    object.AddComponent<FanController>([&](FanController& fan) {
        fan.blades = &blades;
        fan.particles = &AddWind(object, reach, size);
        fan.startDelay = settings.Number("delay", 0);
        fan.force = settings.Number("force", 420);
        fan.workTime = settings.Number("blow", 3);
        fan.delay = settings.Number("rest", 2);
    });
    JoinCircuit(object, settings);
}
}  // namespace

void AddFans(ThingCatalogue& catalogue) { catalogue.Add("fan", BuildFan); }

}  // namespace game
