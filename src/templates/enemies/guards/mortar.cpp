#include "engine/render/effects/particle_system.h"
#include "game/enemies/body/area_drawings.h"
#include "game/enemies/brain/area_targeting.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/modules/mortar_attack.h"
#include "game/enemies/modules/sweep.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/danger_marks.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/walker.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
extern const EnemyKind kMortar;

namespace {

// A guard with a yellow helmet and a mortar tube as thick as his arm.
constexpr FigureStyle kMortarStyle{.girth = 1.2f,
                                   .headgearColor = Color::Hex(0xffc42e),
                                   .top = Color::Hex(0xe0a020),
                                   .accent = Color::Hex(0x33302a),
                                   .bottom = Color::Hex(0x5b4a2a),
                                   .shoes = Color::Hex(0x2a2620),
                                   .gloves = Color::Hex(0x2a2620),
                                   .headgear = Headgear::HardHat,
                                   .face = Face::Beard,
                                   .outfit = Outfit::Vest,
                                   .stern = true,
                                   .backpack = true};

void BuildMortar(SceneObject& enemy) {
    EnemySkinHost& skin =
        AddWalker(enemy, {.look = LookOf(kMortar), .moves = GuardGraph(GuardWeapon::Mortar)});
    const Held tube = Hold(skin, arms::MortarTube());
    AddMaster<JohnnyFSM>(enemy, "enemy_mortar");
    enemy.AddComponent<SweepModFSM>();
    enemy.AddComponent<RadiusTargeting>();
    AddEars(enemy);
    enemy.AddComponent<MortarAttackModFSM>([&](MortarAttackModFSM& attack) {
        attack.grenadePrefab = &kMortarBomb;
        attack.spawnPoint = &tube.muzzle;
        attack.fireFx = AddMuzzleFlash(tube.muzzle);
        attack.landingPlacePrefab = &kLandingMark;
        attack.radiusDrawer = AddReachRing(enemy, Color::Hex(0xffb020));
    });
    AddMoney(enemy, 8);
}

}  // namespace

const EnemyKind kMortar{{"enemy_mortar", &BuildMortar}, "enemy_mortar", &kMortarStyle};

}  // namespace game
