#include "game/enemies/bosses/tesla_boss.h"
#include "game/enemies/modules/damage_phases.h"
#include "game/enemies/modules/patrol.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
namespace {

// The boss of the tower event: violet and electric, with hair that stands on end.
constexpr FigureStyle kBossTeslaStyle{.height = 1.12f,
                                      .girth = 1.1f,
                                      .skin = Color::Hex(0xe6d4ff),
                                      .hairColor = Color::Hex(0xffe94a),
                                      .top = Color::Hex(0x5a3fd0),
                                      .accent = Color::Hex(0xffe94a),
                                      .bottom = Color::Hex(0x38287f),
                                      .shoes = Color::Hex(0x1d1640),
                                      .gloves = Color::Hex(0xffe94a),
                                      .hair = Hair::Mohawk,
                                      .face = Face::Visor,
                                      .outfit = Outfit::Coat,
                                      .stern = true,
                                      .shoulderPads = true};

void BuildBossTesla(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = LookOf(kBossTesla),
                                            .moves = GuardGraph(GuardWeapon::Pistol),
                                            .health = 14,
                                            .scale = kBossScale});
    const Held gun = Hold(skin, arms::PowerFist(Color::Hex(0xffe94a)));
    AddMaster<TeslaBoss>(enemy, "boss_tesla");
    enemy.AddComponent<NoHitBetweenStates>();
    enemy.AddComponent<PatrolModFSM>();
    enemy.AddComponent<WalkingBossDamagePhaseModFSM>();
    AddEars(enemy);
    AddArrow(enemy);
    AddGun<TeslaBossAttackModFSM>(enemy, AddEyes(enemy), gun, kTeslaBullet);
    AddMoney(enemy, 30);
}

}  // namespace

const EnemyKind kBossTesla{{"boss_tesla", &BuildBossTesla}, "boss_tesla", &kBossTeslaStyle};

}  // namespace game
