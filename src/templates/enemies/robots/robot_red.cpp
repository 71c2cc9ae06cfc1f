#include "game/enemies/bosses/robot_attacks.h"
#include "game/enemies/bosses/robot_boss.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/modules/damage_phases.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/wandering.h"
#include "templates/core/effects/explosion.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/robots/robots.h"
#include "templates/weapons/projectiles/enemy_projectiles.h"

namespace game {
namespace {

// Throws grenades, and itself.
const std::shared_ptr<const FigureLook>& Look() {
    static const auto look = MakeLook("red robot", {.height = 1.1f,
                                                    .girth = 1.55f,
                                                    .skin = Color::Hex(0xe03a34),
                                                    .headgearColor = Color::Hex(0xe03a34),
                                                    .top = Color::Hex(0xe03a34),
                                                    .accent = Color::Hex(0xf4f7ff),
                                                    .bottom = Color::Hex(0x8c2226),
                                                    .shoes = Color::Hex(0x2b303c),
                                                    .gloves = Color::Hex(0x2b303c),
                                                    .hair = Hair::None,
                                                    .headgear = Headgear::Helmet,
                                                    .face = Face::Visor,
                                                    .outfit = Outfit::Vest,
                                                    .stern = true,
                                                    .shoulderPads = true});
    return look;
}

void Build(SceneObject& enemy) {
    RobotHands hands = AddRobot<RedRobotBossFsm>(enemy, "robot_red", Look(), arms::MortarTube());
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
