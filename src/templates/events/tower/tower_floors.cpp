#include <array>

#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/tweens/object_tweens.h"
#include "game/events/tower/floor_panel.h"
#include "game/events/tower/tower_floor.h"
#include "templates/events/tower/tower_parts.h"
#include "templates/level_content/props/prop_model.h"

namespace game::tower {
namespace {

constexpr Color kDimmed = Color::Hex(0x1d1b4a);
constexpr Vec3 kFloorView{0, 2.2f, -24};  // the camera, relative to a floor that it shows alone

std::shared_ptr<Material> Dusk(float shine) {
    auto paint = std::make_shared<Material>("dusk");
    paint->SetFloat("_Shine", shine);
    paint->SetColor("_FlatRimColor", kVolt);
    return paint;
}

// --- the building

void AddWalls(SceneObject& floor) {
    constexpr float kMiddle = (kRoomLeft + kRoomRight) / 2, kWidth = kRoomRight - kRoomLeft;
    PropModel walls;
    walls.Box(kStone, {kWidth + 0.5f, 0.35f, kRoomDepth + 0.5f}, {kMiddle, -0.36f, kRoomDepth / 2});
    walls.Box(kEdgeStone, {kWidth + 0.7f, 0.16f, 0.3f}, {kMiddle, -0.2f, -0.12f});
    for (const float x : {kRoomLeft - 0.2f, kRoomRight + 0.2f}) {
        walls.Box(kStone, {0.4f, kFloorHeight - 0.36f, kRoomDepth}, {x, 0, kRoomDepth / 2 + 0.1f});
        walls.Box(kEdgeStone, {0.26f, kFloorHeight - 0.36f, 0.2f}, {x, 0, 0});
    }
    // The board that the sign hangs on.
    walls.Box(kDimmed, {kWidth + 0.1f, kFloorHeight - kRoomHeight - 0.36f, 0.5f},
              {kMiddle, kRoomHeight, 0.35f});
    walls.Shining().Box(kNeon, {kWidth + 0.1f, 0.07f, 0.08f}, {kMiddle, kRoomHeight - 0.02f, 0.04f});
    walls.Box(kNeon, {kWidth + 0.4f, 0.06f, 0.06f}, {kMiddle, -0.02f, -0.28f});
    AddPainted(floor, "walls", *walls.Share());
}

// The rails along which the cabin rides.
void AddRails(SceneObject& floor) {
    PropModel rails;
    for (const float x : {-0.75f, 0.75f})
        rails.Box(kEdgeStone, {0.16f, kFloorHeight, 0.16f}, {kCabinX + x, -0.3f, 2});
    for (const float y : {0.6f, 3.8f}) rails.Box(kStone, {1.7f, 0.2f, 0.2f}, {kCabinX, y, 2.05f});
    rails.Shining();
    for (const float y : {0.66f, 3.86f}) rails.Box(kVolt, {0.5f, 0.08f, 0.05f}, {kCabinX, y, 1.93f});
    AddPart(floor, "rails", rails).GetComponent<MeshRenderer>()->castsShadows = false;
}

void BuildFloor(SceneObject& floor, GameModeType mode) {
    SceneObject& walls = floor.AddChild("building");
    AddWalls(walls);
    AddRails(floor);
    SceneObject& waiting = floor.AddChild("waiting");
    AddRoom(waiting, mode, false);
    SceneObject& won = floor.AddChild("won");
    AddRoom(won, mode, true);
    won.SetActive(false);
    if (mode == GameModeType::EventBoss) AddCrown(floor);
    SceneObject& view = floor.AddChild("view");
    view.SetLocalPosition(kFloorView);
    UICellOverhead& sign = AddFloorSign(floor);
    floor.AddComponent<Cell>([&](Cell& cell) {
        cell.rewardCanvas = &sign;
        cell.completedRoot = &won;
        cell.uncompletedRoot = &waiting;
        cell.wallRoot = &walls;
        cell.wallsActiveColor = Color::Hex(0xffc46b, 0.3f);
        cell.wallsDisabledColor = Color::Hex(0x23205a, 0.55f);
        cell.silhouetteColorDisabled = Color::Hex(0x252260, 0.86f);
        cell.cameraRootBoss = &view;
    });
}

template <GameModeType Mode>
const Template& Floor() {
    static const Template floor{"Floor", [](SceneObject& object) { BuildFloor(object, Mode); }};
    return floor;
}

// --- clouds in front of floors that the player can't reach yet

void AddClouds(SceneObject& fog, Color light, Color shade) {
    constexpr float kReach = 0.5f;              // metres that a bank of clouds drifts to either side
    constexpr std::array kSeconds{5.5f, 7.0f};  // seconds from one end of the drift to the other
    for (const int bank : {0, 1}) {
        SceneObject& clouds =
            AddPuffs(fog, {.width = 9.6f, .height = 3.4f, .size = 4.3f, .count = 15, .seed = bank + 3},
                     bank ? shade : light, shade);
        const float side = bank ? kReach : -kReach;
        clouds.SetLocalPosition({-1.1f - side, 1.9f, -0.7f - 0.5f * static_cast<float>(bank)});
        tween::MoveLocalBy(clouds, {2 * side, 0, 0}, kSeconds[static_cast<size_t>(bank)])
            .SetEase(Ease::InOutSine)
            .SetLoops(kEndless, Loop::BackAndForth);
    }
}

}  // namespace

const std::shared_ptr<Material>& RoomPaint() {
    static const auto paint = Dusk(0);
    return paint;
}
const std::shared_ptr<Material>& LampPaint() {
    static const auto paint = Dusk(1);
    return paint;
}

SceneObject& AddPainted(SceneObject& parent, std::string name, const Mesh& mesh) {
    SceneObject& part = parent.AddChild(std::move(name));
    part.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.SetMesh(mesh.Share());
        renderer.SetSharedMaterials({RoomPaint(), LampPaint()});
        renderer.castsShadows = renderer.receivesShadows = false;
    });
    return part;
}

