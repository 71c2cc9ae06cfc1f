#include "game/menu/main_menu.h"

#include "engine/tweens/curve_path.h"
#include "game/core/text/localized_constants.h"
#include "game/menu/infinity_loop.h"
#include "game/menu/settings.h"
#include "game/widgets/special_offer_button.h"
#include "templates/events/menu/event_menu.h"
#include "templates/events/quests/quests.h"
#include "templates/events/tower/tower_screens.h"
#include "templates/menu/menu_parts.h"
#include "templates/offers/offers.h"

namespace game {
namespace {

const LocalizedString kDragToPlay{"loc_drag_to_play", "DRAG TO PLAY"};

constexpr float kRowHeight = 264;
constexpr float kHintHeight = 560;       // of the hint's middle, from the lower edge
constexpr float kHintAloneHeight = 420;  // the same without buttons below it
constexpr float kSideTop = 360;          // below the currencies and the pack's progress strip
constexpr Vec2 kSideButton{132, 124};

// --- the hint: a finger that draws a lying eight

constexpr Vec3 kLoopPoints[] = {{0, 0, 0},     {75, 52, 0},  {165, 58, 0},   {215, 0, 0},
                                {165, -58, 0}, {75, -52, 0}, {0, 0, 0},      {-75, 52, 0},
                                {-165, 58, 0}, {-215, 0, 0}, {-165, -58, 0}, {-75, -52, 0}};
constexpr int kDots = 36;
constexpr float kDot = 14;

UIInfinityLoop& AddDragHint(RectTransform& column) {
    RectTransform& place = AddRect(column, "Drag hint").SetAnchors({0.5f, 0}).SetSizeDelta({700, 360});
    place.SetAnchoredPosition({0, kHintHeight});
    CanvasGroup& group = place.Object().AddComponent<CanvasGroup>();
    group.blocksTouches = false;
    // A dark ground, on which the words can be read whatever lies around the level.
    RectTransform& sign = AddRect(place, "Sign").Attach({0.5f, 0}).SetSizeDelta({560, 88});
    sign.Object().AddComponent<Image>([](Image& image) {
        image.color = kNight.WithAlpha(0.72f);
        image.style.radius = 44;
    });
    Text& text = AddLabel(AddRect(sign, "Words").Stretch(kGap, kGap, 4, 8), kDragToPlay, kHeadText);
    RectTransform& loop = AddRect(place, "Loop").SetSizeDelta({0, 0}).SetAnchoredPosition({0, 90});
    const CurvePath curve({std::begin(kLoopPoints), std::end(kLoopPoints)}, true);
    for (int i = 0; i < kDots; ++i) {
        const Vec3 at = curve.At(static_cast<float>(i) / kDots);
        RectTransform& dot = AddRect(loop, "Dot").SetSizeDelta(Vec2(kDot)).SetAnchoredPosition(Vec2(at));
        dot.Object().AddComponent<Image>([](Image& image) {
            image.style = {.radius = kDot, .outline = 3, .outlineColor = kInk.WithAlpha(0.6f)};
        });
    }
    std::vector<Ref<RectTransform>> path;
    for (const Vec3 point : kLoopPoints)
        path.push_back(&AddRect(loop, "Point").SetSizeDelta({0, 0}).SetAnchoredPosition(Vec2(point)));
    RectTransform& finger = AddRect(loop, "Finger").SetSizeDelta({0, 0});
    AddIcon(finger, "hand", 150, Vec2(0.5f), {14, -62});
    return place.Object().AddComponent<UIInfinityLoop>([&](UIInfinityLoop& hint) {
        hint.canvasGroup = &group;
        hint.finger = &finger;
        hint.dragText = &text;
        hint.textOpacity = 0.8f;
        hint.pathObjects = std::move(path);
    });
}

// --- beside the level

SceneObject& AddSettingsButton(RectTransform& column) {
    RectTransform& place = AddRect(column, "Settings").Attach({1, 1}).SetSizeDelta(kSideButton);
    place.SetAnchoredPosition({-kEdge, -kSideTop});
    UIButton& button = AddButton(place, {.icon = "gear", .look = kBlueKey});
    place.Object().AddComponent<UISettingsButton>([&](UISettingsButton& part) { part.button = &button; });
    return place.Object();
}

SceneObject& AddWayToQuests(RectTransform& column) {
    RectTransform& place = AddRect(column, "Quests").Attach({0, 1}).SetSizeDelta({168, 168});
    return AddQuestButton(place.SetAnchoredPosition({kEdge, -EndOfEventButtons()}));
}

UISpecialOfferButton& AddLimitedOfferButton(RectTransform& column) {
    RectTransform& place = AddRect(column, "Limited offer").Attach({1, 1}).SetSizeDelta({168, 168});
    place.SetAnchoredPosition({-kEdge, -kSideTop - kSideButton.y - kGap * 2});
    UIButton& button = AddButton(place, {.icon = "gift", .look = kOrangeKey});
    button.soundType = UIButton::SoundType::None;
    RectTransform& time = AddRect(place, "Time").SetAnchors({0.5f, 0}).SetSizeDelta({190, 44});
    Text& words = AddLabel(time.SetAnchoredPosition({0, -8}), "", kSmallText);
    UITimerWidget& timer =
        time.Object().AddComponent<UITimerWidget>([&](UITimerWidget& part) { part.timerText = &words; });
    return place.Object().AddComponent<UISpecialOfferButton>([&](UISpecialOfferButton& offer) {
        offer.button = &button;
        offer.timer = &timer;
    });
}

// --- the row at the foot

struct ButtonRow {
    RectTransform& panel;
    Image& ground;
    RectTransform& holder;
};
ButtonRow AddButtonRow(RectTransform& column) {
    RectTransform& panel = AddRect(column, "Buttons").SetAnchors({0, 0}, {1, 0}).SetPivot({0.5f, 0});
    panel.SetSizeDelta({0, kRowHeight});
    Image& ground =
        AddRect(panel, "Ground").Stretch(kEdge / 2, kEdge / 2, 0, kEdge / 2).Object().AddComponent<Image>();
    ground.style = {.radius = 56};
    RectTransform& holder = AddRow(AddRect(panel, "Holder").Stretch(kEdge, kEdge, 0, kEdge / 2));
    return {panel, ground, holder};
}

UIButton& AddPlayButton(RectTransform& column) {
    RectTransform& place = AddRect(column, "Play").SetAnchors({0.5f, 0}).SetSizeDelta({560, 190});
    place.SetAnchoredPosition({0, kHintHeight - 60});
    UIButton& play = AddButton(place, {.label = LocalizedConstants::Play, .textSize = kBigText});
    play.soundType = UIButton::SoundType::None;  // the menu plays the click
    play.disabledTint = kWhite;
    return play;
}

}  // namespace

void AddMainMenu(SharedScreens& screens) {
    const ScreenFrame screen = AddScreen(screens.windows, "Main menu");
    RectTransform& shield = AddRect(screen.window, "Shield").SetAnchors({0, 0}, {1, 0}).SetPivot({0.5f, 0});
    shield.SetSizeDelta({0, kRowHeight + kGap}).Object().SetSiblingIndex(0);
    shield.Object().AddComponent<TouchArea>();
    const ButtonRow row = AddButtonRow(screen.column);
    screen.window.Object().AddComponent<UIMainMenu>([&](UIMainMenu& menu) {
        menu.canvasGroup = &screen.window.Object().AddComponent<CanvasGroup>();
        menu.tapBlocker = &shield.Object();
        menu.buttonsData = &CoreMenuButtons();
        menu.eventButtonsData = &EventMenuButtons();
        menu.buttonsPanel = &row.panel.Object();
        menu.buttonsHolder = &row.holder.Object();
        menu.background = &row.ground;
        menu.uiInfinityLoop = &AddDragHint(screen.column);
        menu.loopTutorialPosition = {0, kHintAloneHeight};
        menu.playButton = &AddPlayButton(screen.column);
        menu.playButton->Clicked.Add<&UIMainMenu::OnTap>(&menu);
        menu.eventButtons = AddEventButtons(screen.column);
        menu.settings = &AddSettingsButton(screen.column);
        menu.questButton = &AddWayToQuests(screen.column);
        menu.uiEventHeader = &AddTowerHeader(screen.column);
        RectTransform& offers = AddRect(screen.column, "Offers").Attach({1, 0}).SetSizeDelta({168, 620});
        menu.offers = AddOfferButtons(offers.SetAnchoredPosition({-kEdge, kRowHeight + kGap}));
        menu.limitedOfferButton = &AddLimitedOfferButton(screen.column);
    });
}

}  // namespace game
