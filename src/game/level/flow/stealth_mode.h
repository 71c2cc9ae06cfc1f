#pragma once
#include <functional>

#include "engine/scene/component.h"
#include "game/level/flow/default_modes.h"

namespace game {

// The mission without a weapon: its last level ends with what the mission brings.
class GameModeStealth final : public GameModeDefaultAbstract {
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
