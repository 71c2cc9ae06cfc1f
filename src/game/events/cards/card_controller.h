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

    // With 0 minutes per card there are never any.
    CardController(EventType eventType, int minutesPerCard, int gemsPerCard)
        : GemsPerCard(gemsPerCard), eventType_(eventType), timePerCard_(minutesPerCard) {}

    static constexpr int MaxCards = 3;
    const int GemsPerCard;

    Event<CardAddPlacement> CardAdded;
    Event<> CardSpent;
    Event<> TimerChanged;

    int CalculateCardAmount() const;
    bool IsFull() const { return CalculateCardAmount() == MaxCards; }
    void Refresh();  // after the saved date was changed elsewhere; without one the stack is full
    // For a level that is about to begin; raises an error without one. If the game ends before it begins, the
    // card is still there.
    void SpendCard();
    void KeepSpent();                                     // it has begun
    bool AddCardIfPossible();                             // false when the stack is full
    void ChangeCardTime(std::chrono::milliseconds span);  // moves the saved date
    void PollCards();                                     // tells of the cards that time has brought

    // Counts down to the next card, from now on; the caller keeps it.
    std::unique_ptr<LocalTimer> CreateVisualTimer() const;

private:
    Moment StartDate() const;
    void SetStartDate(Moment start);  // saved
    void TellChange();
    void Know(int amount);  // tells listeners no more of it

    const EventType eventType_;
    const std::chrono::minutes timePerCard_;
    std::optional<Moment> unsavedStart_;  // between SpendCard and KeepSpent
    int lastAmount_ = 0;                  // as listeners know it
    Moment nextCard_{};                   // comes then, unless the stack is full
};

// The cards of all events that have them.
class CardControllerHub final : public SingletonMono<CardControllerHub> {
public:
    CardController& Get(EventType eventType) const;     // raises an error for an event without cards
    CardController* TryGet(EventType eventType) const;  // null for one
    static void OnLevelBegun(EventType eventType);

    void OnCreated() override;
    void OnFrame() override;

private:
    void OnCycleRefreshed(EventType eventType);

    std::map<EventType, std::unique_ptr<CardController>> controllers_;
};

}  // namespace game
