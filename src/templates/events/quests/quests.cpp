#include "templates/events/quests/quests.h"

#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "game/core/text/localized_constants.h"
#include "game/events/quests/quest_button.h"
#include "game/events/quests/quest_manager.h"
#include "game/events/quests/quests_window.h"
#include "game/screens/counters/currency_adder.h"
#include "game/widgets/lock.h"
#include "templates/screens/rewards/reward_widget.h"
#include "templates/widgets/overlays.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {

const LocalizedString kTitle{"loc_daily_quests", "DAILY QUESTS"};
const LocalizedString kNewIn{"loc_quest_new_in", "NEW ONES IN"};

constexpr Vec2 kPanel{980, 1330};
constexpr float kStarsHeight = 280, kTimeHeight = 50, kRowHeight = 220;
constexpr int kStarFlights = 3;
constexpr float kPrize = 250;  // width of the picture of a full bar's reward

void RegisterQuestIcon() {
    if (Icons::Has("quests")) return;
    Icons::Register("quests", [](Drawing& d) {
        d.Fill(Contour::RoundRect(18, 6, 64, 84, 9), Color::Hex(0xFFF6D8), Color::Hex(0xE9C98B));
        d.Fill(Contour::RoundRect(36, 80, 28, 14, 6), Color::Hex(0xF58A1E), Color::Hex(0xA9520C));
        for (const float y : {66.0f, 45.0f, 24.0f}) {
            d.Stroke(Contour().MoveTo(27, y).LineTo(32, y - 5).LineTo(40, y + 6), 5, kGreenKey.below);
            d.Stroke(Contour().MoveTo(49, y).LineTo(72, y), 6, kSlate);
        }
        d.Rim(5, kInk);
    });
}

Image& AddFlash(RectTransform& place, float radius) {
    Image& flash = AddRect(place, "Flash").Stretch().Object().AddComponent<Image>();
    flash.style.radius = radius;
    flash.raycastTarget = false;
    flash.Object().SetActive(false);
    return flash;
}

CanvasGroup& Group(RectTransform& place) { return place.Object().AddComponent<CanvasGroup>(); }

// --- the stars and their reward

UIQuestProgressBar& AddStars(RectTransform& place, Text& timeToNewQuests) {
    AddCard(place);
    RectTransform& left = AddRect(place, "Stars").Stretch(kGap, kPrize, kGap, kGap);
    RectTransform& track = AddRect(left, "Progress").SetAnchors({0, 0.5f}, {1, 0.5f}).SetSizeDelta({-80, 72});
    track.SetAnchoredPosition({20, 0});
    Image& fill = AddBar(track, kSunny, Color::Hex(0xF59B16));
    Text& count = AddLabel(AddRect(track, "Count").Stretch(), "0/0", kBodyText);
    Image& flash = AddFlash(track, 36);
    Image& star = AddIcon(track, "star", 118, {0, 0.5f}, {0, 4});

    RectTransform& prize = AddRect(place, "Prize").SetAnchors({1, 0}, {1, 1}).SetPivot({1, 0.5f});
    prize.SetSizeDelta({kPrize, -kGap * 2}).SetAnchoredPosition({-kGap / 2, 0});
    RectTransform& hero = AddRect(prize, "Hero").Stretch();
    AddIcon(hero, "glow", kPrize * 1.1f, Vec2(0.5f), {0, 20}, kSunny.WithAlpha(0.6f));
    Image& face = AddIcon(hero, "person", 210, Vec2(0.5f), {0, 22});
    UILock& lock = AddLock(*face.Object().Rectangle(), 96);
    RectTransform& name = AddRect(hero, "Name").SetAnchors({0, 0}, {1, 0}).SetPivot({0.5f, 0});
    Text& heroName = AddLabel(name.SetSizeDelta({0, 50}), "", kBodyText);
    RectTransform& tokens = AddRect(prize, "Tokens").Stretch();
    AddIcon(tokens, "glow", kPrize * 1.1f, Vec2(0.5f), {0, 20}, kSunny.WithAlpha(0.6f));
    RectTransform& amount = AddRect(tokens, "Reward").Stretch();
    RewardWidget& widget = AddRewardWidget(amount, {.icon = 150, .text = kHeadText, .below = true});

    return place.Object().AddComponent<UIQuestProgressBar>([&](UIQuestProgressBar& bar) {
        bar.tokenContainer = &tokens.Object();
        bar.heroContainer = &hero.Object();
        bar.tokenCanvasGroup = &Group(tokens);
        bar.heroCanvasGroup = &Group(hero);
        bar.heroNameText = &heroName;
        bar.heroImage = &face;
        bar.lock = &lock;
        bar.tokensWidget = &widget;
        bar.tokensImage = widget.icon;
        bar.timerText = &timeToNewQuests;
        bar.progressText = &count;
        bar.progressImage = &fill;
        bar.progressBarContainer = &track.Object();
        bar.flashImage = &flash;
        bar.starsFlyToTarget = &star.Rectangle();
        bar.rewardOrigin = &prize;
    });
}

