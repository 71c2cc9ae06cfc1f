#include "game/enemies/bosses/boss.h"
#include "game/enemies/brain/area_targeting.h"
#include "game/enemies/modules/mortar_attack.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/enemies/parts/danger_marks.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
extern const EnemyKind kBossAdmiral;

namespace {

// The admiral: a white coat, a blue hat with too much gold, and a piece of his ship's artillery under his
// arm.
constexpr FigureStyle kBossAdmiralStyle{.height = 1.1f,
                                        .girth = 1.35f,
                                        .hairColor = Color::Hex(0xf1f3f8),
                                        .headgearColor = Color::Hex(0x27406e),
                                        .top = Color::Hex(0xfff8ec),
                                        .accent = Color::Hex(0xffc93c),
                                        .bottom = Color::Hex(0x27406e),
                                        .shoes = Color::Hex(0x16181f),
                                        .gloves = kWhite,
                                        .headgear = Headgear::WideHat,
                                        .face = Face::Moustache,
                                        .outfit = Outfit::Coat,
                                        .stern = true,
                                        .shoulderPads = true};

// The admiral sees the whole deck. A growing ring on the floor shows where his next shell comes down.
void BuildBossAdmiral(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = LookOf(kBossAdmiral),
                                            .moves = GuardGraph(GuardWeapon::Mortar),
                                            .health = 6,
                                            .scale = kBossScale});
    const Held tube = Hold(skin, arms::MortarTube());
    AddMaster<BossFSM>(enemy, "boss_admiral");
    AddBossMoves(enemy);
    enemy.AddComponent<RadiusTargeting>();
    enemy.AddComponent<MortarAttackModFSM>([&](MortarAttackModFSM& attack) {
        attack.grenadePrefab = &kMortarBomb;
        attack.spawnPoint = &tube.muzzle;
        attack.fireFx = AddMuzzleFlash(tube.muzzle);
        attack.landingPlacePrefab = &kLandingMark;
    });
    AddMoney(enemy, 24);
}

}  // namespace

const EnemyKind kBossAdmiral{{"boss_admiral", &BuildBossAdmiral}, "boss_admiral", &kBossAdmiralStyle};

}  // namespace game
