#include "game/enemies/bosses/boss.h"
#include "game/enemies/bosses/robot_attacks.h"
#include "game/enemies/bosses/robot_boss.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/enemies/parts/danger_marks.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
extern const EnemyKind kBossDriver;

namespace {

// The driver of the snow plough: a parka as yellow as his machine, a fur cap and snow goggles.
constexpr FigureStyle kBossDriverStyle{.height = 1.06f,
                                       .girth = 1.55f,
                                       .headgearColor = Color::Hex(0x8a5433),
                                       .top = Color::Hex(0xffc21f),
                                       .accent = Color::Hex(0xff6a1f),
                                       .bottom = Color::Hex(0x30405e),
                                       .shoes = Color::Hex(0x1c1f28),
                                       .gloves = Color::Hex(0x30405e),
                                       .headgear = Headgear::Beanie,
                                       .face = Face::Visor,
                                       .outfit = Outfit::Jacket,
                                       .stern = true,
                                       .scarf = true,
                                       .shoulderPads = true};

// The driver rams like his plough; a strip on the floor shows where. If the hero is too near for that, he
// throws a shovelful at him.
void BuildBossDriver(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = LookOf(kBossDriver),
                                            .moves = GuardGraph(GuardWeapon::Rifle),
                                            .health = 6,
                                            .scale = kBossScale});
    const Held shovel = Hold(skin, arms::SnowShovel());
    AddMaster<BossFSM>(enemy, "boss_driver");
    enemy.AddComponent<RobotAnimation>();
    AddGun<RobotShotgunBossAttack>(enemy, AddBossParts(enemy), shovel, kEnemyBullet);
    RobotShotgunBossAttack& attack = *enemy.GetComponent<RobotShotgunBossAttack>();
    attack.weapon = "Plough";
    attack.keepsDistance = false;
    attack.spriteAreaVisualisation = AddLandingStrip(enemy);
    attack.shootBullets = 3;
    attack.shootArc = 50;
    attack.dashMinDistance = 2.2f;
    attack.dashDelay = 0.8f;
    AddMoney(enemy, 24);
}

}  // namespace

const EnemyKind kBossDriver{{"boss_driver", &BuildBossDriver}, "boss_driver", &kBossDriverStyle};

}  // namespace game
