#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "game/enemies/bosses/mini_boss.h"
#include "game/enemies/bosses/no_hit_between_phases.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/modules/damage_phases.h"
#include "game/enemies/modules/patrol.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/reward_case.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
namespace {

// The mini boss: a bull of a man in black and gold, with a huge gun.
constexpr FigureStyle kBossMiniStyle{.height = 1.15f,
                                     .girth = 1.6f,
                                     .headgearColor = Color::Hex(0xffc93c),
                                     .top = Color::Hex(0x2f3340),
                                     .accent = Color::Hex(0xffc93c),
                                     .bottom = Color::Hex(0x22252e),
                                     .shoes = Color::Hex(0x15171d),
                                     .gloves = Color::Hex(0xffc93c),
                                     .hair = Hair::None,
                                     .headgear = Headgear::Headband,
                                     .face = Face::Sunglasses,
                                     .outfit = Outfit::Vest,
                                     .stern = true,
                                     .shoulderPads = true};

void BuildBossMini(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = LookOf(kBossMini),
                                            .moves = GuardGraph(GuardWeapon::Rifle),
                                            .health = 10,
                                            .scale = kBossScale});
    const Held gun = Hold(skin, arms::Minigun());
    AddMaster<MiniBossFSM>(enemy, "boss_mini");
    enemy.AddComponent<PatrolModFSM>();
    enemy.AddComponent<WalkingBossDamagePhaseModFSM>();
    enemy.AddComponent<NoHitBetweenPhases>();  // otherwise quick hits would kill him before he shoots
    AddEars(enemy);
    auto& attack = AddGun<MiniBossFireAttackModFSM>(enemy, AddEyes(enemy), gun, kEnemyBullet);
    attack.barrelRotator = &gun.object.AddComponent<MiniBossBarraels>();
    attack.shootVfx->loops = true;  // the flash repeats as long as the gun fires
    AddHealthBar(enemy, 1.3f);
    AddRewardCase(enemy);
}

}  // namespace

const EnemyKind kBossMini{{"boss_mini", &BuildBossMini}, "boss_mini", &kBossMiniStyle};

}  // namespace game
