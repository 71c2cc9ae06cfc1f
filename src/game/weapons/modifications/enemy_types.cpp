#include "game/weapons/modifications/enemy_types.h"

#include "game/enemies/brain/enemy_fsm.h"

namespace game {
bool IsBigBoss(const EnemyFSM& enemy) { return enemy.IsBoss(); }
bool IsShooterBoss(const EnemyFSM& enemy) { return enemy.IsBoss(); }
bool IsRobotBoss(const EnemyFSM&) { return false; }
bool IsGolden(const EnemyFSM&) { return false; }
bool IsZombie(const EnemyFSM&) { return false; }
bool IsAnyZombie(const EnemyFSM&) { return false; }
bool IsMelee(const EnemyFSM&) { return false; }
bool HasManyLives(const EnemyFSM&) { return false; }
}  // namespace game
