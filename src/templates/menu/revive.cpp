#include "game/core/text/localized_string.h"
#include "game/events/framework/live_event.h"
#include "game/level/flow/revive_popup.h"
#include "templates/menu/menu_parts.h"

namespace game {
namespace {

const LocalizedString kOneMoreLife{"loc_revive_title", "ONE MORE LIFE?"};
const LocalizedString kFree{"loc_revive_free", "FREE"};
constexpr const char* kAdPlace = "ad_rewarded_revive";

constexpr Vec2 kRevivePanel{860, 1000};
constexpr float kClock = 380;
constexpr Vec2 kKey{360, 170};

// Rays in the event's colour behind the clock.
UIRevivePopup::BackgroundBinding AddBackground(RectTransform& parent, const LiveEvent& event) {
    const Color color = event.GetLook().rays;
    return {event.Type(), &AddIcon(parent, "rays", kClock * 1.75f, Vec2(0.5f), Vec2(0), color).Object()};
}

}  // namespace

void AddRevivePopup(SharedScreens& screens) {
    const PopupFrame popup = AddPopup(screens.windows, "Revive", kRevivePanel, kOneMoreLife);

    RectTransform& clock = AddRect(popup.body, "Clock").SetAnchors({0.5f, 1}).SetSizeDelta(Vec2(kClock));
    clock.SetAnchoredPosition({0, -kClock / 2 - 60});
    std::vector<UIRevivePopup::BackgroundBinding> backgrounds;
    for (const auto& event : LiveEvent::All()) backgrounds.push_back(AddBackground(clock, *event));
    AddDisc(clock, "Ground", kClock, kNight, {.outline = 8, .outlineColor = kInk});
    Image& progress = AddDisc(clock, "Time", kClock - 28, kGreenKey.top);
    progress.fill = ImageFill::Radial;
    AddDisc(clock, "Middle", kClock - 100, kNight);
    RectTransform& bouncing = AddRect(clock, "Heart").SetSizeDelta(Vec2(kClock));
    AddIcon(bouncing, "heart", 230, Vec2(0.5f), {0, -4});
    Text& time = AddLabel(AddRect(bouncing, "Seconds").SetSizeDelta({200, 140}), "", kBigText);

    RectTransform& choice =
        AddRow(AddRect(popup.body, "Choice").SetAnchors({0, 0}, {1, 0}).SetPivot({0.5f, 0}));
    choice.SetSizeDelta({0, kKey.y + kGap});
    RectTransform& gems = AddPlace(choice, "Gems", kKey);
    UIButton& gemButton = AddButton(gems, {.label = "0", .icon = "gem", .look = kOrangeKey});
    UIAdButton& adButton = AddAdButton(AddPlace(choice, "Advert", kKey), kAdPlace, kFree);
    gemButton.waitsForCalm = true;  // the button appears under a thumb that has just steered

    popup.Fill<UIRevivePopup>([&](UIRevivePopup& window) {
        window.timerText = &time;
        window.timerProgressImage = &progress;
        window.warningBounceRoot = &bouncing.Object();
        window.gemButton = &gemButton;
        window.gemPriceText = gems.Object().GetComponentInChildren<Text>();
        window.adButton = &adButton;
        // The escape key must not press the cross, which gives up the level: the player may want a pause.
        popup.close.leadsBack = false;
        window.closeButtonCanvasGroup = &popup.close.Object().AddComponent<CanvasGroup>();
        window.backgroundBindings = std::move(backgrounds);
    });
}

}  // namespace game
