#include "engine/core/time.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/devices/electric_floor_trap.h"
#include "templates/level_content/devices/circuit.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/devices/sparks.h"
#include "templates/level_content/props/prop_model.h"

// An electric floor plate of two by two metres: dark while it is safe, blinking amber faster and faster while
// it charges, and bright blue while it shocks.
namespace game {
namespace {
constexpr float kSize = 2;  // metres
constexpr Color kResting = Color::Hex(0x48506b), kCharging = Color::Hex(0xffb02e),
                kLive = Color::Hex(0x35d6ff);

class LiveFloorLook final : public Component {
public:
    Ref<ElectricFloorTrap> trap;
    Ref<MeshRenderer> grid;

    void OnFrame() override {
        charge_ = trap->trapLoopParticles->IsPlaying() ? charge_ + Time::Delta() : 0;
        const float part = Clamp01(charge_ / ElectricFloorTrap::kChargeTime);
        const float blink = 0.5f + 0.5f * std::sin(charge_ * charge_ * 14);
        const Color color = trap->IsLive()            ? kLive
                            : charge_ > 0 && part < 1 ? Lerp(kResting, kCharging, 0.35f + 0.65f * blink)
                                                      : kResting;
        if (color == shown_) return;
        shown_ = color;
        grid->OwnMaterial()->SetColor(color);
    }

private:
    float charge_ = 0;  // seconds since the plate began to charge
    Color shown_ = kResting;
};

Mesh Grid() {
    Mesh grid;
    for (int line = 0; line < 5; ++line) {
        const float place = -0.8f + 0.4f * static_cast<float>(line);
        grid.Add(shapes::Box({kSize - 0.24f, 0.03f, 0.09f}), Vec3{0, 0, place});
        grid.Add(shapes::Box({0.09f, 0.03f, kSize - 0.24f}), Vec3{place, 0, 0});
    }
    return grid;
}

void BuildLiveFloor(SceneObject& object, const ThingSettings& settings) {
    AddPart(object, "plate",
            PropModel()
                .Box(Color::Hex(0xffc53d), {kSize, 0.04f, kSize}, kZero)
                .Box(Color::Hex(0x2b3147), {kSize - 0.16f, 0.05f, kSize - 0.16f}, kZero));
    MeshRenderer& grid = AddLight(object, "grid", Grid(), LightPaint(kResting), {0, 0.055f, 0});
    object.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetTrigger(true);
        box.SetSize({kSize - 0.2f, 1, kSize - 0.2f});
        box.SetCenter({0, 0.5f, 0});
    });
    object.AddComponent<NavigationObstacle>([](NavigationObstacle& shunned) {
        constexpr float kShoved = 0.3f;  // metres of margin around the plate, since guards push one another
        shunned.area = kDangerArea;
        shunned.SetSize({kSize + 2 * kShoved, 1, kSize + 2 * kShoved});
    });
    auto& trap = object.AddComponent<ElectricFloorTrap>([&](ElectricFloorTrap& floor) {
        floor.delayBeforeFirstStart = settings.Number("delay", 0);
        floor.activeTime = settings.Number("live", 3);
        floor.sleepTime = settings.Number("rest", 3);
        floor.canEnableAlarm = settings.Flag("alarm", false);
        floor.targetsMask = TargetMasks::Allies | TargetMasks::Enemies;
        floor.trapLoopParticles = &AddFloorSparks(object, "sparks", kSize - 0.4f, 30, 0);
        floor.trapEndParticles = &AddFloorSparks(object, "last sparks", kSize - 0.4f, 0, 12);
        floor.hitParticles = &AddFloorSparks(object, "shock", 0.5f, 0, 30);
    });
    object.AddComponent<LiveFloorLook>([&](LiveFloorLook& look) {
        look.trap = &trap;
        look.grid = &grid;
    });
    JoinCircuit(object, settings);
}
}  // namespace

void AddLiveFloors(ThingCatalogue& catalogue) { catalogue.Add("live_floor", BuildLiveFloor); }

}  // namespace game
