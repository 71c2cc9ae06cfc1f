#include "game/enemies/bosses/boss.h"
#include "game/enemies/modules/bullet_attacks.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
extern const EnemyKind kBossShotgun;

namespace {

// The manager: silver hair, a dark suit and a red tie.
constexpr FigureStyle kBossShotgunStyle{.height = 1.06f,
                                        .girth = 1.15f,
                                        .hairColor = Color::Hex(0xc9d2e6),
                                        .top = Color::Hex(0x3a4468),
                                        .accent = Color::Hex(0xe8394a),
                                        .bottom = Color::Hex(0x2b3350),
                                        .shoes = Color::Hex(0x16181f),
                                        .hair = Hair::Swept,
                                        .outfit = Outfit::Suit,
                                        .stern = true};

void BuildBossShotgun(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = LookOf(kBossShotgun),
                                            .moves = GuardGraph(GuardWeapon::Rifle),
                                            .health = 6,
                                            .scale = kBossScale});
    const Held gun = Hold(skin, arms::Shotgun());
    AddMaster<BossFSM>(enemy, "boss_shotgun");
    AddConeAttack<ShotgunAttackModFSM>(enemy, AddBossParts(enemy), [&](ShotgunAttackModFSM& attack) {
        attack.bulletPrefab = &kEnemyBullet;
        attack.shootVfx = AddMuzzleFlash(gun.muzzle);
    });
    AddMoney(enemy, 24);
}

}  // namespace

const EnemyKind kBossShotgun{{"boss_shotgun", &BuildBossShotgun}, "boss_shotgun", &kBossShotgunStyle};

}  // namespace game
