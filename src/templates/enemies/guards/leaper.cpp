#include "engine/render/effects/trail_renderer.h"
#include "game/enemies/kinds/melee_johnny.h"
#include "game/enemies/kinds/no_hit_in_jump.h"
#include "game/enemies/modules/damage_phases.h"
#include "game/enemies/modules/melee_attack.h"
#include "game/enemies/modules/patrol.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/danger_marks.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/walker.h"

namespace game {
namespace {

TrailRenderer& AddWeaponTrail(SceneObject& tip, Color color) {
    return tip.AddComponent<TrailRenderer>([=](TrailRenderer& trail) {
        trail.time = 0.25f;
        trail.width = 0.5f;
        trail.color = {color, color.WithAlpha(0)};
        trail.SetEnabled(false);
    });
}

}  // namespace

void BuildLeaper(SceneObject& enemy, const Leaper& plan) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = plan.look,
                                            .moves = GuardGraph(GuardWeapon::Blade),
                                            .health = plan.health,
                                            .critical = Damageable::CriticalDamage::Single});
    const Held weapon = Hold(skin, plan.weapon);
    AddMaster<MeleeJohnnyFSM>(enemy, plan.id);
    enemy.AddComponent<NoHitInJump>();
    enemy.AddComponent<PatrolModFSM>();
    enemy.AddComponent<MeleeDamagePhaseModFSM>();
    AddEars(enemy);
    AddConeAttack<MeleeAttackModFSM>(enemy, AddEyes(enemy), [&](MeleeAttackModFSM& attack) {
        attack.areaVisual = AddLandingStrip(enemy);
        attack.trailRenderer = &AddWeaponTrail(weapon.muzzle, plan.trail);
    });
    AddHealthPoints(enemy);
    AddMoney(enemy, plan.coins);
}

}  // namespace game
