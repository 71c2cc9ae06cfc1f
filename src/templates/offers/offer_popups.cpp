#include "game/offers/booster_pack_popup.h"
#include "game/offers/limited_hero_popup.h"
#include "game/offers/started_pack_popup.h"
#include "game/widgets/timer_widget.h"
#include "templates/offers/offer_parts.h"
#include "templates/screens/rewards/reward_widget.h"

namespace game {
namespace {

const LocalizedString kNewHero{"loc_new_hero", "NEW HERO!"};
constexpr Color kGlow = Color::Hex(0xFFD23F);
constexpr Vec2 kItem{250, 270};
constexpr RewardWidgetLook kItemLook{.icon = 170, .text = kHeadText, .below = true};

// The frame of an offer: what is in it, the time, and the button that takes it.
struct OfferFrame {
    PopupFrame popup;
    RectTransform& items;
    RectTransform& time;
    UITimerWidget& timer;
    UIButton& take;

    template <typename Popup, typename SetUp>
    void Fill(SetUp setUp) const {
        popup.Fill<Popup>([&](Popup& window) {
            window.timerContainer = &time.Object();
            window.timerWidget = &timer;
            window.offerButton = &take;
            setUp(window);
        });
    }
};

OfferFrame AddOfferFrame(RectTransform& windows, const LocalizedString& name) {
    const PopupFrame popup = AddPopup(windows, name.DefaultValue(), {940, 960}, name);
    popup.close.soundType = UIButton::SoundType::None;
    AddIcon(popup.body, "rays", 640, Vec2(0.5f), {0, 60}, kGlow.WithAlpha(0.8f));
    RectTransform& time = AddRect(popup.body, "Time left").Attach({0.5f, 1}).SetSizeDelta({300, 76});
    UITimerWidget& timer = AddTimeLeft(time);
    RectTransform& items = AddRow(AddRect(popup.body, "Items").Stretch(0, 0, 100, 200), kGap);
    RectTransform& key = AddRect(popup.body, "Take").Attach({0.5f, 0}).SetSizeDelta({520, 170});
    return {popup, items, time, timer, AddButton(key, {.label = kFree})};
}

RewardWidget& AddItem(const OfferFrame& frame, const char* name) {
    return AddRewardWidget(AddPlace(frame.items, name, kItem), kItemLook);
}
// Like AddItem, for an icon and a text that do not come from a reward. Without an icon it shows a hero.
Text& AddOther(const OfferFrame& frame, std::string_view icon) {
    RectTransform& place = AddPlace(frame.items, icon.empty() ? "Hero" : std::string(icon), kItem);
    const float height = kItemLook.text * 1.3f;
    if (icon.empty()) {
        AddUnknownHero(place, kItemLook.icon, {0, height / 2});
    } else {
        AddIcon(place, icon, kItemLook.icon, Vec2(0.5f), {0, height / 2});
    }
    RectTransform& words = AddRect(place, "Words").SetSizeDelta({kItem.x, height});
    return AddLabel(words.SetAnchoredPosition({0, -kItemLook.icon / 2}), "", kItemLook.text);
}

void AddLimitedHeroPopup(SharedScreens& screens) {
    const OfferFrame frame = AddOfferFrame(screens.windows, kHeroPack);
    frame.take.soundType = UIButton::SoundType::None;  // the popup plays the click as it closes
    AddOther(frame, "").text = kNewHero;
    Text& money = AddOther(frame, "coin");
    Text& tokens = AddOther(frame, "token");
    frame.Fill<UILimitedHeroOfferPopup>([&](UILimitedHeroOfferPopup& window) {
        window.moneyRewardText = &money;
        window.tokensRewardText = &tokens;
    });
}

template <typename Popup>
void AddBoosterPopup(SharedScreens& screens, const LocalizedString& name) {
    const OfferFrame frame = AddOfferFrame(screens.windows, name);
    RewardWidget& gems = AddItem(frame, "Gems");
    Text& chests = AddOther(frame, "tower_chest_big");
    frame.Fill<Popup>([&](Popup& window) {
        window.gemsReward = &gems;
        window.bigChestCount = &chests;
    });
}

void AddStartedPopup(SharedScreens& screens) {
    const OfferFrame frame = AddOfferFrame(screens.windows, kStartPack);
    RewardWidget& money = AddItem(frame, "Money");
    RewardWidget& tokens = AddItem(frame, "Tokens");
    RewardWidget& gems = AddItem(frame, "Gems");
    frame.Fill<UIStartedPackPopup>([&](UIStartedPackPopup& window) {
        window.moneyReward = &money;
        window.tokensReward = &tokens;
        window.gemsReward = &gems;
    });
}

}  // namespace

void AddOfferPopups(SharedScreens& screens) {
    AddLimitedHeroPopup(screens);
    AddStartedPopup(screens);
    AddBoosterPopup<UIBoosterPackPopup>(screens, kBoosterPack);
    AddBoosterPopup<UIUpgradePackPopup>(screens, kUpgradePack);
}

}  // namespace game
