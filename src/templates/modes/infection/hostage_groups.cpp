#include "engine/core/fields.h"
#include "engine/data/record.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/core/play/flat_heights.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/modes/infection/hostage_group.h"
#include "game/modes/infection/target_hostage_group.h"
#include "game/modes/infection/zombie_infection_mode.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/level_content/hostages/hostages.h"
#include "templates/modes/infection/infection.h"

namespace game {
namespace {
constexpr Color kRot = Color::Hex(0x7dff4d), kHealth = Color::Hex(0xfff6c2);
constexpr float kFromMiddle = 0.62f;  // metres from the middle of a group to each hostage

// The mark on the floor. It has half of this radius until the infection begins, then all of it.
Renderer& AddFloor(SceneObject& floor, float radius) {
    static const auto square = shapes::Plane({1, 1}).Share();
    static const auto paint = std::make_shared<Material>("filling", kRot);
    SceneObject& disc = floor.AddChild("disc");
    disc.SetLocalPosition({0, flat::kLight, 0});
    disc.SetLocalScale({radius, 1, radius});
    return disc.AddComponent<MeshRenderer>([](MeshRenderer& renderer) {
        renderer.Set(square, paint);
        renderer.castsShadows = false;
    });
}

SceneObject& AddShine(SceneObject& group, float radius) {
    static const auto beam = shapes::Cylinder(1, 2, 28).Share();
    static const auto paint = std::make_shared<Material>("soft_additive", kHealth.WithAlpha(0));
    SceneObject& shine = group.AddChild("shine");
    shine.SetLocalPosition({0, flat::kLight, 0});
    SceneObject& light = shine.AddChild("beam");
    light.SetLocalPosition({0, 1, 0});
    light.SetLocalScale({radius * 0.6f, 1, radius * 0.6f});
    light.AddComponent<MeshRenderer>([](MeshRenderer& renderer) {
        renderer.Set(beam, paint);
        renderer.castsShadows = false;
    });
    shine.SetActive(false);
    return shine;
}

void AddHostages(SceneObject& group, int count) {
    for (int i = 0; i < count; ++i) {
        SceneObject& hostage = group.AddChild(kHeldHostage.name);
        const Quat turn = Yaw(360.0f * static_cast<float>(i) / static_cast<float>(count) + 30);
        hostage.SetLocalPosition(turn * kForward * kFromMiddle);
        hostage.SetLocalRotation(turn);  // the hostages stand back to back
        kHeldHostage.build(hostage);
    }
}

void BuildGroup(SceneObject& object, const ThingSettings& settings) {
    const int count = settings.Integer("people", 3);
    if (count < 1 || count > 6) settings.Complain("people", "1 to 6");
    const float radius = settings.Number("radius", 2);
    const float time = settings.Number("time", 10);
    if (radius <= kFromMiddle) settings.Complain("radius", "room for the group");
    if (time <= 0) settings.Complain("time", "some time to free them");
    AddHostages(object, count);
    SceneObject& floor = object.AddChild("floor");
    Renderer& disc = AddFloor(floor, radius);
    SceneObject& clock = object.AddChild("clock");
    clock.SetLocalPosition({0, 2.3f, 0});
    object.AddComponent<HostageGroup>([&](HostageGroup& group) {
        group.floorRenderer = &disc;
        group.floorFx = &floor;
        group.fxShine = &AddShine(object, radius);
        group.timerTransform = &clock;
        group.freeUpRadius = radius;
        group.offsetStartTimer = settings.Number("delay", 5);
        group.infectionTime = time;
        group.isTutorialGroup = settings.Flag("at_once", false);
        group.isCameraTarget = settings.Flag("shown", false);
    });
}

const Template kAura{"Aura", [](SceneObject& object) {
                         object.SetLocalPosition({0, 0.1f, 0});
                         AddStream(object, 9, [](ParticleSystem& smoke) {
                             MakeClouds(smoke, {0.3f, 0.55f}, {0.7f, 1.1f},
                                        {kRot.WithAlpha(0.5f), Color::Hex(0x3f9a3a, 0.5f)});
                             smoke.shape = ParticleSystem::Shape::Circle;
                             smoke.radius = 0.35f;
                             smoke.startSpeed = {0.1f, 0.3f};
                             smoke.gravity = -0.8f;
                         });
                         object.AddComponent<ZombieAura>();
                     }};

struct GroupsRecord {
    std::vector<ZombiesGroupSpawner::EnemyGroup> groups;

    FIELDS(groups)
};
}  // namespace

void AddInfectionThings(ThingCatalogue& catalogue) {
    catalogue.Add("hostage_group", BuildGroup);
    AddCures(catalogue);
}

std::unique_ptr<GameMode> MakeInfectionMode() {
    constexpr const char* kFile = "modes/zombies/infection.json";
    static const auto turned = ReadContentRecord<GroupsRecord>(kFile);
    const auto isEmpty = [](const ZombiesGroupSpawner::EnemyGroup& group) { return group.empty(); };
    if (turned.groups.empty() || std::ranges::any_of(turned.groups, isEmpty))
        throw DataError("content/" + std::string(kFile), "groups", "at least one, with a zombie in each");
    auto mode = std::make_unique<GameModeZombieInfection>();
    mode->zombieAuraFx = &kAura;
    mode->makeProgressBar = &AddInfectionBar;
    mode->zombiesGroupSpawner.zombiePrefabs = {&kTurnedMan, &kTurnedWoman, &kTurnedBrute, &kTurnedBruteWoman};
    mode->zombiesGroupSpawner.possibleEnemies = turned.groups;
    return mode;
}

}  // namespace game
