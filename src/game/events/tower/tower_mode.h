#pragma once
#include "game/level/flow/game_mode.h"

namespace game {
namespace tower {
class TowerController;
}

// The hub of the tower event. There is no fight; the player chooses where to go.
class GameModeEventTower final : public GameMode {
public:
    GameModeEventTower() : GameMode(game::GameModeType::EventTower) {}

    void StartIntro() override;
    void OnStartLevel() override {}
    bool IsContractStartLevel() const override { return false; }
    void GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const override;
    void WinLevel() override;  // the player has chosen a floor

private:
    Ref<tower::TowerController> controller_;
};

}  // namespace game
