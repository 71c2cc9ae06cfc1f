#include "templates/modes/frozen/frozen_mode.h"

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/mask.h"
#include "engine/scene/scene.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/intros/intros.h"
#include "game/modes/frozen/box_frozen.h"
#include "game/modes/frozen/frozen_door_controller.h"
#include "game/modes/frozen/frozen_mode.h"
#include "game/modes/frozen/rolling_slots.h"
#include "templates/level_content/hazards/cold.h"
#include "templates/modes/frozen/robots.h"
#include "templates/widgets/canvases.h"
#include "templates/widgets/look.h"

namespace game {
namespace {
constexpr Vec2 kReel{200, 200};  // canvas units; a card of a reel has the same size
constexpr int kReels = 5;

// Each reel rolls longer than the one before it.
UIRollingSlot::UIRollingSlotSettings ReelSettings(int reel) {
    UIRollingSlot::UIRollingSlotSettings settings;
    settings.RollDirection = {0, -1};
    settings.RollSpeed = 60;
    settings.RollSpeedMultiplier = Curve::Smooth({{0, 0.3f}, {0.2f, 1}, {0.7f, 0.9f}, {1, 0.25f}});
    settings.RollTime = 1.4f + 0.6f * static_cast<float>(reel);
    settings.InertiaPower = Curve::Smooth({{0, 0}, {0.3f, 1}, {0.65f, -0.3f}, {1, 0}});
    settings.InertiaTime = 0.45f;
    settings.InertiaMultiplier = 40;
    return settings;
}

UIRollingSlot& AddReel(RectTransform& row, int reel, int count) {
    RectTransform& place = AddRect(row, "Reel").SetSizeDelta(kReel + Vec2(24));
    const float middle = static_cast<float>(reel) - static_cast<float>(count - 1) / 2;
    place.SetAnchoredPosition({middle * (kReel.x + 40), 0});
    place.Object().AddComponent<Image>([](Image& ground) {
        ground.color = kSlate;
        ground.style = {.radius = 34, .below = kNight, .outline = 10, .outlineColor = kInk};
    });
    RectTransform& window = AddRect(place, "Window").SetSizeDelta(kReel);
    window.Object().AddComponent<Mask>([](Mask& mask) { mask.radius = 24; });
    return place.Object().AddComponent<UIRollingSlot>([&](UIRollingSlot& slot) { slot.slotRect = &window; });
}

// As many reels as the door has locks, in the lower part of the screen.
void AddReels(Scene& scene, int count) {
    RectTransform& column = AddSafeColumn(AddCanvas(scene, "HUD", CanvasOrder::Hud));
    RectTransform& row = AddRect(column, "Reels").SetSizeDelta({1040, 300});
    row.SetAnchoredPosition({0, -660});
    CanvasGroup& group =
        row.Object().AddComponent<CanvasGroup>([](CanvasGroup& made) { made.blocksTouches = false; });
    UIRollingSlots& reels = row.Object().AddComponent<UIRollingSlots>([&](UIRollingSlots& made) {
        for (int reel = 0; reel < count; ++reel) {
            made.rollingSlots.push_back(&AddReel(row, reel, count));
            made.rollingSlotSettings.push_back(ReelSettings(reel));
        }
    });
    row.Object().AddComponent<UIRollingSlotsWindow>([&](UIRollingSlotsWindow& window) {
        window.rollingSlots = &reels;
        window.canvasGroup = &group;
    });
    row.Object().SetLocalScale(std::min(1.4f, 4.2f / static_cast<float>(count)));
}
}  // namespace

void AddFrozenThings(ThingCatalogue& catalogue) {
    AddIceBoxes(catalogue);
    AddBossDoor(catalogue);
}

void AddFrozenMode(Scene& scene) {
    const std::vector<FrozenDoorController*> doors = scene.FindAll<FrozenDoorController>();
    if (doors.empty()) return;
    FrozenDoorController& door = *doors.front();
    door.robots = &Robots();
    for (BoxFrozen* box : scene.FindAll<BoxFrozen>()) door.frozenBoxes.push_back(box);
    AddSnowStorm(scene);
    AddReels(scene, std::clamp(door.locksCount, 1, kReels));
    auto mode = std::make_unique<GameModeFrozen>();
    mode->robots = &Robots();
    mode->frozenPerkObj = &kFrozenPerk;
    mode->frozenLevelIntro = &scene.Create("Frozen intro").AddComponent<FrozenLevelIntro>();
    scene.FindAll<GameModeController>().front()->gameModes.push_back(std::move(mode));
}

}  // namespace game
