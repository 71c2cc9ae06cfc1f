#pragma once
#include "game/level/flow/default_modes.h"

namespace game {

// A stop between two levels, for the shop only. It is skipped if the player has visited this shop already.
class GameModeShop final : public GameModeWithElevatorsIntro {
public:
    using GameModeWithElevatorsIntro::GameModeWithElevatorsIntro;

    void Init() override;
    void DeInit() override;
    void StartIntro() override;
    void OnStartLevel() override;
    bool IsContractStartLevel() const override { return false; }
    void GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const override;
    void WinLevel() override { EventCompleteLevel(); }

private:
    void CloseProposalScreen();

    bool showProposal_ = false;
};

}  // namespace game
