#include "game/enemies/brain/zombie_targeting.h"
#include "game/enemies/kinds/zombies.h"
#include "game/enemies/modules/zombie_attack.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/parts/walker.h"
#include "templates/enemies/zombies/zombies.h"

namespace game {
namespace {

// Green skin and torn purple clothes.
constexpr FigureStyle kZombieStyle{.skin = Color::Hex(0x93c47d),
                                   .hairColor = Color::Hex(0x39452f),
                                   .top = Color::Hex(0x8a5a78),
                                   .accent = Color::Hex(0xd8cfc0),
                                   .bottom = Color::Hex(0x4c5566),
                                   .shoes = Color::Hex(0x3a3430),
                                   .hair = Hair::Mohawk,
                                   .outfit = Outfit::Jacket,
                                   .shortSleeves = true};

void BuildZombie(SceneObject& enemy) {
    AddWalker(enemy, {.look = LookOf(kZombie), .moves = ZombieGraph()});
    AddUndead<ZombieFSM>(enemy, "enemy_zombie");
    enemy.AddComponent<ZombieTargeting>();
    enemy.AddComponent<ZombieAttackModFSM>();
    AddMoney(enemy, 2);
}

}  // namespace

const EnemyKind kZombie{{"enemy_zombie", &BuildZombie}, "enemy_zombie", &kZombieStyle};

}  // namespace game
