#pragma once
#include <string>

#include "game/level/flow/game_mode.h"

namespace game {

class EnemyFSM;
class UIGoalCounter;

// A level that begins in an elevator and ends at the exit.
class GameModeWithElevatorsIntro : public GameMode {
public:
    using GameMode::GameMode;
    static inline Event<> ElevatorPlayerEntered;    // just before play ends
    static inline Event<> ElevatorPlayerRiseEnded;  // the exit has left

    void Init() override;
    void StartIntro() override;
    bool IsContractStartLevel() const override;
    bool HasDefaultWeapon() const override { return GameModeType() != game::GameModeType::ShopStealth; }

protected:
    virtual void OnElevatorPlayerEntered();
    virtual void OnElevatorPlayerRiseEnded() { ElevatorPlayerRiseEnded(); }
    // What is left to be done; null where the HUD has no counter for this mode.
    UIGoalCounter* Counter() const;
    void ShowCounter();
    // Where the goal is to beat them all: those who are awake when play begins, and whoever wakes later.
    void CountEnemies();
    void ShowEnemiesLeft(EnemyFSM& killed);

private:
    void RaiseIntroEnded() { EventIntroEnded(); }
    void CountAgain();
    void CountNewEnemy(EnemyFSM& enemy);
};

// What most levels have in common.
class GameModeDefaultAbstract : public GameModeWithElevatorsIntro {
public:
    using GameModeWithElevatorsIntro::GameModeWithElevatorsIntro;

    void Init() override;
    void DeInit() override;
    void OnStartLevel() override;
    void GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const override;
    void WinLevel() override { EventCompleteLevel(); }

protected:
    void OnElevatorPlayerEntered() override;
    void OnElevatorPlayerRiseEnded() override;

private:
    void OnPreHit(EnemyFSM& enemy);
    void CloseProposalScreen();
};

// The ordinary level, with a counter of the enemies left. Its exit is open all the time.
class GameModeDefault final : public GameModeDefaultAbstract {
public:
    using GameModeDefaultAbstract::GameModeDefaultAbstract;

    void Init() override;
    void DeInit() override;

protected:
    void OnElevatorPlayerEntered() override;
};

}  // namespace game
