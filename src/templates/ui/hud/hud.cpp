#include "templates/ui/hud/hud.h"

#include "engine/canvas/canvas_group.h"
#include "game/base/fps_counter.h"
#include "game/character/joystick.h"
#include "game/character/steering.h"
#include "game/road/progression/level_progress_node_handler.h"
#include "game/ui/hud/boss_fight_label.h"
#include "game/ui/hud/boss_hp_bar.h"
#include "game/ui/hud/elevator_opened_announcer.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/goal_counter.h"
#include "game/ui/hud/level_progress_node.h"
#include "game/ui/hud/ui_controller.h"
#include "game/ui/transition/transition.h"
#include "templates/ui/hud/hud_parts.h"
#include "templates/widgets/canvases.h"
#include "templates/widgets/look.h"
#include "templates/widgets/overlays.h"

namespace game {
namespace {
constexpr float kRing = 320, kKnob = 150;
constexpr float kStickHeight = 420;   // height of the resting ring above the lower edge
constexpr Color kUnseen{1, 1, 1, 0};  // until the player touches the screen
}  // namespace

FloatingJoystick& AddJoystick(RectTransform& screen) {
    RectTransform& area = AddRect(screen, "Stick").Stretch();
    area.Object().AddComponent<SteeringArea>();
    area.Object().AddComponent<CanvasGroup>();
    Image& ring = AddDisc(area, "Ring", kRing, kUnseen, {.outline = 10, .outlineColor = kInk});
    ring.Rectangle().SetAnchors({0.5f, 0}).SetAnchoredPosition({0, kStickHeight});
    Image& knob = AddDisc(ring.Rectangle(), "Knob", kKnob, kUnseen,
                          {.below = Color::Hex(0xD3DDF5), .outline = 8, .outlineColor = kInk});
    return area.Object().AddComponent<FloatingJoystick>([&](FloatingJoystick& stick) {
        stick.background = &ring.Rectangle();
        stick.handle = &knob.Rectangle();
    });
}

namespace {

// A part of the HUD that only shows: touches go through it to the stick.
CanvasGroup& MakeGroup(RectTransform& rect) {
    return rect.Object().AddComponent<CanvasGroup>([](CanvasGroup& group) { group.blocksTouches = false; });
}

const Template& FpsCounter() {
    static const Template counter{
        "Pictures a second", [](SceneObject& object) {
            RectTransform& place =
                object.AddComponent<RectTransform>().Attach({1, 0}).SetSizeDelta({300, 60});
            Text& text = AddLabel(place, "", kSmallText);
            object.AddComponent<FpsCounterAlt>([&](FpsCounterAlt& part) { part.text = &text; });
        }};
    return counter;
}
}  // namespace

void BuildHud(Scene& scene) {
    RectTransform& screen = AddCanvas(scene, "HUD", CanvasOrder::Hud);
    FloatingJoystick& joystick = AddJoystick(screen);
    AddWorldWidgets(screen);
    AddTemperatureBar(screen);
    RectTransform& column = AddSafeColumn(screen);
    UILevelProgessNode& strip = AddLevelProgressStrip(column);
    screen.Object().AddComponent<LevelProgressNodeHandler>(
        [&](LevelProgressNodeHandler& handler) { handler.levelProgressNode = &strip; });
    AddCountDown(column);
    AddIceBaseLevelCounter(column);

    UIConnector& connector = screen.Object().AddComponent<UIConnector>([&](UIConnector& parts) {
        parts.uiBossHPBar = &AddBossBar(column);
        parts.uiBossHPBarTesla = &AddTeslaBossBar(column);
        parts.goalCounters = AddGoalCounters(column);
        parts.bossFightLabel = &AddBossFightLabel(column);
        parts.elevatorOpenedAnnouncer = &AddElevatorOpenedAnnouncer(column);
        parts.uiGameMenu = &AddGameMenu(screen);
        parts.uiTransition = &AddTransition(scene);
    });
    screen.Object().AddComponent<UIController>([&](UIController& controller) {
        controller.flash = connector.uiGameMenu->flash;
        controller.joystick = &joystick;
        controller.uiGroups = {&MakeGroup(column), connector.uiGameMenu->canvasGroup};
        controller.fpsCounterPrefab = &FpsCounter();
    });
}

}  // namespace game
