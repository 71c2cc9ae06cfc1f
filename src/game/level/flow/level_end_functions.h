#pragma once
#include "engine/core/event.h"
#include "game/base/shared_values.h"
#include "game/base/singletons.h"
#include "game/core/play/gameplay.h"
#include "game/core/types/flow_types.h"

namespace game {

class EnemyFSM;

// What a level's end brings. Everything that it changes (place, money, health, defeat) is booked in the
// moment in which it happens, and the screens after it only show it.
class LevelEndFunctions final : public SingletonMono<LevelEndFunctions> {
public:
    Event<> EventLevelEnd;
    static inline Event<>& EventGameplayFinished = Gameplay::EventFinished;
    Event<> EventContractLastGameplayEnded;  // on the last level of a pack
    Event<> EventLevelFailed;                // when everything else about the fail is done
    Event<> EventContinueOnDeath;
    Event<> EventProceedLevel;

    IntegerReference killsN = SharedValues::kills;
    bool FinishInstantly = false;  // neither transition nor advert

    // The place in memory becomes the saved one, which is the next level's already.
    void IncreaseLevelData();
    // Saves the next place, with what was won on the way. Harmless when called again.
    void ProceedLevelProgress();
    void EndLevel();
    void FinishLevelInstantly();
    static bool ShouldShowEndLevelInterstitial();

    // --- the player's choice on the death screen
    void RestartContractOnDeath();
    // He has paid for it: saved now, while the level itself may be loaded later.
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
    // Covers the screen first.
    template <auto Method>
    void AfterTransition();
    void CountKill(EnemyFSM&) { killsN.SetValue(killsN.Value() + 1); }

    bool isGameplayEnded_ = false;
    bool isLevelIncreased_ = false;
    bool isLevelProceed_ = false;
};

}  // namespace game
