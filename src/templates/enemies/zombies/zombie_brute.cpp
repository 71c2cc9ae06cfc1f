#include "game/enemies/brain/zombie_targeting.h"
#include "game/enemies/kinds/zombies.h"
#include "game/enemies/modules/zombie_attack.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/parts/walker.h"
#include "templates/enemies/zombies/zombies.h"

namespace game {
namespace {

// A mountain of a zombie.
constexpr FigureStyle kZombieBruteStyle{.height = 1.25f,
                                        .girth = 1.7f,
                                        .skin = Color::Hex(0x5f9a6a),
                                        .hairColor = Color::Hex(0x2c3a2f),
                                        .top = Color::Hex(0xa3522e),
                                        .accent = Color::Hex(0xe8d8b0),
                                        .bottom = Color::Hex(0x3f3a52),
                                        .shoes = Color::Hex(0x2b2730),
                                        .hair = Hair::None,
                                        .outfit = Outfit::Vest,
                                        .shortSleeves = true};

void BuildZombieBrute(SceneObject& enemy) {
    AddWalker(enemy, {.look = LookOf(kZombieBrute), .moves = ZombieGraph(), .health = 6, .scale = 1.2f});
    AddUndead<ZombieFSM>(enemy, "enemy_zombiebrute");
    enemy.AddComponent<ZombieTargeting>();
    enemy.AddComponent<ZombieAttackModFSM>([](ZombieAttackModFSM& attack) {
        attack.killImpulse = 16;
        attack.timeBeforeHit = 0.5f;
        attack.startHitDistance = 1.5f;
        attack.damageDistance = 2;
    });
    AddHealthBar(enemy);
    AddMoney(enemy, 8);
}

}  // namespace

const EnemyKind kZombieBrute{
    {"enemy_zombiebrute", &BuildZombieBrute}, "enemy_zombiebrute", &kZombieBruteStyle};

}  // namespace game
