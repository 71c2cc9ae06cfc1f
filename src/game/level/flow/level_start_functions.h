#pragma once
#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/core/play/gameplay.h"

namespace game {

// Handles the start of play, and tells enemies, devices and the automatic attack whether play is going on.
class LevelStartFunctions final : public SingletonMono<LevelStartFunctions> {
public:
    static inline Event<>& EventContractGameplayStarted = Gameplay::EventContractStarted;
    static inline Event<>& EventGameplayStopped = Gameplay::EventStopped;
    static inline Event<>& EventGameplayResumed = Gameplay::EventResumed;

    bool GameplayStarted() const { return Gameplay::going; }
    void StopGameplay() { Gameplay::Stop(); }
    void ResumeGameplay() { Gameplay::Resume(); }
    int CalculateLevelTimeElapsed() const;  // whole real seconds since play began

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void OnInitStarted();
    void CheckLeaveFromDeathScreen();
    void OnGameplayStarted();

    double levelStartTime_ = 0;
};

}  // namespace game
