#include "templates/events/tower/tower_screens.h"

#include "game/core/text/localized_string.h"
#include "game/events/cards/cards_view.h"
#include "game/events/tower/event_header.h"
#include "game/events/tower/keys_to_gems.h"
#include "game/events/tower/tower_windows.h"
#include "game/widgets/timer_widget.h"
#include "templates/events/cards/cards.h"
#include "templates/events/tower/tower_icons.h"
#include "templates/widgets/shared_screens.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {

const LocalizedString kInvitation{"loc_tower_invitation",
                                  "CLIMB THE TOWER, FLOOR BY FLOOR!\nA CHEST WAITS ON EACH."};
const LocalizedString kGoToTower{"loc_tower_go", "TO THE TOWER"};
const LocalizedString kFinished{"loc_tower_finished", "THE STORM HAS PASSED"};
const LocalizedString kSeeYou{"loc_tower_see_you",
                              "WHAT YOU HAVE WON IS YOURS.\nTHE TOWER WILL OPEN AGAIN SOON!"};
const LocalizedString kAccept{"loc_accept", "OK"};
const LocalizedString kTowerDone{"loc_tower_done", "TOWER COMPLETE!"};
const LocalizedString kNextTower{"loc_tower_next", "NEXT TOWER"};
const LocalizedString kKeysTitle{"loc_keys_to_gems", "KEYS LEFT OVER"};
const LocalizedString kKeysText{"loc_keys_to_gems_text", "FOR EACH KEY\nYOU GET 2 GEMS"};
const LocalizedString kExchange{"loc_keys_exchange", "EXCHANGE"};

constexpr Color kVoltBlue = Color::Hex(0x8fe9ff);
constexpr float kPicture = 900;
constexpr Vec2 kWideButton{620, 180};
constexpr float kBesideTower = 262;
constexpr float kTopBar = 150;  // height of the bar with the currencies, above the header

// A picture of the tower in a night sky.
RectTransform& AddTowerPicture(RectTransform& window, RectTransform& column) {
    Image& sky = AddBackdrop(window);
    sky.color = Color::Hex(0x1d1b5a);
    sky.style.below = Color::Hex(0xc05f9f);
    RectTransform& place =
        AddRect(column, "Picture").SetSizeDelta(Vec2(kPicture)).SetAnchoredPosition({0, 120});
    AddIcon(place, "rays", kPicture * 1.25f, Vec2(0.5f), {0, 0}, Color::Hex(0xff9ad0, 0.35f));
    AddIcon(place, TowerIcon(), kPicture * 0.86f);
    return place;
}

Text& AddWords(RectTransform& column, std::string name, Vec2 anchor, float height, Vec2 size,
               std::string words, float textSize, Color color = kWhite) {
    RectTransform& place = AddRect(column, std::move(name)).SetAnchors(anchor).SetSizeDelta(size);
    return AddLabel(place.SetAnchoredPosition({0, height}), std::move(words), textSize, color);
}

UIButton& AddWideButton(RectTransform& column, std::string label) {
    RectTransform& place = AddRect(column, "Go").SetAnchors({0.5f, 0}).SetSizeDelta(kWideButton);
    return AddButton(place.SetAnchoredPosition({0, 250}), {.label = std::move(label)});
}

UITimerWidget& AddTimePill(RectTransform& place) {
    place.Object().AddComponent<Image>([](Image& pill) {
        pill.color = kNight.WithAlpha(0.8f);
        pill.style.radius = 999;
        pill.raycastTarget = false;
    });
    AddIcon(place, "clock", place.Size().y * 0.9f, {0, 0.5f}, {place.Size().y * 0.6f, 0});
    Text& left = AddLabel(AddRect(place, "Left").Stretch(place.Size().y * 1.15f, 16), "", kBodyText);
    return place.Object().AddComponent<UITimerWidget>([&](UITimerWidget& part) { part.timerText = &left; });
}

void AddLaunchScreen(SharedScreens& screens) {
    const ScreenFrame screen = AddScreen(screens.windows, "Tower event");
    AddTowerPicture(screen.window, screen.column);
    Text& name = AddWords(screen.column, "Name", {0.5f, 1}, -190, {1000, 150}, "", kTitleText, kVoltBlue);
    RectTransform& time = AddRect(screen.column, "Time").SetAnchors({0.5f, 1}).SetSizeDelta({300, 84});
    UITimerWidget& timer = AddTimePill(time.SetAnchoredPosition({0, -330}));
    AddWords(screen.column, "Invitation", {0.5f, 0}, 470, {980, 170}, kInvitation, kHeadText);
    UIButton& launch = AddWideButton(screen.column, kGoToTower);
    launch.autoScale = true;
    UIButton& back = AddBackButton(screen.column);
    screen.window.Object().AddComponent<UITeslaEventLaunchScreen>([&](UITeslaEventLaunchScreen& window) {
        window.launchButton = &launch;
        window.backButton = &back;
        window.widget = &timer;
        window.eventName = &name;
    });
}

