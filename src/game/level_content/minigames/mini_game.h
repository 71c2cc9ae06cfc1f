#pragma once
#include <optional>

#include "game/character/hero_shelter.h"

namespace game {

class MiniGameOverlay;

// A short puzzle that a terminal or a safe opens over the level while the hero stands still. All puzzles of a
// kind share one overlay, and only the open puzzle listens to it.
class MiniGame : public Tracked {
public:
    Event<> EventCompleted;
    Event<> EventCanceled;

    virtual void Appear() = 0;
    void RaiseEventCompleted() { EventCompleted(); }
    void RaiseEventCancelled() { EventCanceled(); }

protected:
    void ListenToEndOf(MiniGameOverlay& overlay);
    // Unsubscribes from the overlay, which the next puzzle of this kind uses, too.
    virtual void StopHearing() = 0;

private:
    void OnClosedEvent();
    void OnWinAnimationPlayedEvent();
    void Leave();

    Ref<MiniGameOverlay> overlay_;
    std::optional<HeroShelter> shelter_;  // protects the hero from shots on their way, as he can't step aside
};

}  // namespace game
