#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/rifle_attack.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/walker.h"

namespace game {
namespace {

// A cap, a badge and short blue sleeves: the ordinary guard.
constexpr FigureStyle kJohnnyStyle{.hairColor = Color::Hex(0x3a2a22),
                                   .headgearColor = Color::Hex(0x27407a),
                                   .top = Color::Hex(0x3f66b8),
                                   .accent = Color::Hex(0xffd24a),
                                   .bottom = Color::Hex(0x22315c),
                                   .shoes = Color::Hex(0x1c1a20),
                                   .headgear = Headgear::PeakedCap,
                                   .face = Face::Moustache,
                                   .outfit = Outfit::Shirt,
                                   .shortSleeves = true,
                                   .stern = true};

void BuildJohnny(SceneObject& enemy) { BuildRifleman(enemy, "enemy_johnny", LookOf(kJohnny)); }

}  // namespace

void BuildRifleman(SceneObject& enemy, const std::string& id, const std::shared_ptr<const FigureLook>& look) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = look, .moves = GuardGraph(GuardWeapon::Rifle)});
    const Held rifle = Hold(skin, arms::Rifle());
    AddMaster<JohnnyFSM>(enemy, id);
    enemy.AddComponent<PatrolModFSM>();
    AddEars(enemy);
    AddConeAttack<RifleAttackModFSM>(enemy, AddEyes(enemy), [&](RifleAttackModFSM& attack) {
        attack.shootEffect = AddMuzzleFlash(rifle.muzzle);
        attack.trace = AddTrace(rifle.muzzle);
    });
    AddMoney(enemy, 4);
}

const EnemyKind kJohnny{{"enemy_johnny", &BuildJohnny}, "enemy_johnny", &kJohnnyStyle};

}  // namespace game
