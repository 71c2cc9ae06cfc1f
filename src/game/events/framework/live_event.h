#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <utility>
#include <vector>

#include "engine/math/math.h"
#include "engine/scene/component.h"
#include "game/core/features/live_events.h"
#include "game/core/types/game_mode_type.h"

namespace game {

class CardController;
class IEventController;
class IEventFlowState;
class IEventSettings;
class IEventState;
enum class MusicType;
struct EventConfig;

// Everything that sets one live event apart. Code that serves all events asks this class instead of checking
// the event's type. A new event has a folder beside this one and a line in live_events.cpp, its names in
// core/types/flow_types.h, its saved state in core/save and its configuration in core/config. In content it
// has a file in each of these folders:
//     events           its name, and its hero, whom no other event has
//     economy/rewards  what its chests and its wheel hold
//     packs            its levels
//     config           its configuration, named like the publisher's document in
//                      core/publisher/pellum_game_config.h. Without it the event is off.
class LiveEvent : public ILiveEvent {
public:
    // For the screens that serve all events.
    struct Look {
        std::string_view icon;
        Color keyTop, key, keyLip;  // colours of the button that opens the event
        Color rays;                 // behind the countdown when the hero can be revived
        Color skyTop, sky;          // behind its chests
    };

    static const std::vector<std::unique_ptr<LiveEvent>>& All();
    static LiveEvent& Get(EventType type);  // an error for a type without an event
    // Replaces the event of the same type; tests use it.
    static void Replace(std::unique_ptr<LiveEvent> event);

    EventType Type() const { return known_.type; }
    const KnownEvent& Known() const { return known_; }
    virtual Look GetLook() const = 0;
    virtual MusicType Music() const = 0;  // in its levels and its hub
    // The windows that the event's button may open, its own screen first. Without any, no onboarding
    // announces the event.
    virtual std::vector<std::type_index> FirstScreens() const = 0;
    virtual std::shared_ptr<const EventConfig> Config() const = 0;  // null until it was delivered
    virtual const IEventSettings& Settings() const = 0;
    virtual IEventState& State() const = 0;
    virtual IEventFlowState& FlowState() const = 0;
    virtual bool HasCards() const { return true; }  // each try of a level costs a play card

    // --- once, when the game starts
    virtual void SetUp() = 0;
    virtual void AddController(SceneObject& game) const = 0;
    // --- in every level
    virtual void AddFlow(SceneObject& flow) const = 0;  // its chain of levels

    // --- its cycle, and what happens when that changes
    virtual IEventController& Controller() const = 0;
    // Leads from the event's hub back to the core loop: the player wants to leave, or the event is over.
    virtual void Exit() {}
    // The cycle was refreshed: open screens are rebuilt, or close when the event no longer runs.
    virtual void Refresh(bool running) {}
    // Gives the player at once what he has won but not yet seen, since there will be no screen to show it on.
    virtual void HandOver() {}
    virtual void Reset() {}  // a new cycle has begun, and the saved progress is empty

    // --- where the player is, for reports
    virtual int LevelIndex() const = 0;  // of the next level, or of the last one when all are won
    virtual GameModeType LevelMode() const = 0;
    virtual std::string LevelScene() const = 0;
    virtual std::vector<std::pair<const char*, int>> OwnNumbers() const { return {}; }

    // --- what the rest of the game asks
    bool IsUnlocked() const override;
    int GetContractIndexToEnable() const override;
    std::optional<Seconds> TimeLeft() const override;
    LocalTimer* Countdown() const override;
    std::optional<Seconds> TimeToNext() const override;
    std::string Name() const override;
    std::optional<int> PlayCards() const override;
    void RetryLevel() override;

protected:
    explicit LiveEvent(EventType type);
    virtual void TryAgain() = 0;  // loads the level in which the hero died

private:
    CardController* Cards() const;
    const KnownEvent& known_;
};

// Creates all live events, in the order of their buttons. Defined in live_events.cpp, one folder up.
std::vector<std::unique_ptr<LiveEvent>> MakeLiveEvents();

// Once this component is enabled, the rest of the game can ask about live events.
class LiveEventAnswers final : public Component, public LiveEvents {
public:
    void OnEnabled() override { current = this; }

protected:
    ILiveEvent& Find(EventType event) const override { return LiveEvent::Get(event); }
};

}  // namespace game
