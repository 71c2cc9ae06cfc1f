#pragma once
#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/core/play/gameplay.h"

namespace game {

// What happens around the start of play, and the flag that enemies, devices and the automatic attack act by.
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
