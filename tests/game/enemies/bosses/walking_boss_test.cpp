#include "game/enemies/bosses/walking_boss.h"

#include "engine/animation/animator.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/held_weapon.h"
#include "game/enemies/bosses/boss_fight.h"
#include "game/enemies/bosses/mini_boss.h"
#include "game/enemies/bosses/tesla_boss.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/modules/cone_attack.h"

// Bosses who keep their distance from the hero: the mini boss, the one on top of a tower, and the robots.
namespace game {
namespace {

class WalkingBossTest : public BossFight {};

TEST_F(WalkingBossTest, AWalkingBossKeepsHisDistance) {
    enum class Way { Nearer, Stands, Farther };
    struct Situation {
        const char* what;
        float distance;
        bool stunned;
        Way way;
    };
    const Situation situations[] = {
        {"too near", 1.5f, false, Way::Farther},
        {"as he likes it", 4, false, Way::Stands},
        {"too far", 7.5f, false, Way::Nearer},
        {"stunned", 7.5f, true, Way::Stands},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        PutHero(kZero);
        EnemyFSM& boss = AddEnemy("boss_tesla", {0, 0, situation.distance}, 180);
        Pass(0.2f);
        if (situation.stunned) boss.Stun(HitType::Indirect, kZero);
        const float before = Away(boss);
        Pass(1);
        const float moved = Away(boss) - before;
        if (situation.way == Way::Nearer) EXPECT_LT(moved, -0.5f);
        if (situation.way == Way::Stands) EXPECT_NEAR(moved, 0, 0.2f);
        if (situation.way == Way::Farther) EXPECT_GT(moved, 0.5f);
        if (situation.stunned) {
            PutHero({2, 0, 0});
            Pass(1);
            EXPECT_NEAR(std::abs(ToEuler(boss.Object().Rotation()).y), 180, 1) << "he turns in his sleep";
            boss.Unstun();
            hits_ = 0;
            EXPECT_TRUE(PassUntil([&] { return hits_ > 0; }, 5)) << "he sleeps on";
        }
    }
}

TEST_F(WalkingBossTest, WhoKeepsHisDistanceKeepsItFromAHeroBesideAWall) {
    AddBox({0, 1.5f, -0.46f}, {10, 3, 0.3f});
    for (const char* kind : {"boss_mini", "boss_tesla", "robot_green"}) {
        const TableRow row(kind);
        EnemyFSM& boss = AddEnemy(kind, {0, 0, 5}, 180);
        Pass(6);
        EXPECT_GT(boss.Position().z, 4) << kind;
    }
}

TEST_F(WalkingBossTest, WhoKeepsHisDistanceComesNearerRoundACorner) {
    AddCorner();
    for (const auto& [distance, x] : std::vector<std::pair<float, float>>{
             {3, -0.8f}, {3, -0.85f}, {3, -0.9f}, {4.5f, -0.72f}, {4.5f, -0.76f}, {4.5f, -0.8f}}) {
        const TableRow row(std::to_string(distance) + " metres away, at " + std::to_string(x));
        PutHero({x, 0, 1.5f});
        AddEnemy("boss_mini", {0.3f, 0, 1.5f + distance}, 180);
        EXPECT_TRUE(HitsWhoHides());
    }
}

TEST_F(WalkingBossTest, WhoKeepsHisDistanceAttacksAgainWhenTheHeroComesBack) {
    for (const char* kind : {"boss_tesla", "robot_blue"}) {
        const TableRow row(kind);
        PutHero({0, 0, 6});
        EnemyFSM& boss = AddEnemy(kind, {0, 0, 8}, 180);
        Pass(1);
        PutHero({0, 0, -80});
        Pass(2);
        ASSERT_TRUE(PassUntil([&] { return !boss.GetComponent<NavigationAgent>()->Enabled(); }));
        PutHero(boss.Position() + boss.Object().Forward() * 7.0f);
        hits_ = 0;
        Pass(6);
        EXPECT_GT(hits_, 0);
    }
}

TEST_F(WalkingBossTest, HeGoesOnForAMomentWhenHeLosesTheHeroAndThenSearches) {
    PutHero(kZero);
    EnemyFSM& boss = AddEnemy("boss_tesla", {0, 0, 4}, 180);
    ASSERT_TRUE(PassUntil([&] { return Attacks(boss); }, 1));
    Pass(0.2f);
    PutHero({0, 0, 60});
    Pass(1.3f);
    EXPECT_TRUE(Attacks(boss));
    Pass(0.4f);
    EXPECT_TRUE(Investigates(boss));
}

TEST_F(WalkingBossTest, ABulletDrawsAWalkingBossToWhoShotIt) {
    HeldWeapon::id = "weapon_bow";
    HeldWeapon::hitType = HitType::Projectile;
    PutHero({0, 0, -20});
    EnemyFSM& boss = AddEnemy("boss_tesla", kZero);
    Pass(0.2f);
    Strike(boss, 1);
    EXPECT_TRUE(Investigates(boss));
    Pass(2);
    EXPECT_LT(boss.Position().z, -2);
}

TEST_F(WalkingBossTest, ABlowDrivesAWalkingBossBackAndTheChainToo) {
    for (const auto& [weapon, type] :
         {std::pair("weapon_katana", HitType::Melee), std::pair("weapon_chain", HitType::Projectile)}) {
        HeldWeapon::id = weapon;
        HeldWeapon::hitType = type;
        for (const char* kind : {"boss_mini", "boss_tesla", "robot_red"}) {
            const TableRow row(std::string(weapon) + " against " + kind);
            EnemyFSM& boss = AddEnemy(kind, {0, 0, 1.5f}, 180);
            world.Tick(2);
            Strike(boss);
            Pass(0.4f);
            EXPECT_GT(boss.Position().z, 1.55f) << weapon << " against " << kind;
        }
    }
    HeldWeapon::id.clear();
}

// A boss who is struck from the side needs a moment to find the hero again.
TEST_F(WalkingBossTest, ABlowDoesNotMakeALargeConeBlink) {
    PutHero(kForward * 1.5f);
    EnemyFSM& boss = AddEnemy("boss_tesla", kZero);
    const auto& attack = *boss.GetComponent<ConeAttackModFSM>();
    const auto isRed = [&] { return attack.cone->renderer->SharedMaterial() == attack.aggro; };
    ASSERT_TRUE(PassUntil(isRed, 5));
    Pass(0.5f);
    PutHero(boss.Position() + Yaw(40) * boss.Object().Forward() * 1.5f);
    Strike(boss, 0.1f);
    EXPECT_FALSE(PassUntil([&] { return !isRed(); }, 2));
}

TEST_F(WalkingBossTest, TheTeslaBossStandsUntouchedInHisSafePlace) {
    TeslaBoss& boss = dynamic_cast<TeslaBoss&>(AddEnemy("boss_tesla", {0, 0, 8}, 180));
    int arrived = 0;
    boss.EventAtPosition.Add(&boss, [&] { ++arrived; });
    world.Tick(2);
    boss.GoToPosition({6, 0, 10});
    Strike(boss, 3);
    Pass(4);
    EXPECT_GT(arrived, 0);
    EXPECT_LT(glm::distance(boss.Position(), Vec3(6, 0, 10)), 0.4f);
    const Animator& body = *boss.GetComponent<Animator>();
    EXPECT_TRUE(body.IsInState("Idle"));
    EXPECT_GT(body.NormalizedTime(), 0.1f) << "he breathes";
    EXPECT_EQ(boss.GetDamageable().Health(), boss.GetDamageable().HealthMax());
    boss.ContinuePatrol();
    Strike(boss, 3);
    EXPECT_LT(boss.GetDamageable().Health(), boss.GetDamageable().HealthMax());
}

// --- the mini boss

TEST_F(WalkingBossTest, TheBarrelsOfTheMiniBossTurnWhileHeShoots) {
    PutHero(kZero);
    EnemyFSM& boss = AddEnemy("boss_mini", {0, 0, 4}, 180);
    const SceneObject& barrels = boss.GetComponent<MiniBossFireAttackModFSM>()->barrelRotator->Object();
    const auto turn = [&] {
        const Quat before = barrels.LocalRotation();
        world.Tick();
        return Angle(before * kRight, barrels.LocalRotation() * kRight);
    };
    ASSERT_TRUE(PassUntil([&] { return hits_ > 2; }, 5));
    EXPECT_GT(turn(), 2);
    PutHero({0, 0, 60});
    Pass(4);
    EXPECT_EQ(turn(), 0);
}

TEST_F(WalkingBossTest, ABlowRightAfterAnotherDoesNotHurtTheMiniBoss) {
    EnemyFSM& boss = AddEnemy("boss_mini", {0, 0, 8}, 180);
    const Damageable& body = boss.GetDamageable();
    world.Tick(2);
    for (const float lost : {1.0f, 2.0f}) {
        Strike(boss, 1);
        Pass(0.2f);
        Strike(boss, 1);
        EXPECT_EQ(body.Health(), body.HealthMax() - lost);
        Pass(1);
    }
}

TEST_F(WalkingBossTest, TheMiniBossLeavesHisCaseOnAFreePlace) {
    EnemyFSM& boss = AddEnemy("boss_mini", {0, 0, 8}, 180);
    AddBox({2, 1, 6}, {1.5f, 3, 1.5f});  // where the case would fall if there were room
    std::vector<Vec3> cases;
    MiniBossRewrard::EventCaseDropped.Add(&boss, [&](Vec3 place) { cases.push_back(place); });
    world.Tick(2);
    const MiniBossRewrard& reward = *boss.Object().GetComponentInChildren<MiniBossRewrard>(true);
    SceneObject& chest = *reward.movingObj;
    const auto glows = [&] { return reward.glow->ActiveSelf() || reward.secondGlow->ActiveSelf(); };
    EXPECT_FALSE(glows());
    Strike(boss, 99);
    Pass(4);
    EXPECT_GT(Angle(reward.lid->Forward(), chest.Forward()), 90) << "it stays shut";
    EXPECT_TRUE(glows());
    ASSERT_EQ(cases.size(), 1u);
    EXPECT_LT(cases[0].x, -1);
    EXPECT_NEAR(glm::distance(chest.Position(), cases[0]), 0, 0.01f);

    Gameplay::Resume();  // from now on the case can be kicked about
    chest.GetComponent<Rigidbody>()->SetVelocity({0, 0, 5});
    Pass(0.5f);
    EXPECT_GT(chest.Position().z, cases[0].z + 0.3f);
    EXPECT_NEAR(chest.Position().y, 0, 0.1f);
    Pass(4);
    EXPECT_FALSE(glows());
}

TEST_F(WalkingBossTest, TheMiniBossNeverThrowsHisCaseOverBoard) {
    EnemyFSM& boss = AddEnemy("boss_mini", {99, 0, 8}, 180);  // where the floor ends
    std::vector<Vec3> cases;
    MiniBossRewrard::EventCaseDropped.Add(&boss, [&](Vec3 place) { cases.push_back(place); });
    world.Tick(2);
    Strike(boss, 99);
    Pass(4);
    ASSERT_EQ(cases.size(), 1u);
    EXPECT_LT(cases[0].x, 100);
}

TEST_F(WalkingBossTest, TheMiniBossesCaseShovesNoCrateAsideInFlight) {
    EnemyFSM& boss = AddEnemy("boss_mini", {0, 0, 8}, 180);
    const Vec3 onItsWay{1.3f, 0.3f, 6.7f};
    SceneObject& crate = AddBox(onItsWay, Vec3(0.6f), layers::kDefault);
    crate.AddComponent<Rigidbody>();
    world.Tick(2);
    Strike(boss, 99);
    Pass(4);
    EXPECT_LT(glm::distance(crate.Position(), onItsWay), 0.05f);
}

TEST_F(WalkingBossTest, ABossStandsWhilePlayIsStopped) {
    for (const char* kind : {"boss_mini", "boss_tesla", "robot_yellow"}) {
        SCOPED_TRACE(kind);
        PutHero({0, 0, 7});
        const EnemyFSM& boss = AddEnemy(kind, kZero);
        ASSERT_TRUE(PassUntil([&] { return Attacks(boss) && boss.Position().z > 0.2f; }, 5));
        Gameplay::Stop();
        Pass(0.1f);
        const Vec3 stood = boss.Position();
        Pass(1);
        EXPECT_LT(glm::distance(boss.Position(), stood), 0.05f);
        Gameplay::Resume();
        EXPECT_TRUE(PassUntil([&] { return glm::distance(boss.Position(), stood) > 0.3f; }, 5));
        Destroy(boss.Object());
        Pass(0.1f);
    }
}

TEST_F(WalkingBossTest, ABossWhoSeesTheHeroForATickStaysOnHisRound) {
    PutHero({0, 0, 4});
    const EnemyFSM& boss = AddEnemy("boss_mini", kZero, 0, {{0, 0, 8}, kZero});
    ASSERT_TRUE(PassUntil([&] { return Sees(boss); }, 5));
    PutHero({0, 0, -40});
    EXPECT_TRUE(PassUntil([&] { return boss.Position().z > 6; }, 15));
}

}  // namespace
}  // namespace game
