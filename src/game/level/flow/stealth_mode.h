#pragma once
#include <functional>

#include "engine/scene/component.h"
#include "game/level/flow/default_modes.h"

namespace game {

// A level in which the hero should not be seen. In a tower he has no weapon there, and in a mission only one
// that he has bought. After the last level of a mission, the player gets the mission's rewards.
class GameModeStealth final : public GameModeDefaultAbstract {
public:
    using GameModeDefaultAbstract::GameModeDefaultAbstract;

    std::function<void()> finishMission;  // marks the current mission as won
    // Shows the completed mission in the missions menu, then calls `onSeen`. Empty if there is no menu.
    std::function<void(std::function<void()> onSeen)> showMissions;

    void Init() override;
    void DeInit() override;
    void GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const override;
    void WinLevel() override;
    bool HasDefaultWeapon() const override { return false; }

protected:
    void OnElevatorPlayerEntered() override;

private:
    void Warn();
    void BookMission();
    bool HasMissionsReward() const;
    Routine ShowRewards();
    void ShowMissions();

    bool isMissionBooked_ = false;
};

}  // namespace game
