#include "game/events/cards/card_controller.h"

#include <algorithm>

#include "game/core/save/states_events.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/framework/event_settings.h"

namespace game {

Moment CardController::StartDate() const {
    if (unsavedStart_) return *unsavedStart_;
    Moment start;
    if (GetEventFlowState(eventType_).TryGetCardsTimerStartDateTime(start)) return start;
    return TrustedClock::Now() - MaxCards * timePerCard_;
}
void CardController::SetStartDate(Moment start) {
    unsavedStart_.reset();
    GetEventFlowState(eventType_).SetCardsTimerStartDateTime(start);
}

int CardController::CalculateCardAmount() const {
    if (timePerCard_.count() <= 0) return 0;
    const auto cards = (TrustedClock::Now() - StartDate()) / timePerCard_;
    return static_cast<int>(std::clamp<int64_t>(cards, 0, MaxCards));
}

void CardController::Know(int amount) {
    lastAmount_ = amount;
    nextCard_ = StartDate() + (amount + 1) * timePerCard_;
}

void CardController::Refresh() {
    unsavedStart_.reset();
    // A saved date in the future comes from a clock that was ahead. It becomes the present, so that the next
    // card takes no longer than any other.
    SetStartDate(std::min(StartDate(), TrustedClock::Now()));
    Know(CalculateCardAmount());
}

void CardController::SpendCard() {
    const int amount = CalculateCardAmount();
    if (amount == 0) throw Error("There is no card to be played");
    // The time that has passed towards the next card still counts. With a full stack the wait begins now.
    unsavedStart_ =
        amount < MaxCards ? StartDate() + timePerCard_ : TrustedClock::Now() - (MaxCards - 1) * timePerCard_;
    Know(amount - 1);
    CardSpent();
}

void CardController::KeepSpent() {
    if (unsavedStart_) SetStartDate(*unsavedStart_);
}

bool CardController::AddCardIfPossible() {
    const int amount = CalculateCardAmount();
    if (amount == MaxCards || timePerCard_.count() <= 0) return false;
    SetStartDate(StartDate() - timePerCard_);
    Know(amount + 1);
    CardAdded(CardAddPlacement::Explicit);
    return true;
}

void CardController::ChangeCardTime(std::chrono::milliseconds span) {
    SetStartDate(StartDate() + span);
    TimerChanged();
    TellChange();
}

void CardController::PollCards() {
    if (timePerCard_.count() > 0 && lastAmount_ < MaxCards && TrustedClock::Now() >= nextCard_) TellChange();
}

void CardController::TellChange() {
    const int before = lastAmount_;
    Know(CalculateCardAmount());
    if (lastAmount_ > before) CardAdded(CardAddPlacement::Timer);
    if (lastAmount_ < before) CardSpent();
}

std::unique_ptr<LocalTimer> CardController::CreateVisualTimer() const {
    auto timer =
        std::make_unique<LocalTimer>(StartDate() + CalculateCardAmount() * timePerCard_, timePerCard_);
    timer->Start();
    return timer;
}

void CardControllerHub::OnCreated() {
    for (const auto& event : LiveEvent::All()) {
        const auto config = event->Config();
        if (!config || !event->HasCards()) continue;
        auto& cards = controllers_[event->Type()] =
            std::make_unique<CardController>(event->Type(), config->MinutesPerCard, config->GemsPerCard);
        cards->Refresh();
    }
    IEventController::EventRefreshed.Add<&CardControllerHub::OnCycleRefreshed>(this);
}

void CardControllerHub::OnCycleRefreshed(EventType eventType) {
    if (CardController* cards = TryGet(eventType)) cards->Refresh();
}

void CardControllerHub::OnFrame() {
    for (const auto& [eventType, cards] : controllers_) cards->PollCards();
}

CardController* CardControllerHub::TryGet(EventType eventType) const {
    const auto found = controllers_.find(eventType);
    return found == controllers_.end() ? nullptr : found->second.get();
}
void CardControllerHub::OnLevelBegun(EventType eventType) {
    if (CardController* cards = instance ? instance->TryGet(eventType) : nullptr) cards->KeepSpent();
}
CardController& CardControllerHub::Get(EventType eventType) const {
    if (CardController* cards = TryGet(eventType)) return *cards;
    throw Error("This event has no cards");
}

}  // namespace game
