#include "framework/level/flow/elevators.h"

#include "engine/physics/collider.h"
#include "engine/physics/layers.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "framework/level/layout/thing_catalogue.h"
#include "templates/things/things.h"

// The cabins at both ends of a level. Each stands in a gap of the wall, two metres wide and deep, where the
// floor plan is left blank. The entrance lies at the level's near end, its place is the middle of the cabin;
// the exit at the far end, its place is the middle of the threshold.
namespace game {
namespace {
constexpr float kWidth = 2, kDepth = 2, kHeight = 1.9f;
constexpr float kShaft = 5;  // metres of it that can be seen

struct Paint {
    std::shared_ptr<Material> metal = std::make_shared<Material>("surface", Color::Hex(0xe8edf5));
    std::shared_ptr<Material> dark = std::make_shared<Material>("surface", Color::Hex(0x2c3350));
    std::shared_ptr<Material> door = std::make_shared<Material>("surface", Color::Hex(0xffc247));
    std::shared_ptr<Material> open = std::make_shared<Material>("unlit", Color::Hex(0x3ee08a));
    std::shared_ptr<Material> closed = std::make_shared<Material>("unlit", Color::Hex(0xff5a5a));
};
const Paint& GetPaint() {
    static const Paint paint;
    return paint;
}

SceneObject& AddPart(SceneObject& parent, const char* name, const Mesh& mesh,
                     std::shared_ptr<Material> material, Vec3 position = kZero) {
    SceneObject& part = parent.AddChild(name);
    part.SetLocalPosition(position);
    part.AddComponent<MeshRenderer>(
        [&](MeshRenderer& renderer) { renderer.Set(std::make_shared<Mesh>(mesh), std::move(material)); });
    return part;
}

// Floor, back and sides; open to the front and to the top, so that the camera sees who is inside. `back`: 1
// when the cabin lies before the threshold's forward, -1 behind it.
SceneObject& AddCabin(SceneObject& parent, float back) {
    const float middle = back * kDepth / 2;
    Mesh mesh = shapes::BeveledBox({kWidth - 0.1f, 0.2f, kDepth - 0.06f}, 0.03f).Move(Vec3{0, -0.1f, middle});
    mesh.Add(shapes::BeveledBox({kWidth - 0.1f, kHeight, 0.1f}, 0.03f),
             Vec3{0, kHeight / 2, back * (kDepth - 0.08f)});
    for (const float side : {-1.0f, 1.0f})
        mesh.Add(shapes::BeveledBox({0.1f, kHeight, kDepth - 0.1f}, 0.03f),
                 Vec3{side * (kWidth / 2 - 0.1f), kHeight / 2, middle});
    SceneObject& cabin = AddPart(parent, "cabin", mesh, GetPaint().metal);
    AddPart(cabin, "mat", shapes::BeveledBox({kWidth - 0.6f, 0.04f, kDepth - 0.6f}, 0.02f), GetPaint().dark,
            {0, 0.01f, middle});
    return cabin;
}

void AddShaft(SceneObject& parent, float back) {
    Mesh mesh;
    const float near = 0, far = back * kDepth, x = kWidth / 2;
    const float front = std::min(near, far), rear = std::max(near, far);
    mesh.AddQuad({-x, -kShaft, rear}, {-x, 0, rear}, {x, 0, rear}, {x, -kShaft, rear});
    mesh.AddQuad({x, -kShaft, front}, {x, 0, front}, {-x, 0, front}, {-x, -kShaft, front});
    mesh.AddQuad({-x, -kShaft, front}, {-x, 0, front}, {-x, 0, rear}, {-x, -kShaft, rear});
    mesh.AddQuad({x, -kShaft, rear}, {x, 0, rear}, {x, 0, front}, {x, -kShaft, front});
    mesh.AddQuad({-x, -kShaft, front}, {-x, -kShaft, rear}, {x, -kShaft, rear}, {x, -kShaft, front});
    AddPart(parent, "shaft", mesh, GetPaint().dark).SetStatic(true);
}

SceneObject& AddDoor(SceneObject& parent, const char* name, float side) {
    const Mesh panel = shapes::BeveledBox({kWidth / 2 - 0.04f, kHeight - 0.2f, 0.1f}, 0.03f);
    return AddPart(parent, name, panel, GetPaint().door, {side * kWidth / 4, (kHeight - 0.2f) / 2, 0});
}

void AddFrame(SceneObject& parent, std::shared_ptr<Material> lamp) {
    Mesh posts;
    for (const float side : {-1.0f, 1.0f})
        posts.Add(shapes::BeveledBox({0.22f, kHeight + 0.15f, 0.3f}, 0.04f),
                  Vec3{side * (kWidth / 2 + 0.06f), (kHeight + 0.15f) / 2, 0});
    AddPart(parent, "posts", posts, GetPaint().metal);
    AddPart(parent, "lamp", shapes::RoundedBox({kWidth + 0.34f, 0.16f, 0.34f}, 0.06f), std::move(lamp),
            {0, kHeight + 0.2f, 0});
}

SceneObject& AddPlace(SceneObject& parent, Vec3 position, float yaw) {
    SceneObject& place = parent.AddChild("place");
    place.SetLocalPosition(position);
    place.SetLocalRotation(Yaw(yaw));
    return place;
}

// Room for three in a row, row by row from the back.
std::vector<Ref<SceneObject>> AddPlaces(SceneObject& parent, float back, float yaw) {
    std::vector<Ref<SceneObject>> places;
    places.push_back(&AddPlace(parent, {0, 0, back * 1.1f}, yaw));
    for (const float depth : {1.5f, 1.0f, 0.5f, 1.25f, 0.75f})
        for (const float side : {-0.55f, 0.55f})
            places.push_back(&AddPlace(parent, {side, 0, back * depth}, yaw));
    return places;
}

void BuildStart(SceneObject& object, const ThingSettings&) {
    SceneObject& threshold = object.AddChild("threshold");
    threshold.SetLocalPosition({0, 0, kDepth / 2});
    AddShaft(threshold, -1);
    SceneObject& cabin = AddCabin(threshold, -1);
    AddFrame(threshold, GetPaint().open);
    SceneObject& left = AddDoor(threshold, "left door", -1);
    SceneObject& right = AddDoor(threshold, "right door", 1);
    const auto places = AddPlaces(cabin, -1, 0);
    object.AddComponent<ElevatorStart>([&](ElevatorStart& elevator) {
        elevator.cabine = &cabin;
        elevator.doorL = &left;
        elevator.doorR = &right;
        elevator.spawnTransform = places;
    });
}

Mesh Arrow() {
    const Vec2 outline[] = {{0, 0.35f}, {0.4f, -0.05f}, {0.4f, -0.3f},
                            {0, 0.1f},  {-0.4f, -0.3f}, {-0.4f, -0.05f}};
    return shapes::Extrude(outline, 0.03f);
}

Mesh NoEntrySign() {
    Mesh sign = shapes::Cylinder(0.42f, 0.08f, 24, 0.02f).Paint(Color::Hex(0xe8394a));
    return sign.Add(shapes::BeveledBox({0.56f, 0.1f, 0.16f}, 0.02f).Paint(kWhite)).Rotate({-60, 0, 0});
}

void BuildExit(SceneObject& object, const ThingSettings&) {
    AddShaft(object, 1);
    SceneObject& cabin = AddCabin(object, 1);
    AddFrame(object, GetPaint().open);
    SceneObject& left = AddDoor(object, "left door", -1);
    SceneObject& right = AddDoor(object, "right door", 1);
    const auto places = AddPlaces(cabin, 1, 180);

    std::vector<Ref<MeshRenderer>> arrows;
    for (const float distance : {-0.9f, -1.6f})
        arrows.push_back(AddPart(object, "arrow", Arrow(), GetPaint().open, {0, 0.01f, distance})
                             .GetComponent<MeshRenderer>());
    static const auto signPaint = std::make_shared<Material>("surface");
    SceneObject& sign = AddPart(object, "no entry", NoEntrySign(), signPaint, {0, kHeight + 0.75f, 0});
    sign.SetActive(false);

    // The doors hold who may not enter; who may has touched the mat before he reaches them.
    object.AddChild("doorway").AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetSize({kWidth, kHeight, 0.3f});
        box.SetCenter({0, kHeight / 2, 0.05f});
    });
    object.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetTrigger(true);
        box.SetSize({kWidth - 0.2f, 1, 0.8f});
        box.SetCenter({0, 0.5f, -0.5f});
    });
    object.AddComponent<ElevatorEnd>([&](ElevatorEnd& exit) {
        exit.cabine = &cabin;
        exit.doorL = &left;
        exit.doorR = &right;
        exit.arrows = arrows;
        exit.arrowsNegativeMaterial = GetPaint().closed;
        exit.negativeSign = &sign;
        exit.relativeUserPos0 = {0, 0, -0.7f};
        exit.userSpeedToPos0 = 4;
        exit.userSpeedToPos1 = 3;
        exit.usersEndTransforms = places;
    });
}
}  // namespace

void AddLevelEnds(ThingCatalogue& catalogue) {
    catalogue.Add("entrance", BuildStart);
    catalogue.Add("exit", BuildExit);
}

}  // namespace game
