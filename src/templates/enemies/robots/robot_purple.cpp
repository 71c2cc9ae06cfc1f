#include "game/enemies/bosses/robot_attacks.h"
#include "game/enemies/bosses/robot_boss.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/robots/robots.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
namespace {

// Like the blue robot, but its bullets are lightning and come faster.
void BuildRobotPurple(SceneObject& enemy) {
    RobotHands hands = AddRobot<RobotBossFsm>(
        enemy, "robot_purple", RobotLook("purple robot", Color::Hex(0x9a55e0), Color::Hex(0x5a2f92)),
        arms::PowerFist(Color::Hex(0xe0b8ff)));
    AddRobotAttack<RobotTwoHandsAttackFSM>(enemy, hands, [](RobotTwoHandsAttackFSM& attack) {
        attack.bulletPrefab = &kTeslaBullet;
        attack.shootCount = 8;
    });
}

}  // namespace

const EnemyKind kPurpleRobot{{"robot_purple", &BuildRobotPurple}, "robot_purple"};

}  // namespace game
