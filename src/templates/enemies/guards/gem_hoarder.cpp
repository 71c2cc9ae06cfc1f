#include "game/enemies/kinds/gem_hoarder.h"
#include "game/enemies/bosses/boss_runner.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/rifle_attack.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/walker.h"
#include "templates/level_content/props/coins.h"

namespace game {
namespace {

// The gem hoarder: round, green and rich. He doesn't fight.
constexpr FigureStyle kGemHoarderStyle{.height = 0.86f,
                                       .girth = 1.55f,
                                       .headgearColor = Color::Hex(0x2fa86a),
                                       .top = Color::Hex(0x3ecf83),
                                       .accent = Color::Hex(0xffd24a),
                                       .bottom = Color::Hex(0x1f6f4a),
                                       .shoes = Color::Hex(0xffc93c),
                                       .gloves = Color::Hex(0xffc93c),
                                       .headgear = Headgear::WideHat,
                                       .face = Face::Glasses,
                                       .outfit = Outfit::Suit,
                                       .backpack = true};

void BuildGemHoarder(SceneObject& enemy) {
    AddWalker(enemy, {.look = LookOf(kGemHoarder),
                      .moves = GuardGraph(GuardWeapon::None),
                      .health = 4,
                      .critical = Damageable::CriticalDamage::Single});
    AddMaster<GemHoarderFSM>(enemy, "enemy_gemhoarder").moneyPrefab = &kCoin;
    enemy.AddComponent<PatrolModFSM>();
    enemy.AddComponent<BossRunnerModFSM>();
    AddEars(enemy);
    AddConeAttack<RifleAttackModFSM>(enemy, AddEyes(enemy), [](RifleAttackModFSM&) {});
    AddHealthPoints(enemy);
    AddMoney(enemy, 14);
}

}  // namespace

const EnemyKind kGemHoarder{{"enemy_gemhoarder", &BuildGemHoarder}, "enemy_gemhoarder", &kGemHoarderStyle};

}  // namespace game
