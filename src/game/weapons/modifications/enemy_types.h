#pragma once

namespace game {

class EnemyFSM;

// What sort of enemy stands before a modification: the great ones are not swollen, converted or dragged about
// like others.
bool IsBigBoss(const EnemyFSM& enemy);      // walking ones too
bool IsShooterBoss(const EnemyFSM& enemy);  // or throws; not those who spray
bool IsRobotBoss(const EnemyFSM& enemy);
bool IsGolden(const EnemyFSM& enemy);
bool IsZombie(const EnemyFSM& enemy);     // that an enemy became
bool IsAnyZombie(const EnemyFSM& enemy);  // those of the hero too
bool IsMelee(const EnemyFSM& enemy);
bool HasManyLives(const EnemyFSM& enemy);

// Whether a weapon may change him into something else.
inline bool CanBeConverted(const EnemyFSM& enemy) {
    return !IsBigBoss(enemy) && !IsGolden(enemy) && !IsZombie(enemy);
}

}  // namespace game
