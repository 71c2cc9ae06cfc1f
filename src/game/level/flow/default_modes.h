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
    static inline Event<> ElevatorPlayerEntered;    // raised just before play ends
    static inline Event<> ElevatorPlayerRiseEnded;  // the exit leaves with the hero

    void Init() override;
    void StartIntro() override;
    bool IsContractStartLevel() const override;
    bool HasDefaultWeapon() const override { return GameModeType() != game::GameModeType::ShopStealth; }

protected:
    virtual void OnElevatorPlayerEntered();
    virtual void OnElevatorPlayerRiseEnded() { ElevatorPlayerRiseEnded(); }
    // The HUD's counter of what is left to do in this mode; null when it has none.
    UIGoalCounter* Counter() const;
    void ShowCounter();
    // For modes whose counter shows the enemies left: counts them now, when play begins, and whenever one is
    // added.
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

// The ordinary level, with a counter of the enemies left. This mode does not lock the exit.
class GameModeDefault final : public GameModeDefaultAbstract {
public:
    using GameModeDefaultAbstract::GameModeDefaultAbstract;

    void Init() override;
    void DeInit() override;

protected:
    void OnElevatorPlayerEntered() override;
};

}  // namespace game
