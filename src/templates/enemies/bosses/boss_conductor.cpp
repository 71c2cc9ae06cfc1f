#include "engine/animation/skeleton.h"
#include "game/character/skin_host.h"
#include "game/enemies/bosses/boss.h"
#include "game/enemies/modules/demolition_attack.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
extern const EnemyKind kBossConductor;

namespace {

// The conductor of the last train: a red cap, a green coat like his engine, and white whiskers.
constexpr FigureStyle kBossConductorStyle{.height = 1.14f,
                                          .girth = 1.2f,
                                          .hairColor = Color::Hex(0xf1f3f8),
                                          .headgearColor = Color::Hex(0xd42a35),
                                          .top = Color::Hex(0x14694c),
                                          .accent = Color::Hex(0xffc93c),
                                          .bottom = Color::Hex(0x1f2c3a),
                                          .shoes = Color::Hex(0x16181f),
                                          .gloves = kWhite,
                                          .headgear = Headgear::PeakedCap,
                                          .face = Face::Beard,
                                          .outfit = Outfit::Coat,
                                          .stern = true,
                                          .shoulderPads = true};

// The conductor throws hot coals from his engine. When he is hit, embers fall out of his pockets, so the hero
// should step back.
void BuildBossConductor(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = LookOf(kBossConductor),
                                            .moves = GuardGraph(GuardWeapon::Grenade),
                                            .health = 6,
                                            .scale = kBossScale});
    AddMaster<BossFSM>(enemy, "boss_conductor");
    AddConeAttack<DemolitionAttackModFSM>(enemy, AddBossParts(enemy), [&](DemolitionAttackModFSM& attack) {
        attack.grenadePrefab = &kHotCoal;
        attack.smallBombPrefab = &kEmber;
        // The embers land so close around the conductor that the hero can get out of their reach.
        attack.droppedBombRadius = 1.1f;
        attack.spawnPoint = &skin.Skeleton()[Socket::WeaponRight];
    });
    AddMoney(enemy, 24);
}

}  // namespace

const EnemyKind kBossConductor{
    {"boss_conductor", &BuildBossConductor}, "boss_conductor", &kBossConductorStyle};

}  // namespace game
