#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/sniper_attack.h"
#include "game/enemies/modules/wandering.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/walker.h"

namespace game {
namespace {

// A grey suit that is easy to find through a scope.
constexpr FigureStyle kStyle{.hairColor = Color::Hex(0x201c1c),
                             .top = Color::Hex(0x5a6274),
                             .accent = Color::Hex(0xe8394a),
                             .bottom = Color::Hex(0x444b5c),
                             .shoes = Color::Hex(0x1c1a20),
                             .face = Face::Sunglasses,
                             .outfit = Outfit::Suit,
                             .stern = true};
const std::shared_ptr<const FigureLook>& Look() {
    static const auto look = MakeLook("bodyguard", kStyle);
    return look;
}

void Build(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = Look(), .moves = GuardGraph(GuardWeapon::Rifle)});
    const Held rifle = Hold(skin, arms::Rifle());
    AddMaster<SniperModeEnemyFSM>(enemy, "enemy_snipermode");
    enemy.AddComponent<PatrolModFSM>();
    enemy.AddComponent<ConeTargeting>([](ConeTargeting& eyes) { eyes.hasSpecificTarget = true; });
    AddEars(enemy, 60);
    enemy.AddComponent<SniperAttackModFSM>(
        [&](SniperAttackModFSM& attack) { attack.shootEffect = AddMuzzleFlash(rifle.muzzle); });
    AddMoney(enemy, 4);
}

}  // namespace

const EnemyKind kSniperModeGuard{
    {"enemy_snipermode", &Build},
    "enemy_snipermode",
    RecordsOf<PatrolModData, WanderingModData, AttackModData, ConeTargetingData>(),
    &kStyle};

}  // namespace game
