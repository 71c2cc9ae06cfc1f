#include "game/modes/frozen/boss_door.h"

#include "engine/canvas/icons.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/props/doors.h"
#include "game/modes/frozen/frozen_door_controller.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/level_content/props/prop_model.h"
#include "templates/modes/frozen/frozen_mode.h"
#include "templates/modes/frozen/robots.h"

// Two heavy door leaves in front of the exit. The locks hang on a beam above them, turned to the camera.
namespace game {
namespace {
constexpr int kMostLocks = 5;
constexpr float kHeight = 1.25f, kSolidHeight = 2.5f;
constexpr float kTilt = 50;  // degrees that the locks lean back
constexpr Color kDoorSteel = Color::Hex(0x6c7fa6), kDoorDark = Color::Hex(0x2f3858),
                kPale = Color::Hex(0xdfe9f7);

PropModel Leaf(float width) {
    // Low enough that the leaf, with the edge on its top, can slide into the wall.
    constexpr float kTop = kHeight - 0.1f;
    PropModel leaf;
    leaf.Box(kDoorSteel, {width - 0.03f, kTop, 0.4f}, kZero)
        .Box(kDoorDark, {width - 0.4f, kTop * 0.6f, 0.46f}, {0, kTop * 0.2f, 0});
    return leaf.Box(kPale, {width - 0.03f, 0.08f, 0.46f}, {0, kTop, 0});
}

Ref<SimpleDoor> AddLeaf(SceneObject& object, float width, float side) {
    SceneObject& frame = object.AddChild("Leaf frame");
    frame.SetLocalPosition({side * width / 4, 0, 0});
    SceneObject& leaf = AddPart(frame, "Leaf", Leaf(width / 2));
    leaf.SetLayer(layers::kWalls[1]);
    leaf.AddComponent<BoxCollider>([=](BoxCollider& box) {
        box.SetSize({width / 2, kSolidHeight, 0.4f});
        box.SetCenter({0, kSolidHeight / 2, 0});
    });
    NavigationObstacle& obstacle = leaf.AddComponent<NavigationObstacle>([=](NavigationObstacle& made) {
        made.SetSize({width / 2, 2, 0.5f});
        made.SetCenter({0, 1, 0});
    });
    return &frame.AddComponent<SimpleDoor>([&](SimpleDoor& door) {
        door.doorTransform = &leaf;
        door.obstacle = &obstacle;
        door.openOffset = {side * (width / 2 - 0.1f), 0, 0};
        door.openTime = 1;
    });
}

ParticleSystem& AddBurstOf(SceneObject& parent, const char* name, int count) {
    return AddBurst(parent.AddChild(name), count, [](ParticleSystem& burst) {
        MakeSparks(burst, {2, 5}, {0.08f, 0.18f}, {0.3f, 0.7f}, kWhite);
        burst.playsWhenEnabled = false;
        burst.shape = ParticleSystem::Shape::Sphere;
        burst.radius = 0.3f;
        burst.gravity = 4;
    });
}

ElectricBossDoor::Lock AddLock(SceneObject& beam, float x, float size) {
    static const auto plate = shapes::BeveledBox({1, 1, 0.16f}, 0.05f).Share();
    SceneObject& lock = beam.AddChild("Lock");
    lock.SetLocalPosition({x, 0, 0});
    lock.SetLocalRotation(FromEuler({kTilt, 0, 0}));
    lock.SetLocalScale(size);
    MeshRenderer& background = lock.AddComponent<MeshRenderer>(
        [](MeshRenderer& look) { look.Set(plate, std::make_shared<Material>("surface")); });
    SceneObject& sign = lock.AddChild("Sign");
    sign.SetLocalPosition({0, 0, -0.12f});
    sign.SetLocalScale(0.6f);
    ElectricBossDoor::Lock made;
    made.lockObj = &lock;
    made.lockImage =
        &sign.AddComponent<SpriteRenderer>([](SpriteRenderer& look) { look.sprite = Icons::Get("lock"); });
    made.lockBackground = &background;
    made.fxAppear = &AddBurstOf(lock, "Appear", 16);
    made.fxUnlock = &AddBurstOf(lock, "Unlock", 40);
    made.fxParticlesColorized = {made.fxAppear, made.fxUnlock};
    return made;
}

std::vector<ElectricBossDoor::LockScheme> AddLocks(SceneObject& object, float width) {
    SceneObject& beam = object.AddChild("Beam");
    beam.SetLocalPosition({0, kHeight + 0.65f, -0.3f});
    std::vector<ElectricBossDoor::LockScheme> schemes;
    for (int count = 1; count <= kMostLocks; ++count) {
        const float step = std::min(1.15f, width / static_cast<float>(count));
        ElectricBossDoor::LockScheme scheme;
        for (int i = 0; i < count; ++i)
            scheme.Locks.push_back(AddLock(
                beam, (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * step, step * 0.85f));
        schemes.push_back(std::move(scheme));
    }
    return schemes;
}

std::vector<ElectricBossDoor::ColorScheme> LockColors() {
    std::vector<ElectricBossDoor::ColorScheme> colors;
    for (const RobotsCollection::Robot& robot : Robots().robots) {
        const Color color = ColorOfLock(robot.Color);
        colors.push_back({robot.Color, kWhite, color, Lerp(color, kBlack, 0.4f)});
    }
    return colors;
}

void BuildBossDoor(SceneObject& object, const ThingSettings& settings) {
    const float width = settings.Number("width", 4);
    const int locks = settings.Integer("locks", 2);
    if (locks < 1 || locks > kMostLocks) settings.Complain("locks", "a number from 1 to 5");
    AddPart(object, "Beam",
            PropModel().Box(kDoorDark, {width + 0.6f, 0.16f, 0.3f}, {0, kHeight + 0.12f, 0.1f}));
    ElectricBossDoor& door = object.AddComponent<ElectricBossDoor>([&](ElectricBossDoor& made) {
        made.doors = {AddLeaf(object, width, -1), AddLeaf(object, width, 1)};
        made.lockSchemes = AddLocks(object, width);
        made.colorSchemes = LockColors();
    });
    SceneObject& view = object.AddChild("View");
    // So that the camera also shows the exit behind the door, below the title.
    view.SetLocalPosition(kForward * 2.9f);
    object.AddComponent<FrozenDoorController>([&](FrozenDoorController& controller) {
        controller.bossDoor = &door;
        controller.cameraIntroTarget = &view;
        controller.locksCount = locks;
    });
}
}  // namespace

void AddBossDoor(ThingCatalogue& catalogue) { catalogue.Add("boss_door", BuildBossDoor); }

}  // namespace game
