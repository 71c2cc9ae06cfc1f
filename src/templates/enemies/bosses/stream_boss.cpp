#include "templates/enemies/bosses/stream_boss.h"

#include "game/enemies/bosses/boss.h"
#include "game/enemies/bosses/toxic_trails.h"
#include "game/enemies/modules/spray_attack.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/sprays.h"

namespace game {

void BuildStreamBoss(SceneObject& enemy, const StreamBoss& plan) {
    EnemySkinHost& skin = AddWalker(
        enemy,
        {.look = plan.look, .moves = GuardGraph(GuardWeapon::Rifle), .health = 6, .scale = kBossScale});
    const Held sprayer = Hold(skin, arms::Sprayer(plan.tank));
    BossStreamFSM& boss = AddMaster<BossStreamFSM>(enemy, plan.id);
    SprayAttackModFSM& attack =
        AddConeAttack<SprayAttackModFSM>(enemy, AddBossParts(enemy), [&](SprayAttackModFSM& spray) {
            AddStream(spray, sprayer.muzzle, plan.stream, plan.shine);
            spray.SprayModifier = plan.clings;
            spray.attackSound = plan.attackSound;
            spray.hitSound = plan.hitSound;
        });
    boss.trail = &enemy.AddComponent<BossToxicTrail>([&](BossToxicTrail& trail) {
        trail.toxicShootMod = &attack;
        trail.toxicSpotPrefab = plan.puddle;
    });
    AddMoney(enemy, 24);
}

}  // namespace game
