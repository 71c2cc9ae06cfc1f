#include <array>

#include "engine/render/effects/particle_system.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/events/tower/hub_cabin.h"
#include "game/level_content/props/digits_setter.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/core/models.h"
#include "templates/events/tower/tower_parts.h"
#include "templates/level_content/props/prop_model.h"

namespace game::tower {
namespace {

constexpr float kCabinWidth = 2.1f, kHeight = 3.5f, kDepth = 1.9f;
constexpr Color kCabinGold = Color::Hex(0xffc93a), kCabinFrame = Color::Hex(0x2b2f4a),
                kCabinLamp = Color::Hex(0xfff3cf);

const std::shared_ptr<Material>& Glass() {
    static const auto glass = std::make_shared<Material>("transparent", Color::Hex(0xa9ecff, 0.22f));
    return glass;
}

// The digits 0 to 9 of the floor display, made of lit bars.
std::array<std::shared_ptr<Mesh>, 10> Digits() {
    // Bar 0 is at the top, 1 and 2 on the right, 3 at the bottom, 4 and 5 on the left, 6 in the middle.
    constexpr const char* kBars[] = {"012345", "12",     "01643", "01623",   "5612",
                                     "05623",  "056432", "012",   "0123456", "012356"};
    constexpr float kWide = 0.3f, kHigh = 0.28f, kThick = 0.075f;
    constexpr Vec3 kPlaces[] = {{0, kHigh, 0},  {kWide / 2, kHigh / 2, 0},   {kWide / 2, -kHigh / 2, 0},
                                {0, -kHigh, 0}, {-kWide / 2, -kHigh / 2, 0}, {-kWide / 2, kHigh / 2, 0},
                                {0, 0, 0}};
    std::array<std::shared_ptr<Mesh>, 10> digits;
    for (size_t digit = 0; digit < digits.size(); ++digit) {
        Mesh mesh;
        for (const char* bar = kBars[digit]; *bar; ++bar) {
            const int place = *bar - '0';
            const bool lies = place % 3 == 0;
            mesh.Add(shapes::Box(lies ? Vec3{kWide, kThick, 0.04f} : Vec3{kThick, kHigh, 0.04f})
                         .Paint(Color::Hex(0xffd23f)),
                     kPlaces[place]);
        }
        digits[digit] = mesh.Share();
    }
    return digits;
}

DigitsSetter& AddDisplay(SceneObject& cabin) {
    static const auto digits = Digits();
    SceneObject& display = cabin.AddChild("display");
    display.SetLocalPosition({0, kHeight + 0.42f, -kDepth / 2 - 0.12f});
    AddPart(display, "board", PropModel().Box(kCabinFrame, {1.3f, 0.9f, 0.12f}, {0, -0.45f, 0.1f}));
    const auto add = [&](const char* name, float x) {
        SceneObject& digit = display.AddChild(name);
        digit.SetLocalPosition({x, 0, 0});
        return &AddModel(digit, digits[0], GlowingPaint());
    };
    return display.AddComponent<DigitsSetter>([&](DigitsSetter& setter) {
        setter.numberMeshes = digits;
        setter.oneDigitFilter = add("digit", 0);
        setter.twoDigitFilterTens = add("tens", -0.26f);
        setter.twoDigitFilterOnes = add("ones", 0.26f);
    });
}

// A half of the door. It slides to its own side of the cabin.
SceneObject& AddDoor(SceneObject& cabin, const char* name, float side) {
    SceneObject& door = cabin.AddChild(name);
    door.SetLocalPosition({side * kCabinWidth / 2, 0, -kDepth / 2});
    const float half = kCabinWidth / 2;
    Mesh pane =
        shapes::Box({half - 0.04f, kHeight - 0.3f, 0.05f}).Move(Vec3{-side * half / 2, kHeight / 2, 0});
    SceneObject& glass = door.AddChild("glass");
    AddModel(glass, pane.Share(), Glass()).castsShadows = false;
    PropModel frame;
    frame.Box(kCabinGold, {0.07f, kHeight - 0.3f, 0.08f}, {-side * (half - 0.06f), 0.15f, 0});
    AddPart(door, "frame", frame);
    return door;
}

void AddCabinBody(SceneObject& cabin) {
    PropModel body;
    body.Box(kCabinGold, {kCabinWidth + 0.2f, 0.2f, kDepth + 0.2f}, {0, -0.22f, 0})
        .Box(kCabinFrame, {kCabinWidth, 0.05f, kDepth}, kZero);
    body.Box(kCabinGold, {kCabinWidth + 0.2f, 0.18f, kDepth + 0.2f}, {0, kHeight, 0});
    for (const float x : {-kCabinWidth / 2, kCabinWidth / 2})
        for (const float z : {-kDepth / 2, kDepth / 2})
            body.Box(kCabinGold, {0.1f, kHeight, 0.1f}, {x, 0, z});
    body.Cone(kStone, 0.9f, 0.3f, 0.35f, {0, kHeight + 0.18f, 0});
    body.Shining().Box(kCabinLamp, {kCabinWidth - 0.3f, 0.05f, kDepth - 0.3f}, {0, kHeight - 0.07f, 0});
    body.Box(kNeon, {kCabinWidth + 0.1f, 0.05f, 0.05f}, {0, -0.13f, -kDepth / 2 - 0.12f});
    AddPart(cabin, "body", body);
    Mesh panes;
    for (const float x : {-kCabinWidth / 2, kCabinWidth / 2})
        panes.Add(shapes::Box({0.04f, kHeight, kDepth}), Vec3{x, kHeight / 2, 0});
    panes.Add(shapes::Box({kCabinWidth, kHeight, 0.04f}), Vec3{0, kHeight / 2, kDepth / 2});
    AddModel(cabin.AddChild("panes"), panes.Share(), Glass()).castsShadows = false;
}

}  // namespace

ElevatorController& AddCabin(SceneObject& tower) {
    SceneObject& cabin = tower.AddChild("Cabin");
    cabin.SetLocalPosition({kCabinX, 0, 0.6f});
    AddCabinBody(cabin);
    SceneObject& seat = cabin.AddChild("rider");
    seat.SetLocalPosition({0, 0.05f, -0.1f});
    seat.SetLocalScale(1.75f);
    SceneObject &left = AddDoor(cabin, "left door", -1), &right = AddDoor(cabin, "right door", 1);
    DigitsSetter& digits = AddDisplay(cabin);
    return cabin.AddComponent<ElevatorController>([&](ElevatorController& elevator) {
        elevator.digitsSetter = &digits;
        elevator.leftDoor = &left;
        elevator.rightDoor = &right;
        elevator.characterParent = &seat;
    });
}

// Rockets burst in turn, each in a colour of its own.
ParticleSystem& AddFireworks(SceneObject& hub) {
    SceneObject& object = hub.AddChild("Fireworks");
    const auto add = [&](SceneObject& place, Color color, float delay, Vec3 at) -> ParticleSystem& {
        place.SetLocalPosition(at);
        return place.AddComponent<ParticleSystem>([=](ParticleSystem& burst) {
            burst.playsWhenEnabled = false;
            burst.loops = true;
            burst.duration = 2.8f;
            burst.startDelay = delay;
            burst.bursts = {{0, 90}, {0.25f, 30}};
            burst.maxParticles = 300;
            MakeSparks(burst, {5, 9}, {0.14f, 0.3f}, {0.9f, 1.7f}, {color, Lerp(color, kWhite, 0.6f)});
            burst.shape = ParticleSystem::Shape::Sphere;
            burst.radius = 0.2f;
            burst.drag = 1.6f;
            burst.gravity = 2.6f;
            burst.stretch = 0.09f;
            burst.colorOverLife = FadesAfter(0.55f);
        });
    };
    ParticleSystem& first = add(object, kNeon, 0, kZero);
    constexpr Color kColors[] = {Color::Hex(0xffd23f), kVolt, Color::Hex(0x9bef5a), Color::Hex(0xff7a8e)};
    constexpr Vec3 kPlaces[] = {{-4.6f, 2.5f, 1}, {4.4f, 3.4f, 2}, {-2.2f, 6, 3}, {2.8f, 0.6f, -1}};
    for (size_t i = 0; i < std::size(kColors); ++i)
        add(object.AddChild("rocket"), kColors[i], 0.5f + 0.55f * static_cast<float>(i), kPlaces[i]);
    return first;
}

void AddCrown(SceneObject& floor) {
    PropModel crown;
    constexpr float kMiddle = (kRoomLeft + kRoomRight) / 2, kRoof = kFloorHeight - 0.1f;
    crown.Box(kEdgeStone, {9, 0.4f, 4.4f}, {kMiddle, kRoof, 1.9f})
        .Box(kStone, {7, 0.9f, 3.4f}, {kMiddle, kRoof + 0.4f, 2});
    crown.Cone(kStone, 2.3f, 1, 1.8f, {kMiddle, kRoof + 1.3f, 2})
        .Tube(Color::Hex(0xe08a3c), 0.45f, 3.4f, {kMiddle, kRoof + 3, 2});
    for (int ring = 0; ring < 6; ++ring)
        crown.Tube(kCabinGold, 0.62f, 0.16f, {kMiddle, kRoof + 3.3f + 0.5f * static_cast<float>(ring), 2});
    for (const float x : {-3.9f, 3.9f})
        crown.Cone(kEdgeStone, 0.4f, 0, 2.2f, {kMiddle + x, kRoof + 0.4f, 0.4f});
    crown.Shining()
        .Ball(kVolt, Vec3(1.9f), {kMiddle, kRoof + 6.2f, 2})
        .Box(kNeon, {9.1f, 0.08f, 0.08f}, {kMiddle, kRoof + 0.1f, -0.34f});
    AddPart(floor, "crown", crown).GetComponent<MeshRenderer>()->castsShadows = false;
    SceneObject& storm = floor.AddChild("storm");
    storm.SetLocalPosition({kMiddle, kRoof + 7.1f, 1.6f});
    AddStream(storm, 26, [](ParticleSystem& bolts) {
        MakeSparks(bolts, {5, 10}, {0.1f, 0.2f}, {0.18f, 0.4f}, {kVolt, kWhite});
        bolts.shape = ParticleSystem::Shape::Sphere;
        bolts.radius = 0.9f;
        bolts.stretch = 0.12f;
    });
}

}  // namespace game::tower
