#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/devices/blink_visualisation.h"
#include "game/level_content/props/doors.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/level_content/devices/circuit.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/props/prop_model.h"

// Doors. A door's forward axis leads through the doorway. A door with a golden lock needs a key; a striped
// one slides open when the power of its circuit is cut.
namespace game {
namespace {
constexpr float kHeight = 1.25f, kThickness = 0.16f;  // metres
constexpr Color kDoorGold = Color::Hex(0xffc53d), kDoorDark = Color::Hex(0x353c52),
                kDoorSteel = Color::Hex(0xa9b4c6);

void AddObstacleTo(SceneObject& leaf, float width, float middle) {
    leaf.SetLayer(KeyDoor::kLayer);
    leaf.AddComponent<BoxCollider>([=](BoxCollider& box) {
        box.SetSize({width, 2.5f, 0.3f});
        box.SetCenter({middle, 1.25f, 0});
    });
    leaf.AddComponent<NavigationObstacle>([=](NavigationObstacle& obstacle) {
        obstacle.SetSize({width, 2, 0.4f});
        obstacle.SetCenter({middle, 1, 0});
    });
}

// --- the door with a lock

PropModel WoodenLeaf(float width) {  // hinged at the origin, to the right of it
    PropModel leaf;
    const float middle = width / 2;
    leaf.Box(Color::Hex(0xd0643c), {width - 0.04f, kHeight, kThickness}, {middle, 0, 0});
    for (const float side : {-0.25f, 0.25f})
        leaf.Box(Color::Hex(0xa84a2b), {width * 0.4f, kHeight * 0.7f, kThickness + 0.04f},
                 {middle + side * width, kHeight * 0.15f, 0});
    return leaf.Box(Color::Hex(0xffa066), {width - 0.04f, 0.05f, kThickness + 0.04f}, {middle, kHeight, 0});
}

// A part of the lock. It blinks until the lock is opened.
SceneObject& AddLockPart(SceneObject& parent, const PropModel& model, Vec3 at,
                         std::vector<Ref<MeshRenderer>>& renderers) {
    SceneObject& part = AddPart(parent, "lock", model, at);
    auto* look = part.GetComponent<MeshRenderer>();
    static const auto glow = [] {
        auto material = std::make_shared<Material>("glow", Color::Hex(0xfff3b0));
        material->SetFloat("_Height", 1);
        return material;
    }();
    look->AddMaterial(glow);
    renderers.push_back(look);
    return part;
}

Ref<Rigidbody> CanFallOff(SceneObject& part, Vec3 size) {
    part.SetLayer(layers::kLooseParts);
    part.GetComponent<MeshRenderer>()->countsAsWall = false;
    part.AddComponent<BoxCollider>([=](BoxCollider& box) {
        box.SetSize(size);
        box.SetCenter({0, size.y / 2, 0});
    });
    return &part.AddComponent<Rigidbody>([](Rigidbody& body) { body.SetKinematic(true); });
}

void BuildKeyDoor(SceneObject& object, const ThingSettings& settings) {
    const float width = settings.Number("width", 2);
    SceneObject& leaf = AddPart(object, "leaf", WoodenLeaf(width), {-width / 2, 0, 0});
    AddObstacleTo(leaf, width, width / 2);
    std::vector<Ref<MeshRenderer>> renderers;
    // The lock is big enough to be seen from above: a bar across the door, which swings with it, and a box
    // between two clamps on both sides.
    const Vec3 bar{width * 0.96f, 0.16f, kThickness + 0.24f}, clamp{0.14f, 0.3f, 0.46f},
        box{0.42f, 0.42f, 0.5f};
    AddLockPart(leaf, PropModel().Box(kDoorSteel, bar, kZero), {width / 2, kHeight - 0.1f, 0}, renderers);
    std::vector<Ref<Rigidbody>> lock;
    for (const float side : {-0.26f, 0.26f})
        lock.push_back(CanFallOff(AddLockPart(object, PropModel().Box(kDoorDark, clamp, kZero),
                                              {side, kHeight - 0.22f, 0}, renderers),
                                  clamp));
    lock.push_back(CanFallOff(AddLockPart(object,
                                          PropModel()
                                              .Box(kDoorGold, box, kZero)
                                              .Tube(kDoorDark, 0.07f, 0.02f, {0, 0.42f, 0.05f})
                                              .Box(kDoorDark, {0.06f, 0.02f, 0.16f}, {0, 0.42f, -0.06f}),
                                          {0, kHeight - 0.2f, 0}, renderers),
                              box));
    object.AddComponent<BlinkVisualisation>([&](BlinkVisualisation& blink) { blink.renderers = renderers; });
    SceneObject& effects = object.AddChild("effects");
    effects.SetLocalPosition({0, kHeight + 0.2f, 0});
    ParticleSystem& burst = AddBurst(effects.AddChild("open"), 26, [](ParticleSystem& sparks) {
        MakeSparks(sparks, {2, 5}, {0.12f, 0.26f}, {0.3f, 0.7f}, {{0, kDoorGold}, {1, kWhite}});
        sparks.playsWhenEnabled = false;
    });
    ParticleSystem& glints = AddStream(effects.AddChild("idle"), 2, [](ParticleSystem& stars) {
        stars.SetSharedMaterial(StarPaint());
        stars.shape = ParticleSystem::Shape::Sphere;
        stars.radius = 0.35f;
        stars.startSpeed = 0;
        stars.startSize = {0.35f, 0.55f};
        stars.startLifetime = {0.5f, 0.8f};
        stars.startColor = {kWhite, kDoorGold};
        stars.order = 3;
    });
    object.AddComponent<DoorScript>([&](DoorScript& door) {
        door.opensInside = settings.Flag("inside", false);
        door.openEffect = &burst;
        door.idleEffect = &glints;
        door.openDistance = 1.9f;
        door.lockParts = lock;
        door.movingPart = &leaf;
        door.movingPartCollider = leaf.GetComponent<BoxCollider>();
        door.obstacle = leaf.GetComponent<NavigationObstacle>();
    });
}

// --- the electric door

PropModel SteelLeaf(float width) {
    // Low enough that the leaf, with its stripes on top, can slide into the wall.
    constexpr float kTop = kHeight - 0.1f;
    PropModel leaf;
    leaf.Box(kDoorSteel, {width - 0.02f, kTop, kThickness}, kZero);
    for (int stripe = 0; stripe < 3; ++stripe)
        leaf.Box(stripe % 2 ? kDoorDark : kDoorGold, {width / 3, 0.04f, kThickness + 0.05f},
                 {width * (static_cast<float>(stripe) - 1) / 3, kTop, 0});
    return leaf;
}

void BuildDoor(SceneObject& object, const ThingSettings& settings) {
    const std::string lock = settings.Text("lock", "key");
    if (lock == "key") {
        BuildKeyDoor(object, settings);
    } else if (lock == "power") {
        BuildElectricDoor(object, settings);
    } else {
        settings.Complain("lock", "key or power");
    }
}
}  // namespace

void BuildElectricDoor(SceneObject& object, const ThingSettings& settings) {
    const float width = settings.Number("width", 2);
    ElectricDoor::Door leaves[2];
    for (const int side : {0, 1}) {
        SceneObject& leaf = AddPart(object, "leaf", SteelLeaf(width / 2),
                                    {width * (static_cast<float>(side) / 2 - 0.25f), 0, 0});
        AddObstacleTo(leaf, width / 2, 0);
        leaves[side].moved = &leaf;
        leaves[side].obstacle = leaf.GetComponent<NavigationObstacle>();
    }
    std::vector<Ref<MeshRenderer>> lamps;
    const auto closed = LightPaint(CircuitColor(settings)), open = LightPaint(Color::Hex(0xdfe6f5));
    for (const float side : {-1.0f, 1.0f})
        lamps.push_back(&AddLight(object, "lamp", shapes::BeveledBox({0.18f, 0.1f, 0.4f}, 0.03f), closed,
                                  {side * (width / 2 + 0.14f), kHeight + 0.14f, 0}));
    object.AddComponent<ElectricDoor>([&](ElectricDoor& door) {
        door.doorL = leaves[0];
        door.doorR = leaves[1];
        door.doorsShiftRange = width / 2 - 0.05f;
        door.tubeRenderers = lamps;
        door.powerOffMat = closed;
        door.powerOnMat = open;
    });
    JoinCircuit(object, settings);
}

void AddDoors(ThingCatalogue& catalogue) { catalogue.Add("door", BuildDoor); }

}  // namespace game
