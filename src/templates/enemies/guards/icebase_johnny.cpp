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
extern const EnemyKind kIcebaseJohnny;

namespace {

// The guard of the ice base: a thick coat with a hood, in an orange that stands out against the snow.
constexpr FigureStyle kIcebaseJohnnyStyle{.girth = 1.15f,
                                          .headgearColor = Color::Hex(0xe8742a),
                                          .top = Color::Hex(0xf0852f),
                                          .accent = Color::Hex(0xfff4e0),
                                          .bottom = Color::Hex(0x4a4f5e),
                                          .shoes = Color::Hex(0x2b2d36),
                                          .gloves = Color::Hex(0x2b2d36),
                                          .headgear = Headgear::Hood,
                                          .face = Face::Glasses,
                                          .outfit = Outfit::Coat,
                                          .stern = true,
                                          .scarf = true};

void BuildIcebaseJohnny(SceneObject& enemy) {
    EnemySkinHost& skin =
        AddWalker(enemy, {.look = LookOf(kIcebaseJohnny), .moves = GuardGraph(GuardWeapon::Rifle)});
    const Held gun = Hold(skin, arms::AssaultRifle());
    AddMaster<JohnnyFSM>(enemy, "enemy_johnny_icebase");
    enemy.AddComponent<PatrolModFSM>();
    AddEars(enemy);
    AddGun<AKAttackModFSM>(enemy, AddEyes(enemy), gun, kEnemyBullet);
    AddMoney(enemy, 4);
}

}  // namespace

const EnemyKind kIcebaseJohnny{
    {"enemy_johnny_icebase", &BuildIcebaseJohnny}, "enemy_johnny_icebase", &kIcebaseJohnnyStyle};

}  // namespace game
