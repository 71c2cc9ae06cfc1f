#include "game/enemies/bosses/robot_attacks.h"
#include "game/enemies/bosses/robot_boss.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/robots/robots.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
namespace {

// The blue robot fires with one fist and then the other.
void BuildRobotBlue(SceneObject& enemy) {
    RobotHands hands = AddRobot<RobotBossFsm>(
        enemy, "robot_blue", RobotLook("blue robot", Color::Hex(0x3f8cf0), Color::Hex(0x24529c)),
        arms::PowerFist(Color::Hex(0x9fd0ff)));
    AddRobotAttack<RobotTwoHandsAttackFSM>(
        enemy, hands, [](RobotTwoHandsAttackFSM& attack) { attack.bulletPrefab = &kRobotBullet; });
}

}  // namespace

const EnemyKind kBlueRobot{{"robot_blue", &BuildRobotBlue}, "robot_blue"};

}  // namespace game
