#include "engine/animation/animator.h"
#include "game/base/math_ext.h"
#include "game/enemies/body/area_drawings.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/modules/melee_attack.h"
#include "game/enemies/modules/zombie_attack.h"
#include "support/bystander.h"
#include "support/fight_test.h"

// Enemies who run up to the hero to strike or bite him, and those whom he strikes first.
namespace game {
namespace {

class CloseFightTest : public FightTest {
protected:
    static bool Strikes(const EnemyFSM& enemy) {
        return enemy.GetComponent<ChaseAttackModFSM>()->IsAttacking();
    }
};

TEST_F(CloseFightTest, TheyRunUpAndStandToStrike) {
    for (const auto& [kind, strikes] :
         {std::pair("enemy_melee", "Prepare"), {"enemy_zombie", "Bite"}, {"enemy_zombieexploder", "Idle"}}) {
        SCOPED_TRACE(kind);
        PutHero({0, 0, 6});
        EnemyFSM& enemy = AddEnemy(kind, kZero);
        const Animator& body = *enemy.GetComponent<Animator>();
        ASSERT_TRUE(PassUntil([&] { return enemy.Position().z > 1.5f; }, 5));
        EXPECT_TRUE(body.IsInState("Walk"));
        ASSERT_TRUE(PassUntil([&] { return Strikes(enemy); }, 5));
        const Vec3 stands = enemy.Position();
        Pass(0.25f);
        EXPECT_LT(glm::distance(enemy.Position(), stands), 0.25f);
        EXPECT_TRUE(body.IsInState(strikes));
        Destroy(enemy.Object());
        Pass(0.1f);
    }
}

TEST_F(CloseFightTest, ABladeRunsFasterAtTheHeroThanIntoANoise) {
    double seconds[2]{};
    for (const bool sees : {false, true}) {
        const Vec3 goal = kForward * 6.5f;
        PutHero(sees ? goal : Vec3(-50, 0, -50));
        EnemyFSM& enemy = AddEnemy("enemy_melee", kZero);
        Pass(0.1f);
        if (!sees) dynamic_cast<HearingEnemyFSM&>(enemy).HearGuaranteed(goal);
        ASSERT_TRUE(PassUntil([&] { return enemy.Position().z > 1; }));
        const double begun = Time::Now();
        ASSERT_TRUE(PassUntil([&] { return enemy.Position().z > 2; }));
        seconds[sees] = Time::Now() - begun;
        Destroy(enemy.Object());
        Pass(0.1f);
    }
    EXPECT_LT(seconds[true], 0.8 * seconds[false]);
}

TEST_F(CloseFightTest, WhomABiteMeets) {
    struct Situation {
        const char* what;
        Vec3 goes;  // where the hero goes as the zombie begins to bite
        bool bitten;
    };
    for (const Situation& situation : {Situation{"who stays", {0, 0, 1}, true},
                                       {"who steps back", {0, 0, 3}, false},
                                       {"who steps behind him", {0.5f, 0, -0.8f}, false}}) {
        SCOPED_TRACE(situation.what);
        PutHero({0, 0, 1});
        EnemyFSM& zombie = AddEnemy("enemy_zombie", kZero);
        ASSERT_TRUE(PassUntil([&] { return Strikes(zombie); }, 5));
        PutHero(situation.goes);
        hits_ = 0;
        ASSERT_TRUE(PassUntil([&] { return !Strikes(zombie); }, 2));
        EXPECT_EQ(hits_ > 0, situation.bitten);
        ASSERT_TRUE(PassUntil([&] { return Strikes(zombie); }, 5));
        ASSERT_TRUE(PassUntil([&] { return !Strikes(zombie); }, 2));
        EXPECT_GT(hits_, 0) << "the next one does";
        Destroy(zombie.Object());
        Pass(0.1f);
    }
}

TEST_F(CloseFightTest, ALeapMeetsAHostageOnlyWhereTheHeroIsNot) {
    for (const bool withHero : {true, false}) {
        SCOPED_TRACE(withHero);
        const Bystander& hostage = Bystander::Add(Create("hostage"), {0, 0, 2});
        PutHero(withHero ? Vec3(0, 0, 3) : Vec3(-50, 0, -50));
        SceneObject& enemy = AddEnemy("enemy_melee", kZero).Object();
        hits_ = 0;
        ASSERT_TRUE(PassUntil([&] { return hits_ > 0 || hostage.hits > 0; }, 5));
        Pass(0.3f);
        EXPECT_EQ(hostage.hits > 0, !withHero);
        Destroy(enemy);
        Destroy(hostage.Object());
        Pass(0.1f);
    }
}

TEST_F(CloseFightTest, ALeapDoesNotMeetWhomAnEarlierOneMet) {
    Bystander& hostage = Bystander::Add(Create("hostage"), {0, 0, 2});
    PutHero({-50, 0, -50});
    const EnemyFSM& enemy = AddEnemy("enemy_melee", kZero);
    ASSERT_TRUE(PassUntil([&] { return hostage.hits > 0; }, 5));
    hostage.Object().SetPosition({-50, 0, 50});  // the hostage has run away
    hostage.hits = 0;
    PutHero(enemy.Position() + kForward * 3.0f);
    ASSERT_TRUE(PassUntil([&] { return enemy.GetComponent<MeleeAttackModFSM>()->IsJumping(); }, 5));
    PutHero({-50, 0, -50});
    Pass(1);
    EXPECT_EQ(hostage.hits, 0);
}

TEST_F(CloseFightTest, ALeapThatWillNotComeHasNoStripAnyMore) {
    struct Situation {
        const char* what;
        void (*happens)(EnemyFSM&);
    };
    for (const auto& [what, happens] :
         {Situation{"he dies", [](EnemyFSM& enemy) { Kill(enemy); }},
          {"he is stunned", [](EnemyFSM& enemy) { enemy.Stun(HitType::Indirect, kZero); }},
          {"something else draws him away",
           [](EnemyFSM& enemy) { dynamic_cast<HearingEnemyFSM&>(enemy).HearGuaranteed(kZero); }}}) {
        SCOPED_TRACE(what);
        PutHero({0, 0, 3});
        EnemyFSM& enemy = AddEnemy("enemy_melee", kZero);
        ASSERT_TRUE(PassUntil([&] { return Strikes(enemy); }, 5));
        Pass(0.2f);
        const MeleeAttackModFSM& attack = *enemy.GetComponent<MeleeAttackModFSM>();
        ASSERT_TRUE(attack.areaVisual->Enabled());
        happens(enemy);
        EXPECT_FALSE(attack.areaVisual->Enabled());
        Pass(0.5f);
        EXPECT_FALSE(attack.IsJumping());
        Destroy(enemy.Object());
        Pass(0.1f);
    }
}

TEST_F(CloseFightTest, ABlowThrowsThemBackForAMoment) {
    for (const char* kind : {"enemy_melee", "enemy_heavyjohnny"}) {
        SCOPED_TRACE(kind);
        PutHero({0, 0, -9});  // far away, as a hero with a gun
        EnemyFSM& enemy = AddEnemy(kind, kZero);
        Pass(0.1f);
        for (int blow = 0; blow < 2; ++blow) {
            const float before = enemy.Position().z;
            Strike(enemy, 0.1f);
            Pass(0.2f);
            EXPECT_GT(enemy.Position().z, before + 0.5f);
            EXPECT_LT(std::abs(DeltaAngle(ToEuler(enemy.Object().Rotation()).y, 180)), 10) << "he faces him";
            EXPECT_FALSE(Investigates(enemy));
            ASSERT_TRUE(PassUntil([&] { return Investigates(enemy); }, 0.5f));
        }
        Destroy(enemy.Object());
        Pass(0.1f);
    }
}

}  // namespace
}  // namespace game
