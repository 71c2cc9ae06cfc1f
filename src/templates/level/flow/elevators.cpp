#include "game/level/flow/elevators.h"

#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/core/play/flat_heights.h"
#include "game/level/flow/exit_locks.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/hostages/hostage_spawner.h"
#include "templates/level/flow/level_ends.h"
#include "templates/level_content/devices/circuit.h"
#include "templates/level_content/hostages/hostages.h"
#include "templates/level_content/props/prop_model.h"

// The cabins at both ends of a level. Each stands in a gap of the wall, two metres wide and deep, where the
// floor plan is left blank. The entrance lies at the level's near end, its place is the middle of the cabin;
// the exit at the far end, its place is the middle of the threshold.
namespace game {
namespace {
constexpr float kWidth = kLevelEndWidth, kDepth = kLevelEndDepth;
constexpr float kHeight = 1.35f;     // hardly higher than the walls, so that the camera sees who is inside
constexpr float kDoorDepth = 0.12f;  // metres that the doors stand back, so that they slide into the walls

constexpr Color kMetal = Color::Hex(0xe9eef6), kEdge = Color::Hex(0xaab6cb), kDark = Color::Hex(0x2f3858);
constexpr Color kSteel = Color::Hex(0x8fa0bd), kYellow = Color::Hex(0xffc53d);

// The cabin's model: open towards +Z and at the top, with its origin in the middle.
PropModel Cabin() {
    PropModel cabin;
    const float x = kWidth / 2 - 0.09f, z = kDepth / 2 - 0.09f;
    // The cabin ends before the doors, since it moves up past them.
    constexpr float kLength = kDepth - 0.03f - kDoorDepth - 0.06f, kMiddle = (kLength - kDepth) / 2 + 0.03f;
    cabin.Box(kEdge, {kWidth - 0.06f, 0.2f, kLength}, {0, -0.2f, kMiddle});
    cabin.Box(kDark, {kWidth - 0.4f, 0.03f, kDepth - 0.4f}, {0, 0, 0});
    for (const float stripe : {-0.4f, 0.0f, 0.4f})
        cabin.Box(Color::Hex(0x3d4870), {kWidth - 0.6f, 0.02f, 0.12f}, {0, 0.02f, stripe});
    cabin.Box(kMetal, {kWidth - 0.06f, kHeight, 0.12f}, {0, 0, -z});
    for (const float side : {-x, x}) {
        cabin.Box(kMetal, {0.12f, kHeight, kLength}, {side, 0, kMiddle});
        cabin.Box(kSteel, {0.05f, 0.06f, kDepth - 0.6f}, {side * 0.9f, 0.75f, 0});
    }
    cabin.Box(kSteel, {kWidth - 0.5f, 0.06f, 0.05f}, {0, 0.75f, -z * 0.9f});
    cabin.Shining().Box(Color::Hex(0xfff3cf), {kWidth - 0.3f, 0.04f, 0.03f},
                        {0, kHeight - 0.12f, -z + 0.07f});
    for (const float side : {-x, x})
        cabin.Box(Color::Hex(0xfff3cf), {0.08f, 0.04f, kDepth - 0.4f}, {side * 0.925f, kHeight - 0.12f, 0});
    return cabin;
}

PropModel Door() {
    PropModel door;
    const float width = kWidth / 2 - 0.02f;
    door.Box(kYellow, {width, kHeight - 0.12f, 0.1f}, {0, 0, 0});
    door.Box(kDark, {0.3f, 0.5f, 0.12f}, {0, 0.5f, 0});
    return door.Box(kMetal, {width - 0.1f, 0.1f, 0.12f}, {0, 0.08f, 0});
}

// Posts and a sill around the doors.
PropModel Frame() {
    PropModel frame;
    for (const float side : {-1.0f, 1.0f})
        frame.Box(kMetal, {0.22f, kHeight + 0.08f, 0.34f}, {side * (kWidth / 2 + 0.08f), 0, 0.06f});
    constexpr float kThickness = 0.035f;
    frame.Box(kSteel, {kWidth, kThickness, 0.42f}, {0, flat::kSill - kThickness, 0.02f});
    return frame;
}

SceneObject& AddDoor(SceneObject& parent, const char* name, float side, float z) {
    return AddPart(parent, name, Door(), {side * kWidth / 4, 0, z});
}

// Places for people who look at the doors: one in the middle, then two behind it. A hero who follows three
// hostages gets the fourth, where he hides none of them.
std::vector<Ref<SceneObject>> AddPlaces(SceneObject& cabin) {
    std::vector<Ref<SceneObject>> places;
    const auto add = [&](float x, float z) {
        SceneObject& place = cabin.AddChild("place");
        place.SetLocalPosition({x, 0, z});
        places.push_back(&place);
    };
    add(0, -0.1f);
    for (const float z : {-0.5f, 0.5f, 0.0f, -0.25f, 0.25f})
        for (const float x : {-0.55f, 0.55f}) add(x, z);
    return places;
}

void BuildStart(SceneObject& object, const ThingSettings&) {
    AddEndFloor(object, kZero);
    SceneObject& cabin = AddPart(object, "cabin", Cabin());
    AddPart(object, "frame", Frame(), {0, 0, kDepth / 2}).SetStatic(true);
    SceneObject& left = AddDoor(object, "left door", -1, kDepth / 2 - kDoorDepth);
    SceneObject& right = AddDoor(object, "right door", 1, kDepth / 2 - kDoorDepth);
    const auto places = AddPlaces(cabin);
    auto& start = object.AddComponent<ElevatorStart>([&](ElevatorStart& elevator) {
        elevator.cabine = &cabin;
        elevator.doorL = &left;
        elevator.doorR = &right;
        elevator.spawnTransform = places;
    });
    object.AddComponent<HostageElevatorSpawner>([&](HostageElevatorSpawner& spawner) {
        spawner.hostagePrefab = &kCarriedHostage;
        // The hero stands on the first place.
        spawner.spawnPlacement = [&start](int index) { return start.GetSpawnPlacement(index + 1); };
        spawner.raise = [&start](SceneObject& rider) { start.RaiseTransform(rider); };
    });
}

// Two arrows up, one over the other, upright and seen from both sides.
Mesh WayUp() {
    const Mesh arrow = ExitArrow(0.8f).Rotate({-90, 0, 0});
    Mesh arrows;
    for (const float height : {-0.12f, 0.18f})
        for (const float side : {0.0f, 180.0f}) arrows.Add(arrow, Vec3{0, height, 0}, {0, side, 0});
    return arrows;
}

void BuildElevatorEnd(SceneObject& object) {
    AddEndFloor(object, {0, 0, kDepth / 2});
    SceneObject& cabin = AddPart(object, "cabin", Cabin(), {0, 0, kDepth / 2}, 180);
    AddPart(object, "frame", Frame(), kZero, 180).SetStatic(true);
    AddPart(object, "shaft", PropModel().Box(kDark, {kWidth, 0.2f, kDepth}, {0, -2.6f, kDepth / 2}))
        .SetStatic(true);
    // Left and right as those inside see them.
    SceneObject& left = AddDoor(object, "left door", 1, kDoorDepth);
    SceneObject& right = AddDoor(object, "right door", -1, kDoorDepth);
    const auto places = AddPlaces(cabin);

    std::vector<Ref<MeshRenderer>> signals;
    for (const float side : {-1.0f, 1.0f})
        signals.push_back(AddSignal(object, shapes::BeveledBox({0.16f, 0.1f, 0.26f}, 0.03f),
                                    {side * (kWidth / 2 + 0.08f), kHeight + 0.12f, -0.06f}));
    signals.push_back(AddSignal(cabin, WayUp(), {0, 0.62f, -kDepth / 2 + 0.22f}));

    object.AddComponent<ElevatorEnd>([&](ElevatorEnd& exit) {
        exit.cabine = &cabin;
        exit.doorL = &left;
        exit.doorR = &right;
        exit.arrows = signals;
        AddWayIn(object, exit, kHeight);
        exit.usersEndTransforms = places;
    });
}

// A button or terminal on the exit's circuit, or the level's safe, may keep the exit locked.
void AddLocks(SceneObject& object, const ThingSettings& settings) {
    JoinCircuit(object, settings);
    if (object.GetComponent<Circuit>()) object.AddComponent<EndNodePowerDisabler>();
    if (settings.Flag("safe", false)) object.AddComponent<EndNodeSafeRestriction>();
}

void BuildExit(SceneObject& object, const ThingSettings& settings) {
    const std::string kind = settings.Text("kind", "elevator");
    if (kind == "elevator") {
        BuildElevatorEnd(object);
    } else if (kind == "helicopter") {
        BuildHelicopter(object);
    } else {
        settings.Complain("kind", "elevator or helicopter");
    }
    AddLocks(object, settings);
}
}  // namespace

void AddLevelEnds(ThingCatalogue& catalogue) {
    catalogue.Add("entrance", BuildStart);
    catalogue.Add("exit", BuildExit);
}

}  // namespace game
