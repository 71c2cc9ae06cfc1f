#include "game/enemies/bosses/robot_attacks.h"
#include "game/enemies/bosses/robot_boss.h"
#include "templates/enemies/parts/danger_marks.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/robots/robots.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
namespace {

// The yellow robot has two shotguns, and leaps at a hero who stays away.
void BuildRobotYellow(SceneObject& enemy) {
    RobotHands hands = AddRobot<RobotBossFsm>(
        enemy, "robot_yellow", RobotLook("yellow robot", Color::Hex(0xffc32e), Color::Hex(0xa5761a)),
        arms::Shotgun());
    AddRobotAttack<RobotShotgunBossAttack>(enemy, hands, [&](RobotShotgunBossAttack& attack) {
        attack.bulletPrefab = &kRobotBullet;
        attack.audioPlace = AudioPlace::Boss_Shotgun;
        attack.spriteAreaVisualisation = AddLandingStrip(enemy);
    });
}

}  // namespace

const EnemyKind kYellowRobot{{"robot_yellow", &BuildRobotYellow}, "robot_yellow"};

}  // namespace game