const std::vector<Builder::GameModePrefabData>& FloorTemplates() {
    using enum GameModeType;
    static const std::vector<Builder::GameModePrefabData> floors{
        {Default, &Floor<Default>()},
        {Shop, &Floor<Shop>()},
        {Boss, &Floor<Boss>()},
        {GemRush, &Floor<GemRush>()},
        {Hostages, &Floor<Hostages>()},
        {Stealth, &Floor<Stealth>()},
        {Sniper, &Floor<Sniper>()},
        {MiniBoss, &Floor<MiniBoss>()},
        {ZombieInfection, &Floor<ZombieInfection>()},
        {ZombieSurvival, &Floor<ZombieSurvival>()},
        {EventBoss, &Floor<EventBoss>()},
        {EventShop, &Floor<EventShop>()},
    };
    return floors;
}

void AddPodium(SceneObject& tower) {
    constexpr float kMiddle = (kRoomLeft + kRoomRight) / 2, kTop = -0.36f;
    const Color stone = Lerp(kStone, kDimmed, 0.25f), lamp = Color::Hex(0xffd98a);
    const auto on = [&](float height) { return kTop - height; };
    PropModel podium;
    podium.Box(stone, {8.8f, kPodium, 4.2f}, {kMiddle, on(kPodium), 2})
        .Box(kEdgeStone, {9.6f, 0.5f, 4.8f}, {kMiddle, on(0.5f), 1.9f});
    podium.Box(kEdgeStone, {10.4f, 0.5f, 5.6f}, {kMiddle, on(kPodium), 1.4f})
        .Box(kStone, {11.6f, 0.25f, 7}, {kMiddle, on(kPodium), 1});
    for (const float x : {-3.9f, -1.75f, 1.75f, 3.9f})
        podium.Tube(kEdgeStone, 0.28f, kPodium - 1, {kMiddle + x, on(kPodium) + 0.5f, -0.45f});
    podium.Box(kDimmed, {3, 4.2f, 0.3f}, {kMiddle, on(kPodium) + 0.5f, -0.1f})
        .Box(kNeon, {3.9f, 0.3f, 1.5f}, {kMiddle, on(kPodium) + 4.9f, -0.8f}, {10, 0, 0});
    for (int step = 0; step < 3; ++step) {
        const auto part = static_cast<float>(step);
        podium.Box(Lerp(kEdgeStone, stone, part / 3), {3.4f + part * 0.7f, 0.17f, 0.62f},
                   {kMiddle, on(kPodium) + 0.34f - 0.17f * part, -1.7f - 0.5f * part});
    }
    podium.Shining();
    for (const float x : {-0.7f, 0.7f})
        podium.Box(lamp, {1.25f, 3.8f, 0.1f}, {kMiddle + x, on(kPodium) + 0.5f, -0.28f});
    for (const float x : {-2.85f, 2.85f})
        for (const float y : {1.3f, 4.2f})
            podium.Box(Lerp(lamp, kNeon, 0.3f), {1, 1.9f, 0.1f}, {kMiddle + x, on(kPodium) + y, -0.12f});
    podium.Box(kVolt, {9.5f, 0.08f, 0.08f}, {kMiddle, on(0.28f), -0.52f});
    AddPart(tower, "podium", podium);
    // The shaft, down to the street.
    PropModel shaft;
    for (const float x : {-0.75f, 0.75f})
        shaft.Box(kEdgeStone, {0.16f, kPodium, 0.16f}, {kCabinX + x, on(kPodium), 2});
    AddPart(tower, "shaft", shaft.Box(kStone, {2.6f, 0.6f, 2.6f}, {kCabinX, on(kPodium), 1}));
}

const Template& FogTemplate() {
    static const Template fog{
        "Fog", [](SceneObject& object) {
            const auto add = [&](const char* name, Color light, Color shade) -> SceneObject& {
                SceneObject& clouds = object.AddChild(name);
                AddClouds(clouds, light, shade);
                return clouds;
            };
            SceneObject& clouds = add("clouds", Color::Hex(0xcdbcff, 0.8f), Color::Hex(0x8f86e0, 0.7f));
            SceneObject& storm = add("storm", Color::Hex(0x9a88f0, 0.8f), Color::Hex(0x4a3fa0, 0.75f));
            object.AddComponent<UILockedLevelWidget>([&](UILockedLevelWidget& widget) {
                widget.fog = &clouds;
                widget.bossFog = &storm;
            });
        }};
    return fog;
}

}  // namespace game::tower
