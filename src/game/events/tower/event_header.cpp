#include "game/events/tower/event_header.h"

#include "game/core/text/localized_constants.h"
#include "game/events/cards/card_controller.h"
#include "game/events/cards/cards_view.h"
#include "game/events/framework/event_controllers.h"
#include "game/widgets/timer_widget.h"

namespace game {
namespace {
CardController* Cards() {
    return CardControllerHub::instance ? CardControllerHub::instance->TryGet(UIEventHeader::EventType)
                                       : nullptr;
}
}  // namespace

void UIEventHeader::OnStarted() {
    CardController* cards = Cards();
    if (!cards) return;
    cardsView->Refresh(*cards);
    cards->CardSpent.Add(this, [=, this] { cardsView->AnimateCardLoss(*cards); });
    cards->CardAdded.Add(this,
                         [=, this](CardController::CardAddPlacement) { cardsView->AnimateCardAdd(*cards); });
    cards->TimerChanged.Add(this, [=, this] { cardsView->Refresh(*cards); });
}

void UIEventHeader::Build() {
    // No timer runs between the replacement of the saved game and the event's next refresh.
    if (LocalTimer* timer = EventControllerHub::Get(EventType).TryGetAnyRunningTimer())
        eventTimer->SetTimer(*timer);
    cardsView->Object().SetActive(Cards() != nullptr);
}

void UIEventHeader::SetTowerNumber(int number) {
    towerNumber->text = std::string(LocalizedConstants::TowerPrefix) + " " + std::to_string(number + 1);
}

}  // namespace game
