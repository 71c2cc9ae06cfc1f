#include "engine/animation/skeleton.h"
#include "game/character/skin_host.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/modules/demolition_attack.h"
#include "game/enemies/modules/patrol.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/walker.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
extern const EnemyKind kDemolition;

namespace {

// The demolition man: red from head to foot, with spare bombs on his back.
constexpr FigureStyle kDemolitionStyle{.girth = 1.12f,
                                       .headgearColor = Color::Hex(0xd02c2c),
                                       .top = Color::Hex(0xe04433),
                                       .accent = Color::Hex(0x2b2b33),
                                       .bottom = Color::Hex(0x7c1f22),
                                       .shoes = Color::Hex(0x2b2024),
                                       .gloves = Color::Hex(0x2b2b33),
                                       .headgear = Headgear::Headband,
                                       .face = Face::Beard,
                                       .outfit = Outfit::Vest,
                                       .stern = true,
                                       .backpack = true};

void BuildDemolition(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = LookOf(kDemolition),
                                            .moves = GuardGraph(GuardWeapon::Grenade),
                                            .health = 2,
                                            .critical = Damageable::CriticalDamage::Single});
    AddMaster<JohnnyFSM>(enemy, "enemy_demolition");
    enemy.AddComponent<PatrolModFSM>();
    AddEars(enemy);
    AddConeAttack<DemolitionAttackModFSM>(enemy, AddEyes(enemy), [&](DemolitionAttackModFSM& attack) {
        attack.grenadePrefab = &kEnemyGrenade;
        attack.smallBombPrefab = &kSmallBomb;
        attack.spawnPoint = &skin.Skeleton()[Socket::WeaponRight];
    });
    AddHealthPoints(enemy);
    AddMoney(enemy, 8);
}

}  // namespace

const EnemyKind kDemolition{{"enemy_demolition", &BuildDemolition}, "enemy_demolition", &kDemolitionStyle};

}  // namespace game
