#pragma once

namespace game {

class EnemyFSM;

// Kinds of enemies, for the modifications of weapons: they don't swell, convert or push bosses like other
// enemies.
bool IsBigBoss(const EnemyFSM& enemy);      // also a walking boss
bool IsShooterBoss(const EnemyFSM& enemy);  // a boss who shoots or throws, not one who sprays
bool IsRobotBoss(const EnemyFSM& enemy);
bool IsGolden(const EnemyFSM& enemy);
bool IsZombie(const EnemyFSM& enemy);     // a zombie who attacks the hero
bool IsAnyZombie(const EnemyFSM& enemy);  // also a zombie who fights for the hero
bool IsMelee(const EnemyFSM& enemy);
bool HasManyLives(const EnemyFSM& enemy);

// Whether a weapon may change the enemy into something else.
inline bool CanBeConverted(const EnemyFSM& enemy) {
    return !IsBigBoss(enemy) && !IsGolden(enemy) && !IsZombie(enemy);
}

}  // namespace game
