#pragma once
#include "game/enemies/modules/sweep.h"
#include "templates/enemies/enemy_kind.h"
#include "templates/enemies/parts/walker.h"

namespace game {

class ThingCatalogue;

extern const EnemyKind kZombie;
extern const EnemyKind kZombieBrute;
extern const EnemyKind kZombieInfected;
extern const EnemyKind kZombieFriend;

void AddSleepingZombies(ThingCatalogue& catalogue);  // zombies in cages and behind doors

// Adds what all zombies have besides a body: a master, hearing, and a module that lets them stand about while
// they have no target.
template <typename Master>
void AddUndead(SceneObject& enemy, const std::string& id) {
    AddMaster<Master>(enemy, id);
    enemy.AddComponent<SweepModFSM>();
    AddEars(enemy, 12);
}

}  // namespace game
