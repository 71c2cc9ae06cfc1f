#include "game/enemies/bosses/robot_attacks.h"
#include "game/enemies/bosses/robot_boss.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/modules/damage_phases.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/wandering.h"
#include "templates/core/effects/explosion.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/robots/robots.h"
#include "templates/weapons/projectiles/enemy_projectiles.h"

namespace game {
namespace {

// Throws grenades, and itself.
void Build(SceneObject& enemy) {
    RobotHands hands = AddRobot<RedRobotBossFsm>(
        enemy, "robot_red", RobotLook("red robot", Color::Hex(0xe03a34), Color::Hex(0x8c2226)),
        arms::MortarTube());
    AddRobotAttack<RedGrenadeBossAttackFSM>(enemy, hands, [](RedGrenadeBossAttackFSM& attack) {
        attack.grenadeProjectile = &kBossGrenade;
        attack.explodeParticles = &kExplosionEffect;
    });
}

}  // namespace

const EnemyKind kRedRobot{{"robot_red", &Build},
                          "robot_red",
                          RecordsOf<PatrolModData, WanderingModData, WalkingBossDamagePhaseModData,
                                    ConeTargetingData, WalkingBossAttackModFSMData>()};

}  // namespace game
