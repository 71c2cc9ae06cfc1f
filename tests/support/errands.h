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
    // Where the hero has to go; the exit, once nothing else is left. He looks round fifteen times a second.
    Vec3 Next();
    static Vec3 Exit();

    // Whether a terminal's or safe's puzzle is open, or a sniper's scope with targets. SolvePuzzle() solves
    // it.
    static bool PuzzleWaits();
    static void SolvePuzzle();

    static EnemyFSM* LivingBoss();

private:
    Vec3 LookRound();
    std::optional<Vec3> WantedSwitch();
    std::optional<Vec3> UnreadNote(const DeviceDisablerMiniGame& terminal);

    std::string readCode_;
    Vec3 next_{0};
    int64_t seen_ = 0;  // the tick in which the hero last looked round
    int level_ = 0;     // what Time::LevelLoads() was then
};

}  // namespace game
