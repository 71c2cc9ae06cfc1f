#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/modules/rifle_attack.h"
#include "game/enemies/modules/sweep.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/walker.h"

namespace game {
namespace {

// A guard in white armour with one broad shining eye, and with a very wide cone of sight.
constexpr FigureStyle kVisorStyle{.headgearColor = Color::Hex(0xf2f5fa),
                                  .top = Color::Hex(0xe4e9f2),
                                  .accent = Color::Hex(0x18d8ff),
                                  .bottom = Color::Hex(0x8b95aa),
                                  .shoes = Color::Hex(0x39415a),
                                  .gloves = Color::Hex(0x39415a),
                                  .hair = Hair::None,
                                  .headgear = Headgear::Helmet,
                                  .face = Face::Visor,
                                  .outfit = Outfit::Vest,
                                  .stern = true,
                                  .shoulderPads = true};

void BuildVisor(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = LookOf(kVisor), .moves = GuardGraph(GuardWeapon::Rifle)});
    const Held rifle = Hold(skin, arms::Rifle());
    AddMaster<JohnnyFSM>(enemy, "enemy_visor");
    enemy.AddComponent<SweepModFSM>();
    AddEars(enemy);
    AddConeAttack<RifleAttackModFSM>(enemy, AddEyes(enemy), [&](RifleAttackModFSM& attack) {
        attack.shootEffect = AddMuzzleFlash(rifle.muzzle);
        attack.trace = AddTrace(rifle.muzzle);
    });
    AddMoney(enemy, 6);
}

}  // namespace

const EnemyKind kVisor{{"enemy_visor", &BuildVisor}, "enemy_visor", &kVisorStyle};

}  // namespace game
