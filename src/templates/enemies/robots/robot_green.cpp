#include "engine/render/effects/particle_system.h"
#include "game/enemies/bosses/robot_attacks.h"
#include "game/enemies/bosses/robot_boss.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/robots/robots.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
namespace {

// The green robot has two miniguns.
void BuildRobotGreen(SceneObject& enemy) {
    RobotHands hands = AddRobot<RobotBossFsm>(
        enemy, "robot_green", RobotLook("green robot", Color::Hex(0x4fc95a), Color::Hex(0x2a7a3a)),
        arms::Minigun());
    AddRobotAttack<RobotTwoMiniGunsAttackFSM>(enemy, hands, [](RobotTwoMiniGunsAttackFSM& attack) {
        attack.bulletPrefab = &kRobotBullet;
        attack.audioPlace = AudioPlace::MiniBoss_Shoot;
        attack.shootVfx->loops = true;  // the flash repeats as long as the guns fire
    });
}

}  // namespace

const EnemyKind kGreenRobot{{"robot_green", &BuildRobotGreen}, "robot_green"};

}  // namespace game
