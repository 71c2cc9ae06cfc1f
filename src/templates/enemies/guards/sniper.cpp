#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/modules/bullet_attacks.h"
#include "game/enemies/modules/sweep.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/walker.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
extern const EnemyKind kSniper;

namespace {

// The sniper: green from hat to boots, with the longest gun of all enemies.
constexpr FigureStyle kSniperStyle{.height = 1.1f,
                                   .girth = 0.88f,
                                   .headgearColor = Color::Hex(0x5f8a3c),
                                   .top = Color::Hex(0x6f9a46),
                                   .accent = Color::Hex(0xd8e8a0),
                                   .bottom = Color::Hex(0x4b6430),
                                   .shoes = Color::Hex(0x2c3320),
                                   .gloves = Color::Hex(0x2c3320),
                                   .headgear = Headgear::WideHat,
                                   .face = Face::Gaiter,
                                   .outfit = Outfit::Coat,
                                   .stern = true};

void BuildSniper(SceneObject& enemy) {
    EnemySkinHost& skin =
        AddWalker(enemy, {.look = LookOf(kSniper), .moves = GuardGraph(GuardWeapon::Rifle)});
    const Held gun = Hold(skin, arms::SniperRifle());
    AddMaster<JohnnyFSM>(enemy, "enemy_sniper");
    enemy.AddComponent<SweepModFSM>();
    AddEars(enemy);
    AddConeAttack<ProjectileAttackModFSM>(enemy, AddEyes(enemy), [&](ProjectileAttackModFSM& attack) {
        attack.projectile = &kSniperBullet;
        attack.shootStart = &gun.muzzle;
        attack.shootEffect = AddMuzzleFlash(gun.muzzle);
    });
    AddMoney(enemy, 8);
}

}  // namespace

const EnemyKind kSniper{{"enemy_sniper", &BuildSniper}, "enemy_sniper", &kSniperStyle};

}  // namespace game
