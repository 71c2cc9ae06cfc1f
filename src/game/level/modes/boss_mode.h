#pragma once
#include <functional>

#include "game/level/modes/game_mode.h"

namespace game {

class EnemyFSM;

// The end of a contract: the boss is shown, fights, and with his death the level is won.
class GameModeBoss final : public GameMode, public IHpBarOwner {
public:
    using GameMode::GameMode;

    // Shows what the contract earned and calls back when the player has seen it. None: nothing is shown.
    std::function<void(std::function<void()> onClosed)> showRewards;

    void Init() override;
    void DeInit() override;
    void StartIntro() override;
    void OnStartLevel() override;
    bool IsContractStartLevel() const override { return false; }
    void GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const override;
    void WinLevel() override;

    UIBossHpBar* UiHpBar() const override;

private:
    void OnPreHit(EnemyFSM& enemy);
    void OnEnemyDeath(EnemyFSM& enemy);
    void ShowHealth(float now, float max);
    void RaiseIntroEnded() { EventIntroEnded(); }
};

}  // namespace game
