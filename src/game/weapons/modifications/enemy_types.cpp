#include "game/weapons/modifications/enemy_types.h"

#include "game/enemies/bosses/boss.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/kinds/golden_johnny.h"
#include "game/enemies/kinds/melee_johnny.h"
#include "game/enemies/kinds/multiple_health_johnny.h"
#include "game/enemies/kinds/zombies.h"

namespace game {
namespace {
template <typename Kind>
bool Is(const EnemyFSM& enemy) {
    return dynamic_cast<const Kind*>(&enemy) != nullptr;
}
}  // namespace

bool IsBigBoss(const EnemyFSM& enemy) { return enemy.IsBoss() || Is<WalkingBossFSM>(enemy); }
bool IsShooterBoss(const EnemyFSM& enemy) { return IsBigBoss(enemy) && !Is<BossStreamFSM>(enemy); }
bool IsRobotBoss(const EnemyFSM& enemy) { return Is<RobotBossFsm>(enemy); }
bool IsGolden(const EnemyFSM& enemy) { return Is<GoldenJohnnyFSM>(enemy); }
bool IsZombie(const EnemyFSM& enemy) { return Is<ZombieFSM>(enemy); }
bool IsAnyZombie(const EnemyFSM& enemy) { return Is<ZombieBaseFSM>(enemy); }
bool IsMelee(const EnemyFSM& enemy) { return Is<MeleeJohnnyFSM>(enemy); }
bool HasManyLives(const EnemyFSM& enemy) { return Is<MultipleHealthJohnnyFSM>(enemy); }

}  // namespace game
