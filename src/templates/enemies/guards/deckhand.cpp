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
extern const EnemyKind kDeckhand;

namespace {

// The deckhand: a black jersey and a white woollen cap. He keeps firing until nobody is in sight.
constexpr FigureStyle kDeckhandStyle{.girth = 1.08f,
                                     .headgearColor = Color::Hex(0xfbfaf4),
                                     .top = Color::Hex(0x262a36),
                                     .accent = Color::Hex(0xfbfaf4),
                                     .bottom = Color::Hex(0x3a3f50),
                                     .shoes = Color::Hex(0x17191f),
                                     .headgear = Headgear::Beanie,
                                     .face = Face::Beard,
                                     .outfit = Outfit::Jacket,
                                     .stern = true,
                                     .scarf = true};

void BuildDeckhand(SceneObject& enemy) {
    EnemySkinHost& skin =
        AddWalker(enemy, {.look = LookOf(kDeckhand), .moves = GuardGraph(GuardWeapon::Rifle)});
    const Held gun = Hold(skin, arms::DrumGun());
    AddMaster<JohnnyFSM>(enemy, "enemy_deckhand");
    enemy.AddComponent<PatrolModFSM>();
    AddEars(enemy);
    AddGun<InfiniteFireAttackModFSM>(enemy, AddEyes(enemy), gun, kEnemyBullet);
    AddMoney(enemy, 8);
}

}  // namespace

const EnemyKind kDeckhand{{"enemy_deckhand", &BuildDeckhand}, "enemy_deckhand", &kDeckhandStyle};

}  // namespace game
