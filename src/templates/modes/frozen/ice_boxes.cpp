#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/props/doors.h"
#include "game/modes/frozen/box_frozen.h"
#include "game/modes/frozen/coffee.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/level_content/props/prop_model.h"
#include "templates/modes/frozen/frozen_mode.h"

namespace game {
namespace {
constexpr Color kIce = Color::Hex(0x9fe3ff), kDeepIce = Color::Hex(0x57b4e8), kSnow = Color::Hex(0xf4fbff);
constexpr Color kCup = Color::Hex(0xffffff), kCoffee = Color::Hex(0x6b3d22), kBand = Color::Hex(0xff7a3d);
constexpr Color kSteel = Color::Hex(0xa9b4c6), kDark = Color::Hex(0x353c52);

// --- the coffee

const Template kWarmth{"Warmth", [](SceneObject& object) {
                           AddBurst(object, 22, [](ParticleSystem& warmth) {
                               MakeClouds(warmth, {0.2f, 0.5f}, {0.6f, 1.1f}, {kBand, Color::Hex(0xffe08a)});
                               warmth.followsObject = true;
                               warmth.shape = ParticleSystem::Shape::Circle;
                               warmth.radius = 0.5f;
                               warmth.startSpeed = 0.2f;
                               warmth.gravity = -3;
                           });
                       }};

Coffee& AddCoffee(SceneObject& box) {
    PropModel cup;
    cup.Cone(kCup, 0.22f, 0.3f, 0.5f, kZero).Cone(kBand, 0.26f, 0.29f, 0.18f, {0, 0.16f, 0});
    cup.Tube(kCoffee, 0.26f, 0.02f, {0, 0.5f, 0}).Box(kCup, {0.08f, 0.26f, 0.2f}, {0, 0.14f, 0.34f});
    SceneObject& object = AddPart(box, "Coffee", cup);
    object.GetComponent<MeshRenderer>()->countsAsWall = false;
    object.SetLocalScale(1.5f);
    object.AddComponent<SphereCollider>([](SphereCollider& sphere) {
        sphere.SetTrigger(true);
        sphere.SetRadius(0.6f);
        sphere.SetCenter({0, 0.4f, 0});
    });
    SceneObject& steam = object.AddChild("Steam");
    steam.SetLocalPosition({0, 0.7f, 0});
    ParticleSystem& cloud = AddStream(steam, 7, [](ParticleSystem& clouds) {
        MakeClouds(clouds, {0.25f, 0.5f}, {0.8f, 1.3f}, kWhite.WithAlpha(0.7f));
        clouds.playsWhenEnabled = false;
        clouds.startSpeed = 0;
        clouds.gravity = -1.2f;
    });
    return object.AddComponent<Coffee>([&](Coffee& coffee) {
        coffee.fxPickUp = &cloud;
        coffee.fxCharacter = &kWarmth;
    });
}

// --- the ice

PropModel Block() {
    PropModel ice;
    ice.Box(kDeepIce, {1.5f, 0.25f, 1.5f}, kZero, {0, 8, 0}).Box(kIce, {1.25f, 1.5f, 1.25f}, {0, 0.1f, 0});
    ice.Box(kDeepIce, {0.6f, 0.9f, 0.5f}, {0.62f, 0, 0.5f}, {6, 30, -8});
    ice.Box(kIce, {0.45f, 1.1f, 0.5f}, {-0.66f, 0, -0.4f}, {-5, 20, 9});
    return ice.Box(kSnow, {1.3f, 0.14f, 1.3f}, {0, 1.56f, 0});
}

SceneObject& AddShards(SceneObject& box) {
    static const auto shard = shapes::Cone(0.5f, 0, 1, 4).Flat().Paint(kIce).Share();
    SceneObject& shards = box.AddChild("Shards");
    shards.SetActive(false);
    shards.SetLocalPosition({0, 0.7f, 0});
    AddBurst(shards, 26,
             [](ParticleSystem& pieces) { MakeThings(pieces, shard, {3, 7}, {0.2f, 0.45f}, {1.2f, 2}); });
    AddBurst(shards.AddChild("Mist"), 14, [](ParticleSystem& mist) {
        MakeClouds(mist, {0.8f, 1.5f}, {0.4f, 0.9f}, kSnow.WithAlpha(0.7f));
        mist.shape = ParticleSystem::Shape::Sphere;
        mist.radius = 0.5f;
    });
    return shards;
}

// --- the room's door, which rises out of the floor

PropModel Frost() {
    PropModel frost;
    frost.Dull().Tube(Color::Hex(0xD9F3FF), 1.25f, 0.02f, {0, 0.01f, 0});
    for (int i = 0; i < 3; ++i)
        frost.Box(Color::Hex(0x9FDDF8), {2, 0.01f, 0.16f}, {0, 0.026f, 0},
                  {0, static_cast<float>(i) * 60, 0});
    return frost;
}

SimpleDoor& AddRoomDoor(SceneObject& box, const ThingSettings& settings) {
    const std::vector<Vec3> ends = settings.Points("doorway");
    if (ends.size() != 2) settings.Complain("doorway", "the two ends of the room's doorway");
    const Vec3 way = ends[1] - ends[0];
    const float width = glm::length(way);
    const bool across = std::abs(way.x) > std::abs(way.z);
    // The door has no rotation, so its mesh is built along the doorway's own direction.
    const auto size = [=](float along, float height, float thickness) {
        return across ? Vec3{along, height, thickness} : Vec3{thickness, height, along};
    };
    constexpr float kHeight = 1.2f, kSolidHeight = 2.5f;
    PropModel model;
    model.Box(kSteel, size(width, kHeight, 0.24f), kZero);
    for (float at = -width / 2 + 0.25f; at < width / 2; at += 0.5f)
        model.Box(kDark, size(0.24f, 0.05f, 0.28f), size(at, kHeight, 0));

    SceneObject& door = box.AddChild("Room door");
    door.SetPosition((ends[0] + ends[1]) / 2.0f);
    SceneObject& leaf = AddPart(door, "Leaf", model);
    leaf.SetLayer(layers::kWalls[1]);
    leaf.AddComponent<BoxCollider>([=](BoxCollider& solid) {
        solid.SetSize(size(width, kSolidHeight, 0.3f));
        solid.SetCenter({0, kSolidHeight / 2, 0});
    });
    NavigationObstacle& obstacle = leaf.AddComponent<NavigationObstacle>([=](NavigationObstacle& made) {
        made.SetSize(size(width, 2, 0.4f));
        made.SetCenter({0, 1, 0});
    });
    return door.AddComponent<SimpleDoor>([&](SimpleDoor& simple) {
        simple.doorTransform = &leaf;
        simple.obstacle = &obstacle;
        simple.openOffset = {0, -kSolidHeight - 0.1f, 0};
    });
}

void BuildIceBox(SceneObject& object, const ThingSettings& settings) {
    AddPart(object, "Frost", Frost());  // the only thing to be seen until the ice appears
    SceneObject& ice = AddPart(object, "Ice", Block());
    Collider& body = object.AddComponent<BoxCollider>([](BoxCollider& solid) {
        solid.SetSize({1.4f, 1.7f, 1.4f});
        solid.SetCenter({0, 0.85f, 0});
    });
    object.AddComponent<NavigationArea>();  // keeps the floor walkable, since the ice appears only later
    SceneObject& aim = object.AddChild("Aim");
    SceneObject& shards = AddShards(object);
    Coffee& coffee = AddCoffee(object);
    SimpleDoor& door = AddRoomDoor(object, settings);
    object.AddComponent<BoxFrozen>([&](BoxFrozen& box) {
        box.electricDoor = &door;
        box.hitPosition = &aim;
        box.box = &ice;
        box.shards = &shards;
        box.coffee = &coffee;
        box.collider = &body;
        box.activationRange = settings.Number("range", box.activationRange);
    });
}

// An area of the floor in the open, where the snow storm blows.
void BuildStorm(SceneObject& object, const ThingSettings& settings) {
    const Vec3 size{settings.Number("width", 4), 2, settings.Number("depth", 4)};
    object.AddComponent<BoxCollider>([=](BoxCollider& area) {
        area.SetTrigger(true);
        area.SetSize(size);
        area.SetCenter({0, 1, 0});
    });
    object.AddComponent<BoxArea>();
}
}  // namespace

void AddIceBoxes(ThingCatalogue& catalogue) {
    catalogue.Add("ice_box", BuildIceBox);
    catalogue.Add("storm", BuildStorm);
}

}  // namespace game
