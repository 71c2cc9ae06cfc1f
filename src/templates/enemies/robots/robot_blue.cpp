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

// Fires with one fist and then the other.
const std::shared_ptr<const FigureLook>& Look() {
    static const auto look = MakeLook("blue robot", {.height = 1.1f,
                                                     .girth = 1.55f,
                                                     .skin = Color::Hex(0x3f8cf0),
                                                     .headgearColor = Color::Hex(0x3f8cf0),
                                                     .top = Color::Hex(0x3f8cf0),
                                                     .accent = Color::Hex(0xf4f7ff),
                                                     .bottom = Color::Hex(0x24529c),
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
    RobotHands hands =
        AddRobot<RobotBossFsm>(enemy, "robot_blue", Look(), arms::PowerFist(Color::Hex(0x9fd0ff)));
    AddRobotAttack<RobotTwoHandsAttackFSM>(
        enemy, hands, [](RobotTwoHandsAttackFSM& attack) { attack.bulletPrefab = &kRobotBullet; });
}

}  // namespace

const EnemyKind kBlueRobot{{"robot_blue", &Build},
                           "robot_blue",
                           RecordsOf<PatrolModData, WanderingModData, WalkingBossDamagePhaseModData,
                                     ConeTargetingData, WalkingBossAttackModFSMData>()};

}  // namespace game
