#include "game/enemies/kinds/melee_johnny.h"
#include "engine/physics/collider.h"
#include "engine/render/effects/trail_renderer.h"
#include "game/enemies/kinds/no_hit_in_jump.h"
#include "game/enemies/modules/damage_phases.h"
#include "game/enemies/modules/melee_attack.h"
#include "game/enemies/modules/patrol.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/danger_marks.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/walker.h"

namespace game {
namespace {

TrailRenderer& AddBladeTrail(SceneObject& tip) {
    return tip.AddComponent<TrailRenderer>([](TrailRenderer& trail) {
        trail.time = 0.25f;
        trail.width = 0.5f;
        trail.color = {Color::Hex(0xff5577), Color::Hex(0xff5577, 0)};
        trail.SetEnabled(false);
    });
}

// Slim and dark, with red hands and a blade.
constexpr FigureStyle kMeleeJohnnyStyle{.height = 0.98f,
                                        .girth = 0.86f,
                                        .skin = Color::Hex(0xe8b48c),
                                        .headgearColor = Color::Hex(0x3a2d52),
                                        .top = Color::Hex(0x4a3a68),
                                        .accent = Color::Hex(0xe8305a),
                                        .bottom = Color::Hex(0x2e2542),
                                        .shoes = Color::Hex(0x1d1828),
                                        .gloves = Color::Hex(0xe8305a),
                                        .headgear = Headgear::Hood,
                                        .face = Face::Gaiter,
                                        .outfit = Outfit::Shirt,
                                        .stern = true,
                                        .scarf = true};
const std::shared_ptr<const FigureLook>& MeleeJohnnyLook() {
    static const auto look = MakeLook("blade guard", kMeleeJohnnyStyle);
    return look;
}

void BuildMeleeJohnny(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = MeleeJohnnyLook(),
                                            .moves = GuardGraph(GuardWeapon::Blade),
                                            .health = 2,
                                            .critical = Damageable::CriticalDamage::Single});
    const Held blade = Hold(skin, arms::Blade());
    AddMaster<MeleeJohnnyFSM>(enemy, "enemy_melee");
    enemy.AddComponent<NoHitInJump>();
    enemy.AddComponent<PatrolModFSM>();
    enemy.AddComponent<MeleeDamagePhaseModFSM>();
    AddEars(enemy);
    AddConeAttack<MeleeAttackModFSM>(enemy, AddEyes(enemy), [&](MeleeAttackModFSM& attack) {
        attack.areaVisual = AddLandingStrip(enemy);
        attack.trailRenderer = &AddBladeTrail(blade.muzzle);
    });
    AddHealthPoints(enemy, 2);
    AddMoney(enemy, 8);
}

}  // namespace

const EnemyKind kMeleeJohnny{{"enemy_melee", &BuildMeleeJohnny}, "enemy_melee", &kMeleeJohnnyStyle};

}  // namespace game
