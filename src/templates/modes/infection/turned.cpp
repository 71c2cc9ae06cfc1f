#include "game/enemies/brain/zombie_targeting.h"
#include "game/enemies/kinds/zombies.h"
#include "game/enemies/modules/zombie_attack.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/zombies/zombies.h"
#include "templates/modes/infection/infection.h"

namespace game {
namespace {
constexpr Color kSkin = Color::Hex(0x86d06a);

constexpr FigureStyle kMan{.skin = kSkin,
                           .hairColor = Color::Hex(0x2a1c18),
                           .top = Color::Hex(0xcfc9a0),
                           .accent = Color::Hex(0xa8322a),
                           .bottom = Color::Hex(0x8b7343),
                           .shoes = Color::Hex(0x4a2e20),
                           .hair = Hair::Curls,
                           .face = Face::Glasses,
                           .outfit = Outfit::Suit};
constexpr FigureStyle kWoman{.girth = 0.9f,
                             .skin = kSkin,
                             .hairColor = Color::Hex(0x8a3422),
                             .top = Color::Hex(0xc99a24),
                             .accent = Color::Hex(0xe0dcc8),
                             .bottom = Color::Hex(0xc99a24),
                             .shoes = Color::Hex(0xa04a2c),
                             .hair = Hair::Ponytail,
                             .outfit = Outfit::Dress,
                             .shortSleeves = true};

constexpr FigureStyle Swollen(FigureStyle style) {
    style.height = 1.2f;
    style.girth = 1.65f;
    return style;
}

template <const FigureStyle& Style>
void BuildTurned(SceneObject& enemy) {
    static const auto look = MakeLook("turned hostage", Style);
    AddWalker(enemy, {.look = look, .moves = ZombieGraph()});
    AddUndead<ZombieFSM>(enemy, "enemy_zombie");
    enemy.AddComponent<ZombieTargeting>();
    enemy.AddComponent<ZombieAttackModFSM>();
    AddMoney(enemy, 2);
}

template <const FigureStyle& Style>
void BuildTurnedBrute(SceneObject& enemy) {
    static const auto look = MakeLook("turned brute", Swollen(Style));
    AddWalker(enemy, {.look = look, .moves = ZombieGraph(), .health = 4, .scale = 1.15f});
    AddUndead<ZombieFSM>(enemy, "enemy_zombiebrute");
    enemy.AddComponent<ZombieTargeting>();
    enemy.AddComponent<ZombieAttackModFSM>([](ZombieAttackModFSM& attack) {
        attack.killImpulse = 16;
        attack.startHitDistance = 1.4f;
        attack.damageDistance = 1.9f;
    });
    AddHealthBar(enemy);
    AddMoney(enemy, 6);
}
}  // namespace

const Template kTurnedMan{"Turned man", BuildTurned<kMan>};
const Template kTurnedWoman{"Turned woman", BuildTurned<kWoman>};
const Template kTurnedBrute{"Turned brute", BuildTurnedBrute<kMan>};
const Template kTurnedBruteWoman{"Turned brute woman", BuildTurnedBrute<kWoman>};

}  // namespace game
