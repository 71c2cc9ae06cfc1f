#pragma once
#include <optional>
#include <string>

#include "game/base/game.h"

namespace game {

class DeviceDisablerMiniGame;
class EnemyFSM;

// What a level wants done before it lets the hero out, one thing after the other: bosses beaten, keys brought
// to their doors, power cut, puzzles solved, hostages freed.
class Errands {
public:
    // Where the hero has to go now; the exit, once nothing else is left.
    Vec3 Next();
    static Vec3 Exit();

    // The puzzle of a terminal or a safe that is open, solved by a finger on the picture.
    static bool PuzzleWaits();
    static void SolvePuzzle();

    static EnemyFSM* LivingBoss();

private:
    std::optional<Vec3> WantedSwitch();
    std::optional<Vec3> UnreadNote(const DeviceDisablerMiniGame& terminal);

    std::string readCode_;
};

}  // namespace game
