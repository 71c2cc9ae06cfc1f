#pragma once
#include <optional>

#include "game/character/hero_shelter.h"

namespace game {

class MiniGameOverlay;

// A short puzzle that a terminal or a safe opens over the level while the hero stands still. Its kinds share
// one overlay each, and only the one that is open hears it.
class MiniGame : public Tracked {
public:
    Event<> EventCompleted;
    Event<> EventCanceled;

    virtual void Appear() = 0;
    void RaiseEventCompleted() { EventCompleted(); }
    void RaiseEventCancelled() { EventCanceled(); }

protected:
    void ListenToEndOf(MiniGameOverlay& overlay);
    virtual void StopHearing() = 0;  // the next puzzle of this kind uses the same overlay

private:
    void OnClosedEvent();
    void OnWinAnimationPlayedEvent();
    void Leave();

    Ref<MiniGameOverlay> overlay_;
    std::optional<HeroShelter> shelter_;  // shots are still on their way, and he can't step aside
};

}  // namespace game
