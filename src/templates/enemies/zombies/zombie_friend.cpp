#include "engine/physics/layers.h"
#include "game/enemies/brain/zombie_targeting.h"
#include "game/enemies/kinds/zombies.h"
#include "game/enemies/modules/zombie_attack.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/parts/walker.h"
#include "templates/enemies/zombies/zombies.h"

namespace game {
namespace {

// A zombie who fights for the hero: pink, with a ribbon.
constexpr FigureStyle kZombieFriendStyle{.skin = Color::Hex(0xb6e08a),
                                         .hairColor = Color::Hex(0xff6fa8),
                                         .top = Color::Hex(0xff8fc0),
                                         .accent = kWhite,
                                         .bottom = Color::Hex(0x6a4d8a),
                                         .shoes = Color::Hex(0x3d2e52),
                                         .hair = Hair::Mohawk,
                                         .outfit = Outfit::Hoodie,
                                         .scarf = true};

void BuildZombieFriend(SceneObject& enemy) {
    AddWalker(enemy, {.look = LookOf(kZombieFriend), .moves = ZombieGraph(), .health = 3});
    enemy.SetLayer(layers::kCharacters);  // doesn't collide with the hero
    AddUndead<MyZombieFSM>(enemy, "enemy_zombiefriend");
    enemy.AddComponent<ZombieTargeting>();
    enemy.AddComponent<ZombieAttackModFSM>();
    AddHealthBar(enemy);
}

}  // namespace

const EnemyKind kZombieFriend{
    {"enemy_zombiefriend", &BuildZombieFriend}, "enemy_zombiefriend", &kZombieFriendStyle};

}  // namespace game
