#include "engine/animation/skeleton.h"
#include "engine/physics/rigidbody.h"
#include "game/character/skin_host.h"
#include "game/enemies/bosses/boss_runner.h"
#include "game/enemies/kinds/multiple_health_johnny.h"
#include "game/enemies/modules/bullet_attacks.h"
#include "game/enemies/modules/patrol.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/walker.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
namespace {

// A broad guard with red shoulder pads. He loses one with each hit.
constexpr FigureStyle kHeavyJohnnyStyle{.height = 1.08f,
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
const std::shared_ptr<const FigureLook>& HeavyJohnnyLook() {
    static const auto look = [] {
        FigureStyle withoutArmour = kHeavyJohnnyStyle;
        withoutArmour.shoulderPads = false;
        return MakeLook("heavy guard", withoutArmour);
    }();
    return look;
}

// The shoulder pads are large, so that the player sees from above which of them the guard has lost.
Rigidbody& AddShoulderPad(EnemySkinHost& skin, float side) {
    constexpr Vec3 kSize{0.24f, 0.14f, 0.34f};
    static const arms::HeldThing pad{
        parts::Block(kSize, 0.05f, kHeavyJohnnyStyle.accent, {0.8f, 0.85f}).Share()};
    const BodyMeasures& body = HeavyJohnnyLook()->measures;
    const Vec3 place{side * (body.shoulderWidth / 2 + 0.03f), body.shoulderHeight + 0.08f, 0};
    SceneObject& object = Wear(skin.Skeleton()[Bone::Spine2], skin, pad, place, kSize);
    object.SetLocalRotation(FromEuler({0, 0, side * -14}));
    return *object.GetComponent<Rigidbody>();
}

void BuildHeavyJohnny(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = HeavyJohnnyLook(),
                                            .moves = GuardGraph(GuardWeapon::Rifle),
                                            .health = 3,
                                            .critical = Damageable::CriticalDamage::Single});
    const Held gun = Hold(skin, arms::AssaultRifle());
    AddMaster<DestructableJohnnyFSM>(enemy, "enemy_heavyjohnny").thrownPartsPerHit = {
        &AddShoulderPad(skin, -1), &AddShoulderPad(skin, 1)};
    enemy.AddComponent<PatrolModFSM>();
    enemy.AddComponent<BossRunnerModFSM>();
    AddEars(enemy);
    AddGun<AKAttackModFSM>(enemy, AddEyes(enemy), gun, kEnemyBullet);
    AddHealthPoints(enemy);
    AddMoney(enemy, 10);
}

}  // namespace

extern const EnemyKind kHeavyJohnny{
    {"enemy_heavyjohnny", &BuildHeavyJohnny}, "enemy_heavyjohnny", &kHeavyJohnnyStyle};

}  // namespace game
