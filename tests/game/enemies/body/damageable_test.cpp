#include <set>

#include "engine/animation/animator.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/sprite_renderer.h"
#include "game/character/held_weapon.h"
#include "game/character/skin_host.h"
#include "game/core/look/figure.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/body/coin_spray.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/body/loot_on_death.h"
#include "game/enemies/bosses/boss_runner.h"
#include "game/enemies/bosses/bossable.h"
#include "game/enemies/brain/module_kinds.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/enemies/harm/sliced_enemies.h"
#include "game/enemies/harm/sliced_enemy.h"
#include "support/guarded_floor.h"

using namespace game;

namespace {
class EnemyBody : public GuardedFloor {
protected:
    ~EnemyBody() override {
        HeldWeapon::id.clear();
        HeldWeapon::canSlice = false;
    }
    // Adds an enemy who stands far from the hero, with his back to him.
    EnemyFSM& AddCalm(const std::string& kind) {
        EnemyFSM& enemy = AddEnemy(kind, {0, 0, 20});
        Pass(0.1f);
        return enemy;
    }
};
}  // namespace

TEST_F(EnemyBody, TellsEachHitAndItsDeathOnce) {
    EnemyFSM& enemy = AddCalm("enemy_heavyjohnny");
    std::string told;
    Damageable& body = enemy.GetDamageable();
    body.EventDamage.Add(&body, [&](Component*, IHittable*, float, Vec3) { told += "hit "; });
    body.EventDeath.Add(&body, [&](Component*, IHittable*, float, Vec3) { told += "death "; });
    body.EventPostDeath.Add(&body, [&](Component*, IHittable*, float, Vec3) { told += "after "; });
    Strike(enemy, 0.005f);
    Strike(enemy, 1);
    Strike(enemy, 5);
    Strike(enemy, 5);
    EXPECT_EQ(told, "hit death after ");
}

TEST_F(EnemyBody, AShieldStopsWhatComesFromBefore) {
    EnemyFSM& guard = AddCalm("enemy_withshield");  // looks along +Z
    const struct {
        float from;  // where the blow comes from, in degrees from the guard's facing
        HitType type;
        bool lands;
    } cases[] = {
        {0, HitType::Projectile, false},         {60, HitType::Melee, false}, {-60, HitType::Instant, false},
        {70, HitType::Projectile, true},         {180, HitType::Melee, true}, {0, HitType::Indirect, true},
        {0, HitType::UnreflectableDirect, true},
    };
    for (const auto& [from, type, lands] : cases)
        EXPECT_EQ(guard.GetDamageable().CanBeHit(type, Yaw(from) * guard.Object().Forward()), lands)
            << from << " " << static_cast<int>(type);
    guard.GetDamageable().DisableImmunity();
    EXPECT_TRUE(guard.GetDamageable().CanBeHit(HitType::Projectile, guard.Object().Forward()));
}

TEST_F(EnemyBody, FliesOffWithTheBlowAndDropsWhatItHeld) {
    EnemyFSM& enemy = AddCalm("enemy_johnny");
    const Ref<Rigidbody> rifle = enemy.GetSkinHost()->weapons.front();
    enemy.GetHit(HitType::Melee, nullptr, 5, {0, 2, 5});
    EXPECT_LT(glm::distance(enemy.GetSkinHost()->RootBone().Velocity(), Vec3(0, 2, 5)), 1e-3f);
    Pass(0.1f);
    EXPECT_TRUE(rifle->Object().IsBelow(enemy.Object()));
    const Vec3 hand = rifle->Object().Position();
    Pass(2);
    EXPECT_FALSE(rifle->Object().IsBelow(enemy.Object()));
    EXPECT_LT(glm::distance(rifle->Object().Position(), hand), 3) << "it flew out of the level";
    EXPECT_GT(enemy.GetSkinHost()->RootBone().Object().Position().z, 20.5f);
    EXPECT_LT(enemy.GetSkinHost()->HitBone().Position().y, 0.6f) << "he lies";
}

TEST_F(EnemyBody, OnlyEverySoManiethCoinIsWorthSomething) {
    static int worthless = 0, made = 0;
    struct Coin final : Component, ILootItem {
        void MakeWorthless() override { ++worthless; }
    };
    static const Template coin{"coin", [](SceneObject& object) {
                                   ++made;
                                   object.AddComponent<Rigidbody>();
                                   object.AddComponent<Coin>();
                               }};
    LootOnDeath& loot = Create("hoard").AddComponent<LootOnDeath>([](LootOnDeath& hoard) {
        hoard.SetLoot(10, 3, &coin);
        hoard.RewardMultiplier = 1.25f;
    });
    world.Tick();
    EXPECT_EQ(made, 12);
    EXPECT_EQ(worthless, 8);
    loot.DropMoney(10);
    EXPECT_EQ(made, 12);
    loot.AdditionalMoneyDrop(2);
    EXPECT_EQ(made, 14) << "what was left of the first batch stays where it is";
}

