#include "game/enemies/body/buffs.h"

#include "engine/animation/animator.h"
#include "engine/render/body_renderer.h"
#include "game/enemies/bosses/boss_runner.h"
#include "game/enemies/bosses/bossable.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "support/guarded_floor.h"

// Ice, slime and other effects that last.
namespace game {
namespace {

using BuffsTest = GuardedFloor;

constexpr Vec3 kBehindHisBack{0, 0, 20};

struct Spell final : Buff {
    static inline int applied = 0, reversed = 0;
    Spell(std::string name, float seconds) { id = std::move(name), existTime = seconds; }
    std::shared_ptr<Buff> Clone() const override { return std::make_shared<Spell>(*this); }
    void Apply() override { ++applied; }
    void ReverseApply() override { ++reversed; }
};

TEST_F(BuffsTest, ABuffIsRenewedAndEndsOnce) {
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

TEST_F(BuffsTest, AFrozenEnemyThawsAndGoesOn) {
    EnemyFSM& enemy = AddEnemy("enemy_johnny", kBehindHisBack);
    Pass(0.1f);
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

TEST_F(BuffsTest, AZombieStandsStillForAsLongAsHeIsInIce) {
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

TEST_F(BuffsTest, ABossWhoIsDrivenAwayDoesNotGlideAlongInIce) {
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

TEST_F(BuffsTest, WhoStandsInIceCanBeStruckAlsoInSmokeAndIsWholeAfterwards) {
    EnemyFSM& guard = AddGuard(kBehindHisBack);
    Pass(0.1f);
    guard.SetInSmoke(true);
    EXPECT_FALSE(guard.IsTargetable());
    EnemyCollection::instance->AddToAlmostKilled(guard);  // as if a deadly shot were on its way
    EnemyFreezeBuff ice;
    ice.id = kFreezeBuff;
    ice.ice.frozenMaterial = std::make_shared<Material>("surface");
    guard.GetComponent<EnemyBuffHost>()->AddBuff(ice);
    EXPECT_FALSE(EnemyCollection::instance->IsAlmostKilled(guard));
    Pass(0.2f);
    EXPECT_TRUE(guard.IsTargetable());
    EnemyCollection::instance->AddToAlmostKilled(guard);
    ASSERT_TRUE(PassUntil([&] { return !guard.Stunned(); }, 3));
    EXPECT_FALSE(EnemyCollection::instance->IsAlmostKilled(guard));
    EXPECT_TRUE(guard.GetComponent<Collider>()->Enabled()) << "one walks through him";
}

TEST_F(BuffsTest, ASlowedEnemyIsFreeAfterAHit) {
    EnemyFSM& enemy = AddEnemy("enemy_heavyjohnny", kBehindHisBack);
    Pass(0.1f);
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

}  // namespace
}  // namespace game
