#pragma once
#include "engine/core/event.h"
#include "game/base/shared_values.h"
#include "game/base/singletons.h"
#include "game/core/play/gameplay.h"
#include "game/core/types/flow_types.h"

namespace game {

class EnemyFSM;

// Handles the end of a level. Everything that changes with it (the next level, money, health, a defeat) is
// saved in the moment in which it happens; the screens that follow only show it.
class LevelEndFunctions final : public SingletonMono<LevelEndFunctions> {
public:
    Event<> EventLevelEnd;
    static inline Event<>& EventGameplayFinished = Gameplay::EventFinished;
    Event<> EventContractLastGameplayEnded;  // on the last level of a pack
    Event<> EventLevelFailed;                // raised when the defeat is saved
    Event<> EventContinueOnDeath;
    Event<> EventProceedLevel;

    IntegerReference killsN = SharedValues::kills;
    bool FinishInstantly = false;  // the level ends with neither transition nor advert

    // Loads the saved progress, which points to the next level already.
    void IncreaseLevelData();
    // Saves that the next level follows, with everything that was won. Calling it again does no harm.
    void ProceedLevelProgress();
    void EndLevel();
    void FinishLevelInstantly();
    static bool ShouldShowEndLevelInterstitial();

    // --- the player's choice on the death screen
    void RestartContractOnDeath();
    // Saved at once, since the player has watched an advert for it; the level loads after the transition.
    void ContinueLevelOnDeath();

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;

private:
    void OnGameplayEnded();
    void OnCompleted();
    void OnFailed(bool died);
    void StopPlay(bool died);
    void EndLevelAfterTransition();
    void EndLevelBehindTransition();
    void ShowDeathScreen();
    void ShowEventDeathScreen();
    void OnEventLevelRetried();
    void OnEventLevelLeft();
    void RetryEventLevel();
    void LeaveEventLevel();
    void OnContractRestarted();
    void LoadContinuedLevel();
    // Covers the screen, then calls `Method`.
    template <auto Method>
    void AfterTransition();
    void CountKill(EnemyFSM&) { killsN.SetValue(killsN.Value() + 1); }

    bool isGameplayEnded_ = false;
    bool isLevelIncreased_ = false;
    bool isLevelProceed_ = false;
};

}  // namespace game
