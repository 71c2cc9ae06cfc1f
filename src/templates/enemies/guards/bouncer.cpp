#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/modules/bullet_attacks.h"
#include "game/enemies/modules/patrol.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/walker.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
extern const EnemyKind kBouncer;

namespace {

// The bouncer: a pink jacket and a black hat. He fires both barrels at once at anyone who comes near.
constexpr FigureStyle kBouncerStyle{.height = 1.06f,
                                    .girth = 1.3f,
                                    .headgearColor = Color::Hex(0x24222c),
                                    .top = Color::Hex(0xff5c9e),
                                    .accent = Color::Hex(0x24222c),
                                    .bottom = Color::Hex(0x2b2833),
                                    .shoes = Color::Hex(0x17161c),
                                    .headgear = Headgear::WideHat,
                                    .face = Face::Sunglasses,
                                    .outfit = Outfit::Suit,
                                    .stern = true};

void BuildBouncer(SceneObject& enemy) {
    EnemySkinHost& skin =
        AddWalker(enemy, {.look = LookOf(kBouncer), .moves = GuardGraph(GuardWeapon::Rifle)});
    const Held gun = Hold(skin, arms::Shotgun());
    AddMaster<JohnnyFSM>(enemy, "enemy_bouncer");
    enemy.AddComponent<PatrolModFSM>();
    AddEars(enemy);
    AddConeAttack<ShotgunAttackModFSM>(enemy, AddEyes(enemy), [&](ShotgunAttackModFSM& attack) {
        attack.bulletPrefab = &kEnemyBullet;
        attack.shootVfx = AddMuzzleFlash(gun.muzzle);
    });
    AddMoney(enemy, 8);
}

}  // namespace

const EnemyKind kBouncer{{"enemy_bouncer", &BuildBouncer}, "enemy_bouncer", &kBouncerStyle};

}  // namespace game
