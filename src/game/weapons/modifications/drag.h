#pragma once
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace game {

class EnemyFSM;

// How enemies are dragged to the hero and flung away from him.

// A pull that grows faster, as long as Step is called every tick.
class Pull {
public:
    // `startSpeed` is in units a second, and doubles in `doublingTime` seconds.
    Pull(float startSpeed, float doublingTime) : startSpeed_(startSpeed), doublingTime_(doublingTime) {}
    void Step(EnemyFSM& enemy, Vec3 goal);

private:
    float startSpeed_, doublingTime_;
    float passed_ = 0;  // seconds
};

// Lets the enemy slide away from the hero, slower and slower.
Routine PushBack(EnemyFSM& enemy, float startSpeed, float duration);

}  // namespace game