TEST_F(EnemyBody, IsCutInTwoByABladeButNotByABullet) {
    HeldWeapon::id = "katana";
    HeldWeapon::canSlice = true;
    EnemyFSM& cut = AddCalm("enemy_johnny");
    EnemyFSM& shot = AddCalm("enemy_johnny");
    const Ref<SlicedEnemy> pieces = SlicedEnemiesController::TryGetSlicedEnemy(cut);
    ASSERT_TRUE(pieces);
    EXPECT_FALSE(pieces->Object().ActiveSelf());

    shot.GetHit(HitType::Projectile, &cut, 5, {0, 0, 12});
    EXPECT_FALSE(SlicedEnemiesController::TryGetSlicedEnemy(shot));
    EXPECT_TRUE(shot.GetSkinHost()->BodyRenderer().Enabled());

    Strike(cut, 5);
    EXPECT_FALSE(cut.GetSkinHost()->BodyRenderer().Enabled());
    const std::vector<SceneObject*> halves = SlicedEnemiesController::GetSlicedParts(cut);
    ASSERT_EQ(halves.size(), 2u);
    Pass(0.5f);
    EXPECT_GT(glm::distance(halves[0]->Position(), halves[1]->Position()), 0.5f);
}

TEST_F(EnemyBody, PiecesFlyAsFastAsTheBlowButNeverSoftly) {
    HeldWeapon::id = "katana";
    HeldWeapon::canSlice = true;
    for (const auto& [blow, flight] :
         {std::pair(3.0f, 70.0f), std::pair(20.0f, 70.0f), std::pair(90.0f, 90.0f)}) {
        EnemyFSM& enemy = AddCalm("enemy_johnny");
        const Ref<SlicedEnemy> pieces = SlicedEnemiesController::TryGetSlicedEnemy(enemy);
        for (SlicedEnemy::BodyPart& part : pieces->bodyParts) part.impulseMultiplyer = {1, 1};
        enemy.GetHit(HitType::Melee, PlayerTargetUnit::instance.Get(), 5, {0, 0, blow});
        EXPECT_NEAR(pieces->TopPartVelocity().z, flight, 1) << "after a blow of " << blow;
    }
}

TEST_F(EnemyBody, APieceWearsWhatTheHeroLeftHim) {
    HeldWeapon::id = "katana";
    HeldWeapon::canSlice = true;
    EnemyFSM& robbed = AddCalm("enemy_johnny");
    const FigureLook& look = *AddCalm("enemy_heavyjohnny").GetSkinHost()->look;
    SlicedEnemiesController::SetNakedIfPossible(robbed, look);
    std::set<std::shared_ptr<Mesh>> worn;
    for (const SlicedEnemy::BodyPart& half : SlicedEnemiesController::TryGetSlicedEnemy(robbed)->bodyParts)
        for (const BodyRenderer::Part& part : dynamic_cast<BodyRenderer&>(*half.visual).Parts())
            worn.insert(part.mesh);
    EXPECT_TRUE(worn.contains(look.parts[static_cast<int>(Bone::Spine2)]));
    EXPECT_TRUE(worn.contains(look.parts[static_cast<int>(Bone::Hips)]));
}

TEST_F(EnemyBody, ABlowAtSomebodyWhoSuspectsNothingCountsDoubleOnce) {
    EnemyFSM& heavy = AddCalm("enemy_heavyjohnny");
    const float health = heavy.GetDamageable().Health();
    ASSERT_GT(health, 2);
    const std::vector<HealthPoint>& hearts = heavy.GetDamageable().healthPoints;
    const auto full = [&] {
        return std::ranges::count_if(hearts, [](const HealthPoint& heart) {
            return heart.bar->color != heart.emptyColor.WithAlpha(heart.bar->color.a);
        });
    };
    EXPECT_EQ(full(), health);
    Strike(heavy, 1);
    EXPECT_EQ(heavy.GetDamageable().Health(), health - 2);
    EXPECT_EQ(full(), health - 2) << "the hearts over his head tell something else";
}

// --- buffs

namespace {
struct Spell final : Buff {
    static inline int applied = 0, reversed = 0;
    Spell(std::string name, float seconds) { id = std::move(name), existTime = seconds; }
    std::shared_ptr<Buff> Clone() const override { return std::make_shared<Spell>(*this); }
    void Apply() override { ++applied; }
    void ReverseApply() override { ++reversed; }
};
}  // namespace