// --- a quest

Text& AddDescription(RectTransform& part) {
    RectTransform& place = AddRect(part, "Description").SetAnchors({0, 0.5f}, {1, 1});
    Text& words = AddLabel(place.SetSizeDelta({-kGap * 2, -kGap}), "", kBodyText);
    words.align = Align::Left;
    return words;
}

UIQuestItem& AddQuestRow(RectTransform& place) {
    RectTransform& done = AddCard(AddRect(place, "Done").Stretch());
    RectTransform& open = AddCard(AddRect(place, "Open").Stretch());
    RectTransform& track = AddRect(open, "Progress").SetAnchors({0, 0}).SetSizeDelta({430, 62});
    track.SetAnchoredPosition({kGap + 215, 64});
    Image& fill = AddBar(track);
    Text& count = AddLabel(AddRect(track, "Count").Stretch(), "0/0", kBodyText);
    Image& flash = AddFlash(track, 31);
    std::vector<Ref<RewardWidget>> rewards;
    for (const float x : {-300.0f, -110.0f}) {
        RectTransform& reward = AddRect(open, "Reward").SetAnchors({1, 0}).SetSizeDelta({170, 84});
        rewards.push_back(&AddRewardWidget(reward.SetAnchoredPosition({x, 64}), {.icon = 78}));
        rewards.back()->amountText->align = Align::Left;
    }
    RectTransform& sum = AddRect(done, "Count").SetAnchors({0, 0}).SetSizeDelta({430, 62});
    Text& doneCount = AddLabel(sum.SetAnchoredPosition({kGap + 215, 64}), "", kBodyText);
    AddIcon(done, "check", 100, {1, 0}, {-90, 66}, kGreenKey.top);  // the check mark stands below the text

    return place.Object().AddComponent<UIQuestItem>([&](UIQuestItem& item) {
        item.missionObj = &open.Object();
        item.missionCanvasGroup = &Group(open);
        item.descriptionText = &AddDescription(open);
        item.progressText = &count;
        item.progressImage = &fill;
        item.flashImage = &flash;
        item.bar = &track.Object();
        item.rewardWidgets = std::move(rewards);
        item.completedMissionObj = &done.Object();
        item.completedMissionCanvasGroup = &Group(done);
        item.completedDescriptionText = &AddDescription(done);
        item.completedProgressText = &doneCount;
        item.activeNumColor = kSunny;
        item.completedNumColor = kGreenKey.top;
    });
}

Button& AddResetTrigger(Text& time) {
    RectTransform& touched = AddRect(*time.Object().Rectangle(), "Reset").Stretch();
    touched.Object().SetActive(false);
    touched.Object().AddComponent<TouchArea>();
    return touched.Object().AddComponent<Button>();
}

}  // namespace

void AddQuests(SharedScreens& screens) {
    RegisterQuestIcon();
    screens.services.AddComponent<QuestManager>(
        [](QuestManager& manager) { manager.config = &QuestConfig::Shared(); });
    const PopupFrame popup = AddPopup(screens.windows, "Quests", kPanel, kTitle);
    RectTransform& column = AddColumn(popup.body);
    RectTransform& bar = AddPlace(column, "Stars", {0, kStarsHeight});
    // Stands with the quests, since the stars stay when new quests come.
    Text& time = AddCountdown(AddPlace(column, "Time", {0, kTimeHeight}), kNewIn);
    UIQuestProgressBar& stars = AddStars(bar, time);
    std::vector<Ref<UIQuestItem>> rows;
    for (int slot = 0; slot < QuestSettings::MaxQuestCount; ++slot)
        rows.push_back(&AddQuestRow(AddPlace(column, "Quest", {0, kRowHeight})));
    // Added last, so that the flying stars are drawn in front of the rows.
    for (int i = 0; i < kStarFlights; ++i) stars.addersPool.push_back(&AddIconFlight(popup.panel, "star"));
    popup.close.soundType = UIButton::SoundType::None;  // the window's own script plays the click
    popup.Fill<UIQuests>([&](UIQuests& quests) {
        quests.progressBar = &stars;
        quests.items = std::move(rows);
        quests.canvasGroup = &Group(popup.window);
        quests.debugResetTrigger = &AddResetTrigger(*stars.timerText);
    });
}

SceneObject& AddQuestButton(RectTransform& place) {
    RegisterQuestIcon();
    UIButton& button = AddButton(place, {.icon = "quests", .look = kOrangeKey});
    button.soundType = UIButton::SoundType::None;
    UIQuestButton& part = place.Object().AddComponent<UIQuestButton>([&](UIQuestButton& quests) {
        quests.seen = &button.scaleObjects.front()->Object();
        quests.notificationIcon = &AddBadge(*quests.seen->Rectangle());
    });
    button.Clicked.Add<&UIQuestButton::Click>(&part);
    return place.Object();
}

}  // namespace game
