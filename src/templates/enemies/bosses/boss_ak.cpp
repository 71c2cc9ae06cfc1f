#include "game/enemies/bosses/boss.h"
#include "game/enemies/modules/bullet_attacks.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
extern const EnemyKind kBossAk;

namespace {

// The captain of the watch: a blue coat with golden shoulders.
constexpr FigureStyle kBossAkStyle{.height = 1.02f,
                                   .girth = 1.35f,
                                   .hairColor = Color::Hex(0x7a4528),
                                   .headgearColor = Color::Hex(0x2f57b0),
                                   .top = Color::Hex(0x2f57b0),
                                   .accent = Color::Hex(0xffc93c),
                                   .bottom = Color::Hex(0x1f376e),
                                   .shoes = Color::Hex(0x16181f),
                                   .gloves = kWhite,
                                   .headgear = Headgear::PeakedCap,
                                   .face = Face::Moustache,
                                   .outfit = Outfit::Coat,
                                   .stern = true,
                                   .shoulderPads = true};

void BuildBossAk(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(
        enemy,
        {.look = LookOf(kBossAk), .moves = GuardGraph(GuardWeapon::Rifle), .health = 6, .scale = kBossScale});
    const Held gun = Hold(skin, arms::AssaultRifle());
    AddMaster<BossFSM>(enemy, "boss_ak");
    AddGun<AKAttackModFSM>(enemy, AddBossParts(enemy), gun, kEnemyBullet);
    AddMoney(enemy, 24);
}

}  // namespace

const EnemyKind kBossAk{{"boss_ak", &BuildBossAk}, "boss_ak", &kBossAkStyle};

}  // namespace game
