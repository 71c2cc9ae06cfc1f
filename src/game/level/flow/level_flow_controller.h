#pragma once
#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/core/play/gameplay.h"
#include "game/level/flow/controls_controller.h"
#include "game/level/flow/main_menu_parameters.h"
#include "game/level/flow/revive_controller.h"

namespace game {

class GameMode;

// Runs one level from the load of its scene to its end: it picks the game mode, lets it play its intro, shows
// the main menu, starts play, and says how it ended. The first outcome counts.
class LevelFlowController final : public SingletonMono<LevelFlowController> {
public:
    static constexpr int kOrder = -200;  // starts before the components that listen to it

    Event<> EventInitStarted;
    Event<> EventIntroStarted;
    Event<> EventLevelStarted;
    static inline Event<>& EventGameplayStarted = Gameplay::EventStarted;
    static inline Event<>& EventGameplayEnded = Gameplay::EventEnded;
    Event<> EventRevived;  // the hero died, and one of his perks will bring him back
    Event<> EventLevelCompleted;
    Event<bool> EventLevelFailed;  // whether the hero died

    ControlsController controller;

    GameMode* Mode() const { return gameMode_; }
    static const MainMenuParameters& GetParameters() { return instance->parameters_; }
    bool LevelStarted() const { return levelStarted_; }
    static bool IntroStarted() { return Gameplay::introStarted; }
    static bool GameplayIsGoing() { return Gameplay::begun; }

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

private:
    enum class Outcome { Open, Ended, Completed, Failed };

    Routine SkipFrame();
    void StartIntro();
    void StartLevel();
    void Fail(bool died);

    // --- callbacks from the mode, the menus and the hero
    void OnWindowWantsJoystick(bool enabled);
    void OnAllOnboardingsEnded();
    void StartMainMenu();
    void OnStartLevel();
    void StartGameplay();
    void EndGameplay();
    void CompleteLevel();
    void FailLevelFromGameMode() { Fail(false); }
    void OnPlayerDeath();
    void OnReviveFlowResultAcquired(ReviveController& sender, const ReviveResult& result);

    GameMode* gameMode_ = nullptr;  // owned by the scene's GameModeController
    MainMenuParameters parameters_;
    bool hasMenu_ = false;
    bool levelStarted_ = false;
    Outcome outcome_ = Outcome::Open;
};

}  // namespace game