TEST_F(EnemyBody, ABuffIsRenewedAndEndsOnce) {
    Spell::applied = Spell::reversed = 0;
    BuffHost& host = Create("unit").AddComponent<EnemyBuffHost>();
    host.AddBuff(Spell("a", 2));
    Pass(1.5f);
    host.AddBuff(Spell("a", 2));
    host.AddBuff(Spell("b", 9));
    Pass(1.9f);
    EXPECT_TRUE(host.ContainsBuff("a"));
    Pass(0.2f);
    EXPECT_FALSE(host.ContainsBuff("a"));
    EXPECT_EQ(Spell::applied, 2);
    EXPECT_EQ(Spell::reversed, 1);
    Gameplay::EventFinished();
    EXPECT_FALSE(host.ContainsBuff("b"));
}

TEST_F(EnemyBody, AFrozenEnemyThawsAndGoesOn) {
    EnemyFSM& enemy = AddCalm("enemy_johnny");
    EnemyBuffHost& host = *enemy.GetComponent<EnemyBuffHost>();
    EnemyFreezeBuff frost;
    frost.id = kFreezeBuff;
    frost.existTime = 1;
    frost.ice.frozenMaterial = std::make_shared<Material>("surface");
    const auto look = enemy.GetSkinHost()->BodyRenderer().SharedMaterial();
    host.AddBuff(frost);
    EXPECT_TRUE(enemy.Stunned());
    EXPECT_EQ(enemy.GetSkinHost()->BodyRenderer().SharedMaterial(), frost.ice.frozenMaterial);
    Pass(0.5f);
    EXPECT_TRUE(enemy.IsTargetable());
    Pass(1);
    EXPECT_FALSE(enemy.Stunned());
    EXPECT_EQ(enemy.GetSkinHost()->BodyRenderer().SharedMaterial(), look);
    const Vec3 place = enemy.Position();
    Pass(3);
    EXPECT_GT(glm::distance(place, enemy.Position()), 0.5f) << "he goes to where the hero is";
}

TEST_F(EnemyBody, AZombieStandsStillForAsLongAsHeIsInIce) {
    EnemyFSM& zombie = AddEnemy("enemy_zombie", {0, 0, 9}, 180);
    Pass(0.2f);
    zombie.Stun(HitType::Projectile, kUp);  // this stun ends before the ice melts
    EnemyFreezeBuff frost;
    frost.id = kFreezeBuff;
    frost.existTime = 4;
    zombie.GetComponent<EnemyBuffHost>()->AddBuff(frost);
    const Vec3 place = zombie.Position();
    Pass(3.9f);
    EXPECT_EQ(zombie.Position(), place);
    Pass(1);
    EXPECT_GT(glm::distance(place, zombie.Position()), 0.5f);
}

TEST_F(EnemyBody, ABossWhoIsDrivenAwayDoesNotGlideAlongInIce) {
    EnemyFSM& boss = AddEnemy("boss_ak", {0, 0, 6}, 180);
    boss.GetComponent<BossRunnerModFSM>()->bossPoints = {{{8, 0, 6}}};
    dynamic_cast<IBossable&>(boss).StartFight();
    Pass(0.2f);
    Strike(boss);
    EnemyFreezeBuff frost;
    frost.id = kFreezeBuff;
    boss.GetComponent<EnemyBuffHost>()->AddBuff(frost);
    const Vec3 place = boss.Position();
    Pass(0.8f);
    EXPECT_GT(glm::distance(place, boss.Position()), 1);
    EXPECT_TRUE(boss.GetComponent<Animator>()->Enabled());
}

TEST_F(EnemyBody, ASlowedEnemyIsFreeAfterAHit) {
    EnemyFSM& enemy = AddCalm("enemy_heavyjohnny");
    EnemySlowBuff slow;
    slow.id = "slow";
    slow.slowK = 0.4f;
    enemy.GetComponent<EnemyBuffHost>()->AddBuff(slow);
    EXPECT_FLOAT_EQ(enemy.MovementMod()->SlownessCoefficient(), 0.4f);
    Strike(enemy);
    EXPECT_EQ(enemy.MovementMod()->SlownessCoefficient(), 1);
    EXPECT_EQ(enemy.GetComponent<Animator>()->speed, 1);
    // A later hit doesn't undo what something else has done to the enemy's pace.
    enemy.MovementMod()->SpeedUp(2);
    Strike(enemy);
    Pass(2);
    EXPECT_EQ(enemy.MovementMod()->SlownessCoefficient(), 2);
}
