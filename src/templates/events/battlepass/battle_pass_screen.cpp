#include "game/events/battlepass/battle_pass_screen.h"

#include "engine/canvas/mask.h"
#include "engine/canvas/row.h"
#include "engine/canvas/scroll_view.h"
#include "game/core/text/localized_string.h"
#include "game/events/battlepass/battle_pass_track.h"
#include "game/events/battlepass/level_confirm_popup.h"
#include "game/screens/counters/event_progress_bar.h"
#include "game/widgets/timer_widget.h"
#include "templates/events/battlepass/battle_pass_parts.h"
#include "templates/ui/event_bar.h"
#include "templates/widgets/shared_screens.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {

const LocalizedString kOneLevel{"loc_pass_one_level", "+1 LEVEL"};
const LocalizedString kBuyLevel{"loc_pass_buy_level", "BUY A LEVEL?"};
const LocalizedString kAllPrizes{"loc_pass_all_prizes", "OPENS EVERYTHING IN THE NEXT LEVEL AT ONCE."};

constexpr float kHead = 470, kFoot = 226;  // height that the list leaves free above and below
constexpr float kTrack = 44;
constexpr float kFade = 46;

void AddGround(RectTransform& window) {
    Image& ground = AddBackdrop(window);
    ground.color = kPassGround;
    ground.style.below = kPassTrack;
    Image& rays =
        AddIcon(ground.Rectangle(), "rays", 1900, {0.5f, 1}, {0, -260}, kPassKey.top.WithAlpha(0.16f));
    rays.Object().SetSiblingIndex(0);
}

UITimerWidget& AddTimer(RectTransform& column) {
    RectTransform& pill = AddRect(column, "Time").SetAnchors({0.5f, 1}).SetSizeDelta({300, 68});
    pill.SetAnchoredPosition({0, -274});
    pill.Object().AddComponent<Image>([](Image& image) {
        image.color = kPassTrack.WithAlpha(0.75f);
        image.style.radius = 34;
        image.raycastTarget = false;
    });
    AddIcon(pill, "clock", 72, {0, 0.5f}, {34, 0});
    Text& words = AddLabel(AddRect(pill, "Words").Stretch(76, 24, 4, 6), "", kBodyText);
    return pill.Object().AddComponent<UITimerWidget>([&](UITimerWidget& timer) { timer.timerText = &words; });
}

// The line between the levels that the player has reached and those ahead, with the button that skips a
// level.
UIBattlePassVBarAndSkip& AddLine(RectTransform& list, RectTransform& content) {
    RectTransform& track = AddRect(content, "Track").Attach({0.5f, 1}).SetSizeDelta({kTrack, 0});
    track.Object().SetSiblingIndex(0);
    Image& fill = AddRect(track, "Fill").Stretch().Object().AddComponent<Image>([](Image& image) {
        image.color = kSunny;
        image.style = {.radius = kTrack / 2, .below = kOrangeKey.below};
        image.fill = ImageFill::Vertical;
        image.fillClockwise = false;
        image.raycastTarget = false;
    });
    Image& start = AddIcon(track, "glow", 240, {0.5f, 1}, {0, 0}, kSunny);

    RectTransform& place = AddRect(list, "Line").SetSizeDelta({1040, 170});
    RectTransform& stripe = AddRect(place, "Stripe").SetSizeDelta({1000, 10});
    Image& separator = stripe.Object().AddComponent<Image>([](Image& image) {
        image.color = kSunny;
        image.style = {.radius = 5, .shadow = 14};
        image.raycastTarget = false;
    });
    RectTransform& key = AddRect(place, "Skip").SetSizeDelta({560, 136});
    RectTransform& seen = AddSeenPart(key);
    DrawKey(seen, kOrangeKey);
    RectTransform& words = AddRect(seen, "Words").SetSizeDelta({290, 90}).SetAnchoredPosition({-112, 6});
    AddLabel(words, kOneLevel, kHeadText);
    AddIcon(seen, "gem", 82, Vec2(0.5f), {92, 6});
    RectTransform& price = AddRect(seen, "Price").SetSizeDelta({110, 90}).SetAnchoredPosition({194, 6});
    Text& amount = AddLabel(price, "", kHeadText);
    UIButton& skip = MakeButton(key, seen);
    skip.soundType = UIButton::SoundType::None;
    skip.disabledTint = kWhite;
    UIBattlePassVBarAndSkip& line =
        place.Object().AddComponent<UIBattlePassVBarAndSkip>([&](UIBattlePassVBarAndSkip& part) {
            part.bar = &fill;
            part.barRect = &track;
            part.fakeBar = &start;
            part.separator = &separator;
            part.skipButton = &skip;
            part.amountText = &amount;
        });
    skip.Clicked.Add<&UIBattlePassVBarAndSkip::OnSkipClick>(&line);
    return line;
}

// Fades the list out at its upper end (1) or its lower one (0).
void AddFade(RectTransform& column, float end, float margin) {
    RectTransform& fade = AddRect(column, "Fade").SetAnchors({0, end}, {1, end}).SetSizeDelta({0, kFade});
    fade.SetAnchoredPosition({0, end > 0 ? -margin - kFade / 2 : margin + kFade / 2});
    fade.Object().SetLocalScale({1, end > 0 ? 1 : -1, 1});
    fade.Object().AddComponent<Image>([=](Image& image) {
        // The background's colour at that height.
        image.color = Lerp(kPassTrack, kPassGround, end > 0 ? 0.76f : 0.12f);
        image.style.below = image.color.WithAlpha(0);
        image.raycastTarget = false;
    });
}

