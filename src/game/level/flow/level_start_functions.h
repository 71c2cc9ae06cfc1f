#pragma once
#include "engine/core/event.h"
#include "game/base/singletons.h"

namespace game {

// What happens around the start of play, and the flag that enemies, devices and the automatic attack act by.
class LevelStartFunctions final : public SingletonMono<LevelStartFunctions> {
public:
    Event<> EventContractGameplayStarted;  // play began on the first level of a contract
    Event<> EventGameplayStopped;
    Event<> EventGameplayResumed;

    bool GameplayStarted() const { return gameplayStarted_; }
    void StopGameplay();
    void ResumeGameplay();
    int CalculateLevelTimeElapsed() const;  // whole real seconds since play began

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void OnInitStarted();
    void CheckLeaveFromDeathScreen();
    void OnGameplayStarted();

    double levelStartTime_ = 0;
    bool gameplayStarted_ = false;
};

}  // namespace game
