#pragma once
#include <functional>

#include "game/level/flow/default_modes.h"

namespace game {

class UIGoalCounter;

// The hero has to shoot targets from afar with a sniper rifle, which opens the exit. The last level of a
// mission ends at once instead.
class GameModeSniper final : public GameModeDefaultAbstract {
public:
    using GameModeDefaultAbstract::GameModeDefaultAbstract;

    std::function<void()> finishMission;  // marks the running mission as done
    // Goes back to the screen on which missions are chosen, and calls `onSeen` when the player has seen it.
    // If empty, there is no such screen.
    std::function<void(std::function<void()> onSeen)> showMissions;

    void Init() override;
    void DeInit() override;
    void GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const override;
    void WinLevel() override;

private:
    void OnAllTargetsKilled();
    void ShowMissions();
};

}  // namespace game
