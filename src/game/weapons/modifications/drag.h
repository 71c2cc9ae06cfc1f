#pragma once
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace game {

class EnemyFSM;

// How enemies are dragged to the hero and flung away from him.

// Pulls an enemy faster and faster. Step is to be called every tick.
class Pull {
public:
    // `startSpeed` is in metres a second; the speed has doubled after `doublingTime` seconds.
    Pull(float startSpeed, float doublingTime) : startSpeed_(startSpeed), doublingTime_(doublingTime) {}
    void Step(EnemyFSM& enemy, Vec3 goal);

private:
    float startSpeed_, doublingTime_;
    float passed_ = 0;  // seconds
};

// Lets the enemy slide away from the hero, slower and slower. He starts with 1.5 times `startSpeed`, which is
// in metres a second.
Routine PushBack(EnemyFSM& enemy, float startSpeed, float duration);

}  // namespace game
