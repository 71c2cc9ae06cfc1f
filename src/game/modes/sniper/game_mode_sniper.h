#pragma once
#include <functional>

#include "game/level/flow/default_modes.h"

namespace game {

class UIGoalCounter;

// Somebody has to be shot from afar. The exit waits for it; after the last level of a mission there is none
// to walk to.
class GameModeSniper final : public GameModeDefaultAbstract {
public:
    using GameModeDefaultAbstract::GameModeDefaultAbstract;

    std::function<void()> finishMission;  // the one that is played now
    // Back to where missions are chosen; calls back when the player has seen it. None: there is no such
    // place.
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
