#include "templates/tools/debug/debug_menu.h"

#include "engine/canvas/mask.h"
#include "engine/canvas/row.h"
#include "engine/canvas/scroll_view.h"
#include "engine/physics/collider.h"
#include "engine/scene/scene.h"
#include "game/base/debug_draw.h"
#include "game/base/gizmos_helper.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/rewards/level_reward_screens.h"
#include "game/tools/debug/debug_menu.h"
#include "game/tools/debug/debug_pages.h"
#include "game/tools/debug/enemy_spawner.h"
#include "game/tools/debug/hotkeys.h"
#include "game/tools/debug/log_view.h"
#include "game/tools/debug/marketing.h"
#include "game/tools/debug/testers.h"
#include "templates/tools/debug/debug_enemies.h"
#include "templates/tools/debug/debug_widgets.h"
#include "templates/widgets/buttons.h"
#include "templates/widgets/shared_screens.h"

namespace game {
namespace {

constexpr auto kOverAll = static_cast<CanvasOrder>(60);
constexpr float kHead = 100, kLogLine = 64, kDetails = 520;  // heights

// --- the log

void BuildLogLine(SceneObject& object) {
    RectTransform& place = object.AddComponent<RectTransform>().SetSizeDelta({900, kLogLine});
    RectTransform& seen = AddSeenPart(place);
    Image& ground = seen.Object().AddComponent<Image>();
    Text& title = AddPlainText(AddRect(seen, "Title").Stretch(12, 12, 4, 4), "", kSmallText * 0.8f, kInk);
    title.align = Align::Left;
    UIButton& button = MakeButton(place, seen);
    UIConsoleLogElement& line = object.AddComponent<UIConsoleLogElement>([&](UIConsoleLogElement& part) {
        part.titleText = &title;
        part.background = &ground;
    });
    button.Clicked.Add<&UIConsoleLogElement::OnClick>(&line);
}

RectTransform& AddLines(RectTransform& page) {
    RectTransform& view = AddRect(page, "View").Stretch(0, 0, kHead + kGap, kDetails + kGap);
    view.Object().AddComponent<TouchArea>();
    view.Object().AddComponent<Mask>();
    RectTransform& lines = AddRect(view, "Lines").SetAnchors({0, 1}, {1, 1}).SetPivot({0.5f, 1});
    lines.SetSizeDelta(Vec2(0)).SetAnchoredPosition(Vec2(0));
    lines.Object().AddComponent<Row>([](Row& row) {
        row.vertical = row.fitSize = row.fillBreadth = true;
        row.spacing = 4;
    });
    view.Object().AddComponent<ScrollView>([&](ScrollView& scroll) { scroll.content = &lines; });
    return lines;
}

Text& AddDetails(RectTransform& page) {
    RectTransform& box = AddRect(page, "Details").SetAnchors({0, 0}, {1, 0}).SetPivot({0.5f, 0});
    box.SetSizeDelta({0, kDetails}).SetAnchoredPosition({0, 0});
    Text& details =
        AddPlainText(AddRect(AddCard(box), "Text").Stretch(20, 20, 16, 16), "", kSmallText, kWhite);
    details.align = Align::Left;
    details.autoSizeMin = 16;
    return details;
}

SceneObject& AddLogPage(RectTransform& window) {
    static const Template kLine{"Message", &BuildLogLine};
    RectTransform& ground = AddRect(window, "Log").Stretch();
    DarkenDebugPage(ground);
    RectTransform& page = AddRect(AddSafeColumn(ground), "Page").Stretch(kEdge, kEdge, kEdge * 4, kEdge * 4);
    RectTransform& keys = AddRect(page, "Keys").SetAnchors({0, 1}, {1, 1}).SetPivot({0.5f, 1});
    keys.SetSizeDelta({0, kHead}).SetAnchoredPosition({0, 0});
    RectTransform& left = AddRect(keys, "Filter").Attach({0, 0.5f}).SetSizeDelta({480, kHead});
    RectTransform& right = AddRect(keys, "Clear").Attach({1, 0.5f}).SetSizeDelta({480, kHead});
    UIButton& filter = AddButton(left, {.label = "ALL", .look = kBlueKey, .textSize = kBodyText});
    UIButton& clear = AddButton(right, {.label = "CLEAR", .look = kRedKey, .textSize = kBodyText});

    RectTransform& lines = AddLines(page);
    Text& details = AddDetails(page);
    UIConsoleLogVisualiser& log = ground.Object().AddComponent<UIConsoleLogVisualiser>([&](auto& part) {
        part.logElementPrefab = &kLine;
        part.panel = &lines.Object();
        part.detailsText = &details;
        part.errorsOnlyBtnText = left.Object().GetComponentInChildren<Text>();
    });
    filter.Clicked.Add<&UIConsoleLogVisualiser::SwitchNonErrors>(&log);
    clear.Clicked.Add<&UIConsoleLogVisualiser::Clear>(&log);
    return ground.Object();
}

// --- the frame

void AddNotifier(RectTransform& screen) {
    RectTransform& place = AddRect(screen, "New errors").Attach({0, 1}).SetSizeDelta(Vec2(60));
    place.SetAnchoredPosition({kEdge, -kEdge});
    Image& dot = AddDisc(place, "Dot", 44, kRedKey.below);
    place.Object().AddComponent<UIConsoleErrorsNotifier>(
        [&](UIConsoleErrorsNotifier& part) { part.notifyDot = &dot.Object(); });
}

void AddRewardLog(RectTransform& screen) {
    RectTransform& place = AddRect(screen, "Rewards").Stretch(kEdge, kEdge, 400, 400);
    Text& text = AddLabel(place, "", kSmallText);
    text.align = Align::Left;
    place.Object().AddComponent<BossRewardLogger>([&](BossRewardLogger& log) { log.textField = &text; });
}

UIButton& AddPageKey(RectTransform& column, const char* name, Vec2 corner) {
    RectTransform& place = AddRect(column, name).Attach(corner).SetSizeDelta({200, kHead});
    place.SetAnchoredPosition({corner.x == 0 ? kEdge : -kEdge, kEdge / 2});
    UIButton& key = AddButton(place, {.icon = "back", .look = kBlueKey});
    key.leadsBack = false;
    return key;
}

void AddSceneName(RectTransform& column) {
    RectTransform& title = AddRect(column, "Scene").Attach({0, 1}).SetSizeDelta({640, kHead});
    Text& scene = AddLabel(title.SetAnchoredPosition({kEdge * 3, -kEdge / 2}), "", kSmallText);
    scene.align = Align::Left;
    title.Object().AddComponent<UISceneNameSetter>([&](UISceneNameSetter& part) { part.sceneName = &scene; });
}

void AddMenu(RectTransform& screen) {
    RectTransform& window = AddRect(screen, "Debug menu").Stretch();
    SceneObject& log = AddLogPage(window);
    RectTransform& frame = AddRect(window, "Frame").Stretch();
    RectTransform& column = AddSafeColumn(frame);

    UIButton& previous = AddPageKey(column, "Previous", {0, 0});
    UIButton& next = AddPageKey(column, "Next", {1, 0});
    next.scaleObjects.front()->Object().SetLocalRotation(FromEuler({0, 0, 180}));
    RectTransform& count = AddRect(column, "Page").Attach({0.5f, 0}).SetSizeDelta({240, kHead});
    Text& counter = AddLabel(count.SetAnchoredPosition({0, kEdge / 2}), "", kBodyText);
    AddSceneName(column);

    RectTransform& reset = AddRect(AddSafeColumn(window), "Reset").Attach({1, 1}).SetSizeDelta({260, 80});
    UIButton& clear = AddButton(reset.SetAnchoredPosition({-kEdge, -kEdge / 2}),
                                {.label = "RESET ALL", .look = kRedKey, .textSize = kSmallText});

    window.Object().AddComponent<UIDebugMenu>([&](UIDebugMenu& menu) {
        menu.generalParts = &frame.Object();
        menu.nextButton = &next;
        menu.prevButton = &previous;
        menu.nextButtonBG =
            next.GetComponent<UIButton>()->scaleObjects.front()->Object().GetComponent<Image>();
        menu.prevButtonBG = previous.scaleObjects.front()->Object().GetComponent<Image>();
        menu.enabledColor = kBlueKey.top;
        menu.disabledColor = kMutedInk;
        menu.pageCounter = &counter;
        menu.logs = &log;
        menu.clearSettingsButton = &reset.Object();
        menu.widgetPrefabs = DebugWidgetPrefabs();
        clear.Clicked.Add<&UIDebugMenu::ClearAllData>(&menu);
    });
}

// --- components without a page of their own

void AddSpawner(SceneObject& tools) {
    constexpr float kArea = 10;  // metres; around the hero
    SceneObject& area = tools.AddChild("Area");
    BoxCollider& box = area.AddComponent<BoxCollider>([](BoxCollider& part) {
        part.SetSize({kArea, 1, kArea});
        part.SetTrigger(true);
    });
    tools.AddComponent<DebugEnemySpawner>([&](DebugEnemySpawner& spawner) {
        spawner.spawnCollierArea = &box;
        spawner.followsHero = true;
        spawner.enemyCollection = &DebugEnemies();
    });
}

void AddWalker(SharedScreens& screens, SceneObject& tools) {
    const auto& chests = *screens.windows.Object().GetComponentInChildren<UIBossRewardScreen>(true);
    tools.AddComponent<AutoTestBossRewards>([&](AutoTestBossRewards& walker) {
        constexpr float kTakesAdverts = 0.5f;
        const UIBossRewardGeneralParts& keys = chests.generalUI;
        walker.onboardingRewardedClicks = {keys.collectButton, keys.collectButton};
        walker.noRewardedClicks = {keys.collectButton, keys.noThanksButton};
        walker.rewardedClicks = {keys.collectButton, keys.rewardedButton, keys.noThanksButton};
        walker.chanceForRewarded = kTakesAdverts;
    });
}

}  // namespace

void AddDebugMenu(SharedScreens& screens) {
    RectTransform& screen = AddCanvas(screens.scene, "Debug", kOverAll);
    AddMenu(screen);
    if (!UIDebugMenu::staysActive) return;
    AddNotifier(screen);
    AddRewardLog(screen);
    SceneObject& tools = screens.scene.Create("Debug tools");
    tools.AddComponent<UIDebugExtensionsController>();
    tools.AddComponent<ConsoleLogListener>();
    tools.AddComponent<DebugPlayHotkeys>();
    tools.AddComponent<DebugPages>();
    tools.AddComponent<GizmosHelper>();
    tools.AddComponent<DDraw>();
    AddSpawner(tools);
    AddWalker(screens, tools);
}

void AddWayBack(Scene& range) {
    if (!UIDebugMenu::staysActive) return;
    RectTransform& place = AddRect(AddSafeColumn(AddCanvas(range, "Way back", kOverAll)), "Back");
    place.Attach({0.5f, 1}).SetSizeDelta({640, kHead}).SetAnchoredPosition({0, -kEdge * 6});
    AddButton(place, {.label = "BACK TO THE GAME", .look = kBlueKey, .textSize = kBodyText})
        .Clicked.Add(nullptr, [] { LevelManager::GameStart(); });
}

}  // namespace game
