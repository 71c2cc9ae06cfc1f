#include "game/enemies/bosses/robot_attacks.h"
#include "game/enemies/bosses/robot_boss.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/modules/damage_phases.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/wandering.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/robots/robots.h"
#include "templates/weapons/projectiles/enemy_projectiles.h"

namespace game {
namespace {

// Two miniguns.
const std::shared_ptr<const FigureLook>& Look() {
    static const auto look = MakeLook("green robot", {.height = 1.1f,
                                                      .girth = 1.55f,
                                                      .skin = Color::Hex(0x4fc95a),
                                                      .headgearColor = Color::Hex(0x4fc95a),
                                                      .top = Color::Hex(0x4fc95a),
                                                      .accent = Color::Hex(0xf4f7ff),
                                                      .bottom = Color::Hex(0x2a7a3a),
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
    RobotHands hands = AddRobot<RobotBossFsm>(enemy, "robot_green", Look(), arms::Minigun());
    AddRobotAttack<RobotTwoMiniGunsAttackFSM>(enemy, hands, [](RobotTwoMiniGunsAttackFSM& attack) {
        attack.bulletPrefab = &kRobotBullet;
        attack.audioPlace = AudioPlace::MiniBoss_Shoot;
    });
}

}  // namespace

const EnemyKind kGreenRobot{{"robot_green", &Build},
                            "robot_green",
                            RecordsOf<PatrolModData, WanderingModData, WalkingBossDamagePhaseModData,
                                      ConeTargetingData, WalkingBossAttackModFSMData>()};

}  // namespace game
