#include "game/enemies/brain/zombie_targeting.h"
#include "game/enemies/kinds/infection_attack.h"
#include "game/enemies/kinds/zombies.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/parts/walker.h"
#include "templates/enemies/zombies/zombies.h"

namespace game {
namespace {

// The infected zombie: slim and blue. He bites the hero, but only stands before hostages.
constexpr FigureStyle kZombieInfectedStyle{.girth = 0.9f,
                                           .skin = Color::Hex(0x7cc7d8),
                                           .hairColor = Color::Hex(0x1f4a5a),
                                           .top = Color::Hex(0xd8e6ea),
                                           .accent = Color::Hex(0x2fae6a),
                                           .bottom = Color::Hex(0x3f6a78),
                                           .shoes = Color::Hex(0x25333a),
                                           .hair = Hair::Short,
                                           .outfit = Outfit::Coat};

void BuildZombieInfected(SceneObject& enemy) {
    AddWalker(enemy, {.look = LookOf(kZombieInfected), .moves = ZombieGraph()});
    AddUndead<ZombieFSM>(enemy, "enemy_zombieinfected");
    enemy.AddComponent<ZombieInfectionTargeting>();
    enemy.AddComponent<ZombieAttackInfectionModFSM>();
    AddMoney(enemy, 2);
}

}  // namespace

const EnemyKind kZombieInfected{
    {"enemy_zombieinfected", &BuildZombieInfected}, "enemy_zombieinfected", &kZombieInfectedStyle};

}  // namespace game
