#include "engine/animation/skeleton.h"
#include "game/character/skin_host.h"
#include "game/enemies/bosses/boss.h"
#include "game/enemies/modules/grenades_attack.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
extern const EnemyKind kBossGrenades;

namespace {

// The foreman: an orange helmet, a red beard, and pockets full of dynamite.
constexpr FigureStyle kBossGrenadesStyle{.height = 1.05f,
                                         .girth = 1.5f,
                                         .hairColor = Color::Hex(0xb5562b),
                                         .headgearColor = Color::Hex(0xff8a2e),
                                         .top = Color::Hex(0x4a5a8c),
                                         .accent = Color::Hex(0xff8a2e),
                                         .bottom = Color::Hex(0x38435f),
                                         .shoes = Color::Hex(0x2a2018),
                                         .gloves = Color::Hex(0x8a5a2c),
                                         .headgear = Headgear::HardHat,
                                         .face = Face::Beard,
                                         .outfit = Outfit::Vest,
                                         .stern = true,
                                         .backpack = true};

void BuildBossGrenades(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = LookOf(kBossGrenades),
                                            .moves = GuardGraph(GuardWeapon::Grenade),
                                            .health = 6,
                                            .scale = kBossScale});
    AddMaster<BossFSM>(enemy, "boss_grenades");
    AddConeAttack<GrenadesAttackModFSM>(enemy, AddBossParts(enemy), [&](GrenadesAttackModFSM& attack) {
        attack.grenadePrefab = &kBossGrenade;
        attack.spawnPoint = &skin.Skeleton()[Socket::WeaponRight];
    });
    AddMoney(enemy, 24);
}

}  // namespace

const EnemyKind kBossGrenades{{"boss_grenades", &BuildBossGrenades}, "boss_grenades", &kBossGrenadesStyle};

}  // namespace game
