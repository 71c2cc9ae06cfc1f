#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/modules/bullet_attacks.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/wandering.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/walker.h"
#include "templates/weapons/projectiles/enemy_projectiles.h"

namespace game {
namespace {

// Broad, armoured, with red shoulders.
constexpr FigureStyle kStyle{.height = 1.08f,
                             .girth = 1.45f,
                             .headgearColor = Color::Hex(0x55603c),
                             .top = Color::Hex(0x6f7a4a),
                             .accent = Color::Hex(0xd8402c),
                             .bottom = Color::Hex(0x434a31),
                             .shoes = Color::Hex(0x211f1d),
                             .gloves = Color::Hex(0x211f1d),
                             .hair = Hair::None,
                             .headgear = Headgear::Helmet,
                             .face = Face::Sunglasses,
                             .outfit = Outfit::Vest,
                             .stern = true,
                             .shoulderPads = true};
const std::shared_ptr<const FigureLook>& Look() {
    static const auto look = MakeLook("heavy guard", kStyle);
    return look;
}

void Build(SceneObject& enemy) {
    EnemySkinHost& skin =
        AddWalker(enemy, {.look = Look(), .moves = GuardGraph(GuardWeapon::Rifle), .health = 3});
    const Held gun = Hold(skin, arms::AssaultRifle());
    AddMaster<JohnnyFSM>(enemy, "enemy_heavyjohnny");
    enemy.AddComponent<PatrolModFSM>();
    AddEars(enemy);
    AddGun<AKAttackModFSM>(enemy, AddEyes(enemy), gun, kEnemyBullet);
    AddHealthPoints(enemy, 3);
    AddMoney(enemy, 10);
}

}  // namespace

const EnemyKind kHeavyJohnny{{"enemy_heavyjohnny", &Build},
                             "enemy_heavyjohnny",
                             RecordsOf<PatrolModData, WanderingModData, AKAttackModData, ConeTargetingData>(),
                             &kStyle};

}  // namespace game