Row& MakeColumn(RectTransform& place) {
    return place.Object().AddComponent<Row>([](Row& row) {
        row.vertical = true;
        row.fitSize = true;
    });
}

}  // namespace

void AddBattlePassScreen(SharedScreens& screens) {
    const ScreenFrame frame = AddScreen(screens.windows, "Battle pass");
    RectTransform& column = frame.column;
    AddGround(frame.window);

    RectTransform& name = AddRect(column, "Name").SetAnchors({0.5f, 1}).SetSizeDelta({980, 110});
    Text& eventName = AddLabel(name.SetAnchoredPosition({0, -186}), "", kBigText);
    UITimerWidget& timer = AddTimer(column);
    RectTransform& progress = AddRect(column, "Progress").SetAnchors({0.5f, 1}).SetSizeDelta({760, 76});
    UIBattlePassBar& bar = AddBattlePassBar(progress.SetAnchoredPosition({30, -386}), kHeadText);

    AddIcon(progress, "tag", 100, {1, 0.5f}, {4, 0});

    RectTransform& view = AddRect(column, "View").Stretch(0, 0, kHead, kFoot);
    view.Object().AddComponent<TouchArea>();
    view.Object().AddComponent<Mask>();
    RectTransform& content = AddRect(view, "Content").SetAnchors({0, 1}, {1, 1}).SetPivot({0.5f, 1});
    content.SetSizeDelta(Vec2(0)).SetAnchoredPosition(Vec2(0));
    ScrollView& scroll =
        view.Object().AddComponent<ScrollView>([&](ScrollView& part) { part.content = &content; });
    RectTransform& list = AddRect(content, "List").Attach({0.5f, 1}).SetAnchoredPosition(Vec2(0));
    Row& rows = MakeColumn(list);
    rows.padding = {0, 0, 20, 40};
    RectTransform& unlocked = AddRect(list, "Reached");
    MakeColumn(unlocked);
    UIBattlePassVBarAndSkip& line = AddLine(list, content);
    RectTransform& locked = AddRect(list, "Ahead");
    MakeColumn(locked);
    UIBattlePassCell& last = AddLastBattlePassCell(list.Object());
    AddFade(column, 1, kHead);
    AddFade(column, 0, kFoot);
    UIButton& back = AddBackButton(column);
    back.soundType = UIButton::SoundType::None;
    // The bar stands in the free space beside the button.
    UIEventProgressBar& heroBar = AddEventProgressBar(column, Vec2(0));

    heroBar.Object().Rectangle()->SetAnchors({0.5f, 0}).SetAnchoredPosition({90, 124});

    frame.window.Object().AddComponent<UIBattlePassScreen>([&](UIBattlePassScreen& screen) {
        screen.eventProgressBar = &heroBar;
        screen.levelPrefab = &BattlePassLevel();
        screen.cellFreePrefab = &BattlePassCell(PassCellKind::Free);
        screen.cellPaidPrefab = &BattlePassCell(PassCellKind::Premium);
        screen.cellHeroPrefab = &BattlePassCell(PassCellKind::Hero);
        screen.vBarAndSkip = &line;
        screen.bar = &bar;
        screen.lastCell = &last;
        screen.eventTimer = &timer;
        screen.eventName = &eventName;
        screen.lockedParent = &locked.Object();
        screen.unlockedParent = &unlocked.Object();
        screen.scroll = &scroll;
        screen.list = &rows;
        screen.backButton = &back;
    });
}

void AddLevelConfirmPopup(SharedScreens& screens) {
    screens.services.AddComponent<LevelConfirmPopupController>();
    const PopupFrame popup = AddPopup(screens.windows, "Level for gems", {900, 860}, kBuyLevel);
    RectTransform& picture = AddRect(popup.body, "Picture").Stretch(0, 0, 0, 330);
    AddIcon(picture, "rays", 380, Vec2(0.5f), {0, 0}, kPassKey.top);
    AddIcon(picture, "star", 230);
    AddLabel(AddRect(picture, "One").SetSizeDelta({160, 100}).SetAnchoredPosition({0, -6}), "+1", kHeadText);
    RectTransform& words = AddRect(popup.body, "Words").SetAnchors({0, 0}, {1, 0}).SetSizeDelta({0, 120});
    AddPlainText(words.SetAnchoredPosition({0, 255}), kAllPrizes);
    RectTransform& key = AddRect(popup.body, "Confirm").Attach({0.5f, 0}).SetSizeDelta({440, 160});
    UIButton& confirm =
        AddButton(key, {.label = "0", .icon = "gem", .look = kOrangeKey, .textSize = kBigText});
    confirm.waitsForCalm = true;  // the popup's button appears where the player has just tapped +1 LEVEL
    popup.close.soundType = confirm.soundType = UIButton::SoundType::None;
    popup.Fill<UILevelConfirmPopup>([&](UILevelConfirmPopup& window) {
        window.confirmButton = &confirm;
        window.cost = key.Object().GetComponentInChildren<Text>();
    });
}

}  // namespace game
