#include "templates/events/tower/tower_hub.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/graphic.h"
#include "engine/canvas/scroll_view.h"
#include "engine/render/camera.h"
#include "engine/render/directional_light.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene.h"
#include "game/character/camera_controller.h"
#include "game/character/character.h"
#include "game/core/look/color_scheme.h"
#include "game/events/tower/event_flow_pack.h"
#include "game/events/tower/hub_cabin.h"
#include "game/events/tower/hub_camera.h"
#include "game/events/tower/tower_controller.h"
#include "game/events/tower/tower_mode.h"
#include "game/events/tower/tower_scroll.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/road/locations/location_settings.h"
#include "game/weapons/visuals/reach_rings.h"
#include "templates/events/tower/tower_parts.h"
#include "templates/events/tower/tower_surroundings.h"
#include "templates/level/flow/level_frame.h"

namespace game {
namespace {

using namespace tower;

constexpr Vec3 kEye{0, 1.6f, -32};  // the camera, relative to the foot of a tower
// The place of a finished tower. The next one, at the origin, is seen behind it.
constexpr Vec3 kOldTower{-17, 0, -26};
constexpr Vec3 kFireworks{0, 9, 1};  // relative to the last floor
constexpr int kBelowSigns = 0;       // drawing order of the surface that the player drags
constexpr float kScrollView = 100, kScrollContent = 800;  // heights, in canvas units

// An invisible surface over the whole screen. The player scrolls by dragging it wherever there is no sign.
void AddScroll(Scene& scene, Camera& camera) {
    SceneObject& screen = scene.Create("Tower scroll");
    screen.AddComponent<Canvas>([&](Canvas& canvas) {
        canvas.kind = Canvas::Kind::Camera;
        canvas.order = kBelowSigns;
        canvas.camera = &camera;
    });
    RectTransform& view = AddRect(screen, "View").SetSizeDelta({Canvas::kReference.x, kScrollView});
    view.Object().AddComponent<TouchArea>();
    AddRect(view, "Everywhere").SetSizeDelta(Vec2(8000)).Object().AddComponent<TouchArea>();
    RectTransform& content = AddRect(view, "Content").SetSizeDelta({Canvas::kReference.x, kScrollContent});
    ScrollView& scroll =
        view.Object().AddComponent<ScrollView>([&](ScrollView& part) { part.content = &content; });
    screen.AddComponent<UIEventTowerScroll>([&](UIEventTowerScroll& part) { part.scrollRect = &scroll; });
}

SceneObject& AddFoot(Scene& scene, const char* name, Vec3 place) {
    SceneObject& foot = scene.Create(name);
    foot.SetPosition(place);
    return foot;
}

}  // namespace

void BuildTowerHub(Scene& scene) {
    BuildLevelFrame(scene);
    scene.FindAll<GameModeController>().front()->gameModes.push_back(std::make_unique<GameModeEventTower>());
    AddScenery(scene);

    SceneObject& first = AddFoot(scene, "Tower", kZero);
    SceneObject& second = AddFoot(scene, "Finished tower", kOldTower);
    for (SceneObject* tower : {&first, &second}) AddPodium(*tower);
    ElevatorController &elevator = AddCabin(first), &secondElevator = AddCabin(second);
    SceneObject& hero = scene.FindAll<Character>().front()->Object();
    hero.SetParent(elevator.characterParent.Get(), false);
    elevator.character = &hero;
    for (WeaponRadiusShower* reach : hero.GetComponentsInChildren<WeaponRadiusShower>(true))
        reach->Object().SetActive(false);  // the weapon's range is of no use in the cabin
    SceneObject& floorAbove = AddFoot(scene, "One floor up", kUp * kFloorHeight);
    SceneObject& start = AddFoot(scene, "View", kEye);

    SceneObject& hub = scene.Create("Hub");
    Camera& eye = *scene.FindAll<CameraController2>().front()->cameraObj;
    CameraController& camera = hub.AddComponent<CameraController>([&](CameraController& part) {
        part.startPoint = &start;
        part.camera = &eye;
    });
    hub.AddComponent<LightController>(
        [&](LightController& light) { light.light = scene.FindAll<DirectionalLight>().front(); });
    ParticleSystem& fireworks = AddFireworks(hub);
    AddScroll(scene, eye);
    hub.AddComponent<TowerController>([&](TowerController& controller) {
        controller.firstTowerTransform = &first;
        controller.levelOffset = &floorAbove;
        controller.prefabsData = FloorTemplates();
        controller.elevator = &elevator;
        controller.camera = &camera;
        controller.fireWorks = &fireworks;
        controller.lockedLevelWidgetPrefab = &FogTemplate();
        controller.secondTower = &second;
        controller.secondTowerTransform = &second;
        controller.secondElevator = &secondElevator;
        controller.cameraOffset = kEye;
        controller.fireworksShift = kFireworks;
    });
}

void SetUpTowers() {
    EventFlowPack& towers = EventFlowPack::Shared();
    if (!towers.location)
        throw DataError("content/packs/tower_event.json", "location", "expected the name of a location");
    static const LocationSettings evening = [&] {
        LocationSettings location = *towers.location;
        location.name = "tower";
        location.colorScheme = &ColorScheme::Get("tower");
        location.additionalColorSchemes.clear();
        for (LocationSettings::PrefabChangeElement& change : location.prefabChange)
            if (change.original == "street_background") change.newPrefab = &TowerSurroundings();
        return location;
    }();
    towers.location = &evening;
}

}  // namespace game
