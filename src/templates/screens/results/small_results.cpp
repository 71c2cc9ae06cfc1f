#include "engine/canvas/canvas_group.h"
#include "game/core/text/localized_constants.h"
#include "game/screens/results/gem_rush_screen.h"
#include "game/screens/results/rate_us_screen.h"
#include "game/screens/results/tutorial_final_screen.h"
#include "templates/screens/results/result_screen_parts.h"

// Small screens with one message each.
namespace game {
namespace {

const LocalizedString kTutorial{"loc_tutorial", "TRAINING"};
const LocalizedString kCompleted{"loc_tutorial_completed", "COMPLETED!"};
const LocalizedString kReward{"loc_reward", "REWARD"};
const LocalizedString kCollected{"loc_collected", "COLLECTED"};
const LocalizedString kRateTitle{"loc_rate_title", "DO YOU LIKE IT?"};
const LocalizedString kRate{"loc_rate_us", "RATE US"};
constexpr const char* kGemRushAd = "ad_rewarded_gem_rush";  // the publisher's name of the offer

// An amount with its icon, on a card of its own.
struct Amount {
    RectTransform& card;
    Text& title;
    Image& icon;
    Text& number;
};
Amount AddAmount(RectTransform& column, const LocalizedString& title, float y) {
    RectTransform& card = AddRect(column, "Amount").SetSizeDelta({620, 420}).SetAnchoredPosition({0, y});
    AddCard(card).GetComponent<Image>()->raycastTarget = false;
    AddIcon(card, "glow", 420, Vec2(0.5f), {0, -10}, kSunny.WithAlpha(0.6f));
    Text& words = AddHeadline(card, title, 56, kHeadText);
    Image& icon = AddIcon(card, "coin", 170, Vec2(0.5f), {-130, -34});
    RectTransform& place = AddRect(card, "Number").SetSizeDelta({300, 150}).SetAnchoredPosition({110, -34});
    return {card, words, icon, AddLabel(place, "", kTitleText, kSunny)};
}

}  // namespace

void AddTutorialFinalScreen(SharedScreens& screens) {
    const ScreenFrame frame = AddScreen(screens.windows, "Tutorial end");
    Image& shade = AddShade(frame.window);
    shade.Object().SetSiblingIndex(0);
    CanvasGroup& group = frame.window.Object().AddComponent<CanvasGroup>();
    Image& ninja = AddIcon(frame.column, "outfit_default", 300, {0.5f, 1}, {0, -330});
    Text& tutorial = AddHeadline(frame.column, kTutorial, 540, kBigText);
    Text& completed = AddHeadline(frame.column, kCompleted, 660, kTitleText, kSunny);
    const Amount money = AddAmount(frame.column, kReward, -110);
    UIButton& play = AddButton(AddKeyPlace(frame.column, "Play", 320), {.label = LocalizedConstants::Play});
    play.disabledTint = kWhite;
    play.soundType = UIButton::SoundType::None;  // UITutorialFinalScreen plays the click
    frame.window.Object().AddComponent<UITutorialFinalScreen>([&](UITutorialFinalScreen& screen) {
        screen.shade = &shade;
        screen.ninjaImage = &ninja;
        screen.tutorText = &tutorial;
        screen.tutorCompletedText = &completed;
        screen.rewardTransform = &money.card.Object();
        screen.moneyImage = &money.icon;
        screen.moneyCollectedText = &money.number;
        screen.rewardTitle = &money.title;
        screen.playButton = &play;
        screen.myCanvas = &group;
    });
}

void AddGemRushScreen(SharedScreens& screens) {
    RectTransform& window = AddRect(screens.windows, "Gem rush").Stretch();
    RectTransform& content = AddRect(window, "Content").Stretch();
    CanvasGroup& group = content.Object().AddComponent<CanvasGroup>();
    Image& shade = AddShade(content);
    RectTransform& column = AddSafeColumn(content);
    const Amount money = AddAmount(column, kCollected, 160);

    // The text above the advert's button says what the player gets for it.
    RectTransform& offer =
        AddRect(column, "Multiply").SetSizeDelta({560, 190}).SetAnchoredPosition({0, -260});
    UIAdButton& multiply = AddAdButton(offer, kGemRushAd, LocalizedConstants::GemRushMultiplyButtonX3);
    Text& caption = *offer.Object().GetComponentInChildren<Text>();
    Image& icon = AddIcon(offer, "coin", 84, {0.5f, 1}, {-80, 40});
    RectTransform& worth = AddRect(offer, "Worth").SetAnchors({0.5f, 1}).SetSizeDelta({200, 80});
    Text& number = AddLabel(worth.SetAnchoredPosition({50, 40}), "", kHeadText, kSunny);

    RectTransform& plain = AddRect(column, "Claim").SetSizeDelta({420, 110}).SetAnchoredPosition({0, -450});
    Text& noThanks = AddLabel(AddSeenPart(plain), "", kBodyText);
    noThanks.raycastTarget = true;
    UIButton& claim = MakeButton(plain, *noThanks.Object().Rectangle());

    UIGemRushScreen& screen = window.Object().AddComponent<UIGemRushScreen>([&](UIGemRushScreen& part) {
        part.content = &content.Object();
        part.collectedRT = &money.card;
        part.shade = &shade;
        part.rewardImage = &money.icon;
        part.rewardCollectedText = &money.number;
        part.buttonImage = &icon;
        part.rewardButtonText = &number;
        part.nothanksText = &noThanks;
        part.claimBtn = &claim;
        part.claimMultiplyBtn = &multiply;
        part.claimMultiplyBtnText = &caption;
        part.myCanvas = &group;
    });
    multiply.rewardedClick.Add<&UIGemRushScreen::OnClaimx3>(&screen);
    claim.Clicked.Add<&UIGemRushScreen::OnClaim>(&screen);
    multiply.disabledTint = claim.disabledTint = kWhite;
    claim.soundType = UIButton::SoundType::None;  // UIGemRushScreen plays the click
}

void AddRateUsScreen(SharedScreens& screens) {
    RectTransform& window = AddRect(screens.windows, "Rate us").Stretch();
    AddShade(window);
    RectTransform& panel = AddPanel(AddRect(window, "Panel").SetSizeDelta({880, 700}), kRateTitle);
    UIButton& close = AddCloseButton(panel);
    RectTransform& row =
        AddRow(AddRect(panel, "Stars").SetSizeDelta({800, 170}).SetAnchoredPosition({0, 40}), 10);
    std::vector<Ref<Image>> stars;
    for (int i = 0; i < 5; ++i) stars.push_back(&AddIcon(row, "star", 140));
    UIButton& rate = AddButton(AddKeyPlace(panel, "Rate", 150), {.label = kRate});
    close.soundType = rate.soundType = UIButton::SoundType::None;  // UIRateUsScreen plays the click
    window.Object().AddComponent<UIRateUsScreen>([&](UIRateUsScreen& screen) {
        screen.starsAnim = std::move(stars);
        screen.closeButton = &close;
        screen.rateUsButton = &rate;
    });
}

}  // namespace game
