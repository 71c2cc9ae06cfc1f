#include "engine/render/effects/effect_looks.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/texture.h"
#include "game/core/play/flat_heights.h"
#include "game/enemies/body/area_drawings.h"
#include "game/enemies/brain/zombie_targeting.h"
#include "game/enemies/harm/blow_up_on_death.h"
#include "game/enemies/kinds/zombies.h"
#include "game/enemies/modules/zombie_exploder_attack.h"
#include "templates/core/effects/explosion.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/parts/danger_marks.h"
#include "templates/enemies/parts/walker.h"
#include "templates/enemies/zombies/zombies.h"

namespace game {
extern const EnemyKind kZombieExploder;

namespace {

const Template kBlast{"Blast", [](SceneObject& object) {
                          object.SetLocalScale(2.5f);
                          kExplosionEffect.build(object);
                      }};

SpriteRenderer& AddBlastDisc(SceneObject& enemy) {
    SceneObject& disc = enemy.AddChild("Blast");
    disc.SetLocalPosition({0, flat::kLight, 0});
    disc.SetLocalRotation(FromEuler({90, 0, 0}));
    return disc.AddComponent<SpriteRenderer>([](SpriteRenderer& shown) {
        shown.sprite = Sprite::Whole(DiscTexture());
        shown.sprite->pixelsPerUnit = shown.sprite->Size().x;
        shown.color = Color::Hex(0xff5a1f, 0.5f);
    });
}

// The exploding zombie: swollen and yellow.
constexpr FigureStyle kZombieExploderStyle{.height = 0.92f,
                                           .girth = 1.75f,
                                           .skin = Color::Hex(0xd6d84a),
                                           .hairColor = Color::Hex(0x6b6a22),
                                           .top = Color::Hex(0xff8a2a),
                                           .accent = Color::Hex(0xfff08a),
                                           .bottom = Color::Hex(0x6e4a2c),
                                           .shoes = Color::Hex(0x3d2c20),
                                           .hair = Hair::None,
                                           .outfit = Outfit::Shirt,
                                           .shortSleeves = true};

void BuildZombieExploder(SceneObject& enemy) {
    AddWalker(enemy, {.look = LookOf(kZombieExploder), .moves = ZombieGraph(), .health = 2});
    AddUndead<ZombieFSM>(enemy, "enemy_zombieexploder");
    enemy.AddComponent<ZombieTargeting>();
    enemy.AddComponent<ZombieExploderAttackModFsm>([&](ZombieExploderAttackModFsm& attack) {
        attack.weaponRadius = AddReachRing(enemy, Color::Hex(0xff8a2a));
        attack.attackVisualization = &AddBlastDisc(enemy);
    });
    enemy.AddComponent<BlowUpOnDeath>([](BlowUpOnDeath& blast) {
        blast.explosionEffect = &kBlast;
        blast.damage = 3;
        blast.hitRadius = 2.5f;
    });
    AddMoney(enemy, 4);
}

}  // namespace

const EnemyKind kZombieExploder{
    {"enemy_zombieexploder", &BuildZombieExploder}, "enemy_zombieexploder", &kZombieExploderStyle};

}  // namespace game
