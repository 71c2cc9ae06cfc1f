#include "templates/events/cards/cards.h"

#include "game/core/text/localized_constants.h"
#include "game/events/cards/add_card_popup.h"
#include "game/events/cards/card_controller.h"
#include "game/events/cards/cards_view.h"
#include "game/widgets/timer_widget.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {
const LocalizedString kNoCards{"loc_event_no_cards", "NO TICKETS LEFT"};
const LocalizedString kNextCard{"loc_event_next_card", "THE NEXT ONE COMES IN"};

UITimerWidget& AddTimer(Text& text) {
    return text.Object().AddComponent<UITimerWidget>([&](UITimerWidget& part) { part.timerText = &text; });
}
}  // namespace

void AddCardPopup(SharedScreens& screens) {
    screens.services.AddComponent<AddCardPopupController>();
    RectTransform& window = AddRect(screens.windows, "Buy a ticket").Stretch();
    AddShade(window);
    RectTransform& panel = AddPanel(AddRect(window, "Panel").SetSizeDelta({820, 860}), kNoCards);
    UIButton& close = AddCloseButton(panel);
    AddIcon(panel, "ticket", 260, Vec2(0.5f), {0, 110});
    RectTransform& words = AddRect(panel, "Words").SetSizeDelta({700, 60}).SetAnchoredPosition({0, -70});
    AddPlainText(words, kNextCard, kBodyText);
    RectTransform& time = AddRect(panel, "Time").SetSizeDelta({500, 80}).SetAnchoredPosition({0, -140});
    UITimerWidget& timer = AddTimer(AddLabel(time, "", kHeadText));
    RectTransform& key = AddRect(panel, "Buy").SetAnchors({0.5f, 0}).SetSizeDelta({420, 170});
    UIButton& buy =
        AddButton(key.SetAnchoredPosition({0, 140}), {.label = "0", .icon = "gem", .look = kOrangeKey});
    Text& price = *key.Object().GetComponentInChildren<Text>();
    window.Object().AddComponent<UIAddCardPopup>([&](UIAddCardPopup& popup) {
        popup.buyButton = &buy;
        popup.exitButton = &close;
        popup.price = &price;
        popup.popup = &panel.Object();
        popup.canvasGroup = &window.Object().AddComponent<CanvasGroup>();
        popup.timer = &timer;
    });
}

UIEventCardsView& AddCardsView(RectTransform& parent, Vec2 anchor, Vec2 position) {
    constexpr float kCard = 100, kStep = 78;
    RectTransform& place = AddRect(parent, "Tickets").SetAnchors(anchor).SetSizeDelta({490, 120});
    place.SetAnchoredPosition(position);
    std::vector<Ref<Image>> cards;
    for (int i = 0; i < CardController::MaxCards; ++i) {
        const Vec2 at{kCard / 2 + 10 + kStep * static_cast<float>(i), 0};
        // Seen while the card is missing.
        AddIcon(place, "ticket", kCard, {0, 0.5f}, at, kInk.WithAlpha(0.45f));
    }
    for (int i = 0; i < CardController::MaxCards; ++i) {
        const Vec2 at{kCard / 2 + 10 + kStep * static_cast<float>(i), 0};
        cards.push_back(&AddIcon(place, "ticket", kCard, {0, 0.5f}, at));
    }
    RectTransform& beside = AddRect(place, "Beside").SetAnchors({1, 0.5f}).SetPivot({1, 0.5f});
    beside.SetSizeDelta({210, 100});
    Image& clock = AddIcon(beside, "clock", 56, Vec2(0.5f), {0, 26});
    Text& time = AddLabel(AddRect(beside, "Time").SetSizeDelta({210, 54}).SetAnchoredPosition({0, -28}), "",
                          kBodyText);
    Text& full = AddLabel(AddRect(beside, "Full").Stretch(), LocalizedConstants::Full, kBodyText);
    UITimerWidget& timer = AddTimer(time);
    return place.Object().AddComponent<UIEventCardsView>([&](UIEventCardsView& view) {
        view.cards = std::move(cards);
        view.timer = &timer;
        view.timerPrefix = &clock.Object();
        view.fullStack = &full.Object();
    });
}

}  // namespace game
