#include "game/enemies/body/no_hit_to_shield.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/rifle_attack.h"
#include "game/enemies/modules/rotation_duration.h"
#include "game/enemies/modules/wandering.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/walker.h"

namespace game {
extern const EnemyKind kShieldJohnny;

namespace {
// Metres from the guard's feet.
constexpr Vec3 kShieldIdle{-0.2f, 0.66f, 0.42f}, kShieldShoot{0, 0.54f, 0.48f};

constexpr FigureStyle kShieldJohnnyStyle{.girth = 1.1f,
                                         .headgearColor = Color::Hex(0xe8eef8),
                                         .top = Color::Hex(0x2f63c9),
                                         .accent = Color::Hex(0xe8eef8),
                                         .bottom = Color::Hex(0x27314f),
                                         .shoes = Color::Hex(0x1b1f2c),
                                         .gloves = Color::Hex(0x1b1f2c),
                                         .headgear = Headgear::Helmet,
                                         .face = Face::Visor,
                                         .outfit = Outfit::Vest,
                                         .stern = true};

void BuildShieldJohnny(SceneObject& enemy) {
    EnemySkinHost& skin =
        AddWalker(enemy, {.look = LookOf(kShieldJohnny), .moves = GuardGraph(GuardWeapon::PistolAndShield)});
    const Held pistol = Hold(skin, arms::Pistol());
    SceneObject& shield = Wear(enemy, skin, arms::Shield(), kShieldIdle, {0.8f, 1, 0.08f});
    AddMaster<JohnnyFSM>(enemy, "enemy_withshield");
    enemy.AddComponent<NoHitToShield>([](NoHitToShield& cover) { cover.immunityAngleSpan = 130; });
    enemy.AddComponent<PatrolModFSM>();
    AddEars(enemy);
    enemy.GetComponent<WanderingModFSM>()->enemyRotationDuration =
        std::make_shared<ShieldedEnemyRotationDuration>();
    AddConeAttack<RifleShieldAttackModFSM>(enemy, AddEyes(enemy), [&](RifleShieldAttackModFSM& attack) {
        attack.shootEffect = AddMuzzleFlash(pistol.muzzle);
        attack.trace = AddTrace(pistol.muzzle);
        attack.shield = &shield;
        attack.shieldPosShoot = kShieldShoot;
    });
    AddMoney(enemy, 6);
}

}  // namespace

const EnemyKind kShieldJohnny{
    {"enemy_withshield", &BuildShieldJohnny}, "enemy_withshield", &kShieldJohnnyStyle};

}  // namespace game
