#pragma once
#include <functional>

#include "game/level/modes/default_modes.h"

namespace game {

class UIGoalCounter;

// Somebody has to be shot from afar. The exit waits for it; after the last level of a mission there is none
// to walk to.
class GameModeSniper final : public GameModeDefaultAbstract {
public:
    using GameModeDefaultAbstract::GameModeDefaultAbstract;

    // Finishes the mission, shows its rewards and the missions that are left, and calls back when the player
    // has seen them. None: nothing is shown.
    std::function<void(std::function<void()> onClosed)> endMission;

    void Init() override;
    void DeInit() override;
    void GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const override;
    void WinLevel() override;

private:
    UIGoalCounter* Counter() const;
    void ShowCounter();
    void OnKill(EnemyFSM&);
    void OnAllTargetsKilled();
    void EndGameMode();
};

}  // namespace game
