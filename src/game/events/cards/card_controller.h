#pragma once
#include <map>
#include <memory>
#include <optional>

#include "game/base/singletons.h"
#include "game/core/time/local_timer.h"
#include "game/core/types/flow_types.h"

namespace game {

// The play cards of a live event. They come back one by one with time, also while the game is closed: how
// many there are follows from a single saved date, at which there were none.
class CardController final : public Tracked {
public:
    enum class CardAddPlacement { Timer = 0, Explicit = 1 };

    // With 0 minutes per card there are never any cards.
    CardController(EventType eventType, int minutesPerCard, int gemsPerCard)
        : GemsPerCard(gemsPerCard), eventType_(eventType), timePerCard_(minutesPerCard) {}

    static constexpr int MaxCards = 3;
    const int GemsPerCard;

    Event<CardAddPlacement> CardAdded;
    Event<> CardSpent;
    Event<> TimerChanged;

    int CalculateCardAmount() const;
    bool IsFull() const { return CalculateCardAmount() == MaxCards; }
    // Call it after the saved date was changed elsewhere. Without a saved date the stack is full.
    void Refresh();
    // Takes a card for a level that is about to begin; raises an error when there is none. Only KeepSpent
    // saves that, so the player keeps the card if the game ends before the level begins.
    void SpendCard();
    void KeepSpent();                                     // saves the card's loss, once the level has begun
    bool AddCardIfPossible();                             // false when the stack is full or cards never come
    void ChangeCardTime(std::chrono::milliseconds span);  // a positive span delays the next card
    void PollCards();  // raises CardAdded for cards that came by themselves

    // A running countdown to the next card; the caller owns it.
    std::unique_ptr<LocalTimer> CreateVisualTimer() const;

private:
    Moment StartDate() const;
    void SetStartDate(Moment start);  // saves it, too
    void TellChange();
    void Know(int amount);  // remembers that the listeners know this amount

    const EventType eventType_;
    const std::chrono::minutes timePerCard_;
    std::optional<Moment> unsavedStart_;  // between SpendCard and KeepSpent
    int lastAmount_ = 0;                  // what the listeners were told last
    Moment nextCard_{};                   // when the next card comes, unless the stack is full
};

// The cards of all events that have them.
class CardControllerHub final : public SingletonMono<CardControllerHub> {
public:
    CardController& Get(EventType eventType) const;     // raises an error for an event without cards
    CardController* TryGet(EventType eventType) const;  // null for an event without cards
    static void OnLevelBegun(EventType eventType);

    void OnCreated() override;
    void OnFrame() override;

private:
    void OnCycleRefreshed(EventType eventType);

    std::map<EventType, std::unique_ptr<CardController>> controllers_;
};

}  // namespace game
