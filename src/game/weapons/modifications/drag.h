#pragma once
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace game {

class EnemyFSM;

// How enemies are dragged to the hero and flung away from him.

// A pull that grows faster, as long as somebody calls Step every tick.
class Pull {
public:
    // Units a second, and the seconds in which they double.
    Pull(float startSpeed, float doublingTime) : startSpeed_(startSpeed), doublingTime_(doublingTime) {}
    void Step(EnemyFSM& enemy, Vec3 goal);

private:
    float startSpeed_, doublingTime_;
    float passed_ = 0;  // seconds
};

// Slides away from the hero, slower and slower.
Routine PushBack(EnemyFSM& enemy, float startSpeed, float duration);

}  // namespace game
