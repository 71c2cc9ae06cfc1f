#include "game/modes/mech/mech_course.h"

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/level_surfaces.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/props/props_script.h"
#include "templates/core/models.h"
#include "templates/level_content/props/broken_pieces.h"
#include "templates/level_content/props/prop_model.h"
#include "templates/modes/mech/mech_mode.h"

// The mech's course: a gate in the middle of the base's upper wall, behind it a road over the ice, and a
// hangar at the end.
namespace game {
namespace {
constexpr float kGateWidth = 4, kGateHeight = 2.2f;
constexpr float kRunUp = 6;      // metres from the gate to where the mech walks at its ordinary speed
constexpr float kRoad = 13;      // metres wide
constexpr float kOutside = 160;  // width of the snow in metres; its ends fade into the mist
constexpr float kHangarDepth = 9;
constexpr Color kSteel = Color::Hex(0x8fa0bd), kDark = Color::Hex(0x353c52), kWarning = Color::Hex(0xffc53d);
constexpr Color kSnow = Color::Hex(0xeaf4fd), kRoadSnow = Color::Hex(0xcfe2f3), kTrack = Color::Hex(0xb9d1e6);
constexpr Color kIce = Color::Hex(0x9bd3f5), kFir = Color::Hex(0x3f7f86);

PropModel Gate() {
    PropModel gate;
    constexpr int kPlanks = 8;
    for (int i = 0; i < kPlanks; ++i) {
        const float width = kGateWidth / kPlanks;
        const float x = (static_cast<float>(i) + 0.5f) * width - kGateWidth / 2;
        for (int part = 0; part < 2; ++part)
            gate.Box((i + part) % 2 ? kWarning : kDark, {width - 0.03f, kGateHeight / 2 - 0.03f, 0.3f},
                     {x, static_cast<float>(part) * kGateHeight / 2, 0});
    }
    return gate;
}

void AddGate(SceneObject& course, MechShootingStart& start) {
    SceneObject& gate = AddPart(course, "Gate", Gate());
    BoxCollider& box = gate.AddComponent<BoxCollider>([](BoxCollider& made) {
        made.SetSize({kGateWidth, kGateHeight, 0.4f});
        made.SetCenter({0, kGateHeight / 2, 0});
    });
    Rigidbody& body = gate.AddComponent<Rigidbody>([](Rigidbody& made) {
        made.SetKinematic(true);
        made.SetMass(500);
    });
    SceneObject& pieces = AddPieces(gate, *gate.GetComponent<MeshRenderer>(), 16);
    PropsScript& prop = gate.AddComponent<PropsScript>([&](PropsScript& made) {
        made.audioPlace = AudioPlace::Destr_Wall;
        made.CanBeBroken = false;
        made.brokenParent = &pieces;
        made.clear = &gate;
    });
    start.startProp = &prop;
    start.startPropCollider = &box;
    start.startPropRb = &body;
}

// Returns numbers that look random but are the same each time.
float Drawn(int i, int salt) {
    const float wave =
        std::sin(static_cast<float>(i) * 12.9898f + static_cast<float>(salt) * 78.233f) * 437.5f;
    return wave - std::floor(wave);
}

Mesh Roadside(float length) {
    Mesh side;
    const Mesh fir = shapes::Cone(1.1f, 0, 2.6f, 7).Move({0, 1.9f, 0}).Paint(kFir);
    const Mesh cap = shapes::Cone(0.45f, 0, 1, 7).Move({0, 2.75f, 0}).Paint(kSnow);
    const Mesh cliff = shapes::Cone(1, 0.5f, 1, 6).Move({0, 0.5f, 0}).Flat().Paint(kIce);
    const int count = static_cast<int>(length / 2.2f);
    for (int i = 0; i < count; ++i) {
        const float away = kRoad / 2 + 0.8f + Drawn(i, 1) * 5;
        const Vec3 place{i % 2 ? away : -away, 0,
                         3 + length * static_cast<float>(i) / static_cast<float>(count)};
        const float size = 0.7f + 0.7f * Drawn(i, 2);
        if (i % 3 == 0) {
            side.Add(cliff, place, {0, 360 * Drawn(i, 3), 0}, {size * 1.3f, size * 1.8f, size * 1.3f});
        } else {
            side.Add(fir, place, {0, 360 * Drawn(i, 3), 0}, Vec3(size));
            side.Add(cap, place, kZero, Vec3(size));
        }
    }
    return side;
}

// Poles mark how far the mech can be dragged to the side; bars across the road make its speed visible.
PropModel RoadMarks(float length) {
    PropModel marks;
    for (float way = 4; way < length; way += 6) {
        marks.Box(kTrack, {6, 0.02f, 0.5f}, {0, 0.01f, way});
        for (const float side : {-1.0f, 1.0f})
            marks.Tube(kDark, 0.07f, 0.8f, {side * (kRoad / 2 - 0.3f), 0, way})
                .Box(Color::Hex(0xff6a2b), {0.2f, 0.3f, 0.2f}, {side * (kRoad / 2 - 0.3f), 0.6f, way});
    }
    return marks;
}

void AddOutside(SceneObject& course, float length) {
    const float whole = length + 30;
    const auto addScenery = [&](const char* name, const Mesh& mesh) {
        SceneObject& part = course.AddChild(name);
        part.SetStatic(true);
        AddModel(part, mesh.Share());
    };
    Mesh ground = shapes::Box({kOutside, 0.4f, whole}).Move({0, -0.25f, whole / 2 + 0.3f}).Paint(kSnow);
    // The ground is as high as the base's floor, and stands on a cliff of ice.
    ground.Add(shapes::Box({kOutside, kFoundationDepth, whole})
                   .Move({0, -kFoundationDepth / 2 - 0.3f, whole / 2 + 0.5f})
                   .Paint(kIce));
    ground.Add(shapes::Box({kRoad, 0.4f, whole}).Move({0, -0.22f, whole / 2 + 0.3f}).Paint(kRoadSnow));
    const Mesh drift = shapes::Disc(0, 1, 9).Paint(kSnow);
    for (int i = 0; i < static_cast<int>(length / 3); ++i)
        ground.Add(drift, {(Drawn(i, 4) - 0.5f) * kRoad, 0.005f, 3 * static_cast<float>(i) + 2}, kZero,
                   {0.6f + 1.8f * Drawn(i, 5), 1, 0.5f + Drawn(i, 6)});
    addScenery("Snow", ground);
    addScenery("Roadside", Roadside(length));
    AddPart(course, "Marks", RoadMarks(length)).SetStatic(true);

    // A floor on which debris lies; no character walks there.
    SceneObject& floor = course.AddChild("Floor");
    floor.SetLayer(layers::kIgnored);
    floor.SetStatic(true);
    floor.AddComponent<BoxCollider>([=](BoxCollider& box) {
        box.SetSize({kOutside, 0.5f, whole});
        box.SetCenter({0, -0.25f, whole / 2});
    });
}

PropModel Hangar() {
    PropModel hangar;
    for (const float side : {-1.0f, 1.0f})
        hangar.Box(kSteel, {2.4f, 4, kHangarDepth}, {side * 4.4f, 0, kHangarDepth / 2})
            .Box(kWarning, {0.5f, 4.2f, 0.4f}, {side * 3.2f, 0, 0})
            .Box(kSteel, {3.5f, 4, 0.6f}, {side * 7.3f, 0, 1});
    hangar.Box(kDark, {6.4f, 0.05f, kHangarDepth}, {0, 0, kHangarDepth / 2});
    hangar.Box(kSteel, {8.8f, 4, 0.6f}, {0, 0, kHangarDepth});
    return hangar.Shining().Box(Color::Hex(0x3fe08c), {6, 0.06f, 0.4f}, {0, 0.03f, -0.4f});
}

SceneObject& AddPlace(SceneObject& course, const char* name, float along) {
    SceneObject& place = course.AddChild(name);
    place.SetLocalPosition({0, 0, along});
    return place;
}

void BuildCourse(SceneObject& object, const ThingSettings& settings) {
    const float length = settings.Number("length", 150);
    if (length < 30) settings.Complain("length", "30 metres or more");
    AddOutside(object, length);
    AddPart(object, "Hangar", Hangar(), {0, 0, length}).SetStatic(true);
    object.AddComponent<MechShootingStart>([&](MechShootingStart& start) {
        AddGate(object, start);
        start.startAnchor = &AddPlace(object, "Start", kRunUp);
    });
    object.AddComponent<MechShootingFinish>([&](MechShootingFinish& finish) {
        finish.finishAnchor = &AddPlace(object, "Finish", length - 8);
        finish.exitEntrance = &AddPlace(object, "Entrance", length);
        finish.exitAnchor = &AddPlace(object, "Inside", length + kHangarDepth - 3);
    });
}
}  // namespace

void AddMechCourse(ThingCatalogue& catalogue) { catalogue.Add("mech_course", BuildCourse); }

}  // namespace game
