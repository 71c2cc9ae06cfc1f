#include "game/offers/offer_buttons.h"
#include "engine/canvas/row.h"
#include "game/widgets/timer_widget.h"
#include "templates/offers/offers.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {
constexpr Vec2 kSize{160, 196};  // with the time below the key
constexpr float kKey = 160;

template <typename Button>
UIOfferWidgetBase& AddOfferButton(RectTransform& column, std::string_view icon, const KeyLook& look) {
    RectTransform& place = AddPlace(column, "Offer", kSize);
    RectTransform& key = AddRect(place, "Key").Attach({0.5f, 1}).SetSizeDelta(Vec2(kKey));
    UIButton& button = AddButton(key, {.icon = icon, .look = look});
    button.soundType = UIButton::SoundType::None;
    RectTransform& time = AddRect(place, "Time").Attach({0.5f, 0}).SetSizeDelta({190, 44});
    Text& words = AddLabel(time, "", kSmallText);
    UITimerWidget& timer =
        time.Object().AddComponent<UITimerWidget>([&](UITimerWidget& part) { part.timerText = &words; });
    return place.Object().AddComponent<Button>([&](Button& offer) {
        offer.button = &button;
        offer.timerWidget = &timer;
    });
}
}  // namespace

std::vector<Ref<UIOfferWidgetBase>> AddOfferButtons(RectTransform& place) {
    RectTransform& column = AddColumn(place);
    column.Object().GetComponent<Row>()->align = {0.5f, 0};
    return {&AddOfferButton<UIStartedPackButton>(column, "gift", kGreenKey),
            &AddOfferButton<UIBoosterPackButton>(column, "bolt", kVioletKey),
            &AddOfferButton<UIUpgradePackButton>(column, "bolt", kOrangeKey)};
}

}  // namespace game
