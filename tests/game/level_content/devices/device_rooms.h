#pragma once
#include "game/character/player_stats_handler.h"
#include "support/played_game.h"
#include "support/puzzle_finger.h"

namespace game {

// One small level for each device, solved by touching the screen alone.
class DeviceRooms : public PlayedGame {
protected:
    void Enter(const std::string& room) { Start("device_rooms/" + room); }
    static float Health() { return PlayerStatsHandler::instance->Health(); }

    PuzzleFinger Finger() { return PuzzleFinger(Game()); }
    template <typename Overlay>
    bool WaitFor() {
        return PassUntil([] { return Overlay::instance && Overlay::instance->ControlsEnabled(); }, 3);
    }
};

}  // namespace game