void AddFinishScreen(SharedScreens& screens) {
    const ScreenFrame screen = AddScreen(screens.windows, "Tower event over");
    AddTowerPicture(screen.window, screen.column);
    AddWords(screen.column, "Title", {0.5f, 1}, -220, {1000, 180}, kFinished, kBigText, kSunny);
    AddWords(screen.column, "Words", {0.5f, 0}, 480, {980, 170}, kSeeYou, kHeadText);
    UIButton& accept = AddWideButton(screen.column, kAccept);
    accept.leadsBack = true;
    screen.window.Object().AddComponent<UIFinishScreen>(
        [&](UIFinishScreen& window) { window.acceptButton = &accept; });
}

void AddCompletePopup(SharedScreens& screens) {
    const PopupFrame popup = AddPopup(screens.windows, "Tower complete", {880, 900}, kTowerDone);
    AddIcon(popup.body, "trophy", 400, Vec2(0.5f), {0, 90});
    RectTransform& go = AddRect(popup.body, "Go on").Attach({0.5f, 0}).SetSizeDelta({560, 170});
    UIButton& confirm = AddButton(go, {.label = kNextTower});
    popup.close.soundType = confirm.soundType = UIButton::SoundType::None;
    popup.Fill<UITowerCompletePopup>([&](UITowerCompletePopup& window) { window.confirmButton = &confirm; });
}

void AddKeysToGems(SharedScreens& screens) {
    const PopupFrame popup = AddPopup(screens.windows, "Keys to gems", {880, 940}, kKeysTitle);
    RectTransform& picture =
        AddRect(popup.body, "Picture").SetSizeDelta({700, 260}).SetAnchoredPosition({0, 130});
    AddIcon(picture, "key", 230, {0, 0.5f}, {120, 0});
    AddIcon(picture, "arrow", 110, Vec2(0.5f), Vec2(0), kMutedInk);
    Image& gem = AddIcon(picture, "gem", 230, {1, 0.5f}, {-120, 0});
    RectTransform& words =
        AddRect(popup.body, "Words").SetSizeDelta({760, 130}).SetAnchoredPosition({0, -90});
    AddPlainText(words, kKeysText, kBodyText);
    RectTransform& go = AddRect(popup.body, "Exchange").Attach({0.5f, 0}).SetSizeDelta({560, 170});
    UIButton& confirm = AddButton(go, {.label = kExchange});
    popup.Fill<UIKeysToGemsPopup>([&](UIKeysToGemsPopup& window) {
        window.confirmButton = &confirm;
        window.gems = &gem.Object();
    });
}

}  // namespace

// The header stands beside the tower, over the rails of its cabin.
MenuEventHeader& AddTowerHeader(RectTransform& column) {
    RectTransform& header = AddRect(column, "Tower header").Attach({1, 1}).SetSizeDelta({kBesideTower, 300});
    header.SetAnchoredPosition({-kEdge / 2, -kTopBar});
    RectTransform& name = AddRect(header, "Number").Attach({0.5f, 1}).SetSizeDelta({kBesideTower, 76});
    Text& number = AddLabel(name, "", kHeadText, kVoltBlue);
    RectTransform& time = AddRect(header, "Time").Attach({0.5f, 1}).SetSizeDelta({kBesideTower - 20, 64});
    UITimerWidget& timer = AddTimePill(time.SetAnchoredPosition({0, -84}));
    UIEventCardsView& cards = AddCardsView(header, {0.5f, 1}, {0, -210});
    cards.Object().SetLocalScale(kBesideTower / cards.Object().Rectangle()->Size().x);
    return header.Object().AddComponent<UIEventHeader>([&](UIEventHeader& part) {
        part.eventTimer = &timer;
        part.towerNumber = &number;
        part.cardsView = &cards;
    });
}

void AddTowerScreens(SharedScreens& screens) {
    AddLaunchScreen(screens);
    AddFinishScreen(screens);
    AddCompletePopup(screens);
    AddKeysToGems(screens);
    screens.services.AddComponent<TeslaEventLaunchScreenController>();
    screens.services.AddComponent<FinishScreenController>();
    screens.services.AddComponent<TowerCompletePopupController>();
    screens.services.AddComponent<KeysToGemsPopupController>();
}

}  // namespace game
