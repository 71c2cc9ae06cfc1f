#include "game/enemies/bosses/boss.h"

#include <functional>

#include "engine/animation/animator.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "game/enemies/body/area_drawings.h"
#include "game/enemies/bosses/boss_fight.h"
#include "game/enemies/bosses/boss_fight_controller.h"
#include "game/enemies/bosses/boss_runner.h"
#include "game/enemies/bosses/enemy_arrow.h"
#include "game/enemies/bosses/robot_attacks.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/modules/cone_attack.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/spray_attack.h"
#include "game/level_content/hazards/toxic.h"
#include "templates/level_content/hazards/hazards.h"

// Bosses who flee to their next place whenever they have lost a point of health.
namespace game {
namespace {

class BossTest : public BossFight {
protected:
    BossFSM& AddBoss(std::vector<Pose> places) {
        BossFSM& boss = dynamic_cast<BossFSM&>(AddEnemy("boss_ak", {0, 0, 6}, 180));
        boss.GetComponent<BossRunnerModFSM>()->bossPoints = std::move(places);
        boss.GetComponent<PatrolModFSM>()->patrolMode = PatrolModFSM::PatrolMode::Rotation;
        world.Tick();
        return boss;
    }
};

TEST_F(BossTest, WaitsForHisFight) {
    BossFSM& boss = AddBoss({});
    Pass(3);
    EXPECT_EQ(hits_, 0);
    float shown = 0;
    IBossable::EventHealthChanged.Add(&boss, [&](float now, float) { shown = now; });
    BossFightController::instance->OnLevelStart();
    EXPECT_EQ(BossFightController::Boss(), &boss);
    Pass(3);
    EXPECT_GT(hits_, 0);
    Strike(boss, 0.5f);
    EXPECT_FLOAT_EQ(shown, boss.GetDamageable().HealthMax() - 0.5f);
}

TEST_F(BossTest, AnArrowPointsAtHimFromTheBeginningOfHisFightToItsEnd) {
    PutHero({0, 0, -20});
    EnemyFSM& boss = AddEnemy("boss_ak", kZero);
    const SceneObject& arrow = boss.Object().GetComponentInChildren<EnemyArrow>(true)->Object();
    BossFightController::instance->StartIntro();
    world.Tick();
    EXPECT_FALSE(arrow.ActiveSelf());
    BossFightController::instance->OnLevelStart();
    Pass(1);
    EXPECT_TRUE(arrow.ActiveSelf());
    Kill(boss);
    world.Tick(2);
    EXPECT_FALSE(arrow.ActiveSelf());
}

TEST_F(BossTest, WhoHidesHalfBehindACornerIsComeFor) {
    AddCorner();
    for (const char* kind : {"boss_shotgun", "boss_ak", "boss_tompson"})
        for (const float x : {-0.6f, -0.65f, -0.7f}) {
            const TableRow row(std::string(kind) + ", he at " + std::to_string(x));
            PutHero({x, 0, 1.5f});
            EnemyFSM& boss = AddEnemy(kind, {0.3f, 0, 9}, 180);
            world.Tick(2);
            dynamic_cast<BossFSM&>(boss).StartFight();
            EXPECT_TRUE(PassUntil([&] { return Away(boss) < 3; }, 8));
            hits_ = 0;
            EXPECT_TRUE(PassUntil([&] { return hits_ > 0; }, 6)) << "he comes in vain";
        }
}

// The boss comes only so near that he can still aim at the hero, and stays there even if some bullets miss.
TEST_F(BossTest, WhoLeansOnACornerIsShotAtFromThereOn) {
    AddCorner();
    const std::pair<float, Vec3> places[] = {{-0.4f, {-0.4f, 0, 4.95f}},  // the hero's x, the boss's place
                                             {-0.6f, {-0.27f, 0, 3.51f}},
                                             {-0.75f, {0.56f, 0, 2.87f}},
                                             {-0.75f, {1.18f, 0, 4.25f}},
                                             {-0.9f, {0.08f, 0, 2.64f}}};
    for (const auto& [x, stands] : places) {
        const TableRow row("he at " + std::to_string(x) + ", the boss at " + std::to_string(stands.x));
        PutHero({x, 0, 1.95f});
        EnemyFSM& boss = AddEnemy("boss_ak", stands, 200);
        world.Tick(2);
        dynamic_cast<BossFSM&>(boss).StartFight();
        constexpr int kForEver = 8;
        int searches = 0;
        while (searches < kForEver && PassUntil([&] { return Investigates(boss); }, 5)) {
            ++searches;
            PassUntil([&] { return Attacks(boss); }, 10);
        }
        EXPECT_LT(searches, kForEver) << "he calls out again and again for whom he sees";
        EXPECT_TRUE(HitsWhoHides());
    }
}

TEST_F(BossTest, WhoLeapsOntoSomebodyThrowsNobodyIntoTheSky) {
    for (const char* kind : {"boss_ice", "enemy_heavyjohnny", "enemy_diver"}) {
        for (const float higher : {0.001f, -0.001f}) {  // metres; nobody stands exactly on the ground
            EnemyFSM& enemy = AddEnemy(kind, {0, 0, 6}, 180);
            world.Tick();
            enemy.GetDamageable().SetHealth(9);
            if (BossFSM* boss = dynamic_cast<BossFSM*>(&enemy)) boss->StartFight();
            PutHero(enemy.Position() + kUp * higher);
            Strike(enemy);
            ASSERT_NE(dynamic_cast<BossPhasesModFSM*>(enemy.Current()), nullptr) << kind;
            float highest = 0;
            for (int tick = 0; tick < 90; ++tick) {
                world.Tick();
                highest = std::max({highest, hero.Position().y, enemy.Position().y});
            }
            EXPECT_LT(highest, 0.1f) << kind;
            enemy.Object().SetActive(false);
        }
    }
}

// --- their flight

TEST_F(BossTest, EachWholePointThatHeLosesDrivesHimToHisNextPlace) {
    BossFSM& boss = AddBoss({{{5, 0, 8}, Yaw(90)}, {{-5, 0, 8}, Yaw(0)}});
    boss.GetDamageable().SetHealth(6);
    boss.StartFight();
    const struct {
        float damage;
        bool runs;
    } blows[] = {{0.5f, false}, {0.4f, false}, {0.3f, true}, {1, true}, {1, false}};
    std::vector<Vec3> places{{5, 0, 8}, {-5, 0, 8}};
    size_t next = 0;
    for (const auto& [damage, runs] : blows) {
        const Vec3 stood = boss.Position();
        Pass(1);  // until the boss can be hurt again
        Strike(boss, damage);
        EXPECT_EQ(dynamic_cast<BossRunnerModFSM*>(boss.Current()) != nullptr, runs || damage >= 1) << damage;
        if (runs) Strike(boss, 1);  // nothing hurts the boss while he is thrown back
        Pass(0.4f);
        EXPECT_EQ(boss.GetComponent<Animator>()->IsInState("Walk"), runs) << "he glides";
        Pass(4.6f);
        if (runs)
            EXPECT_LT(glm::distance(boss.Position(), places[next++]), 0.3f);
        else
            EXPECT_LT(glm::distance(boss.Position(), stood), 0.5f);
    }
    EXPECT_NEAR(boss.GetDamageable().Health(), 6 - 3.2f, 0.01f);
}

TEST_F(BossTest, HeFleesToHisPlaceAndTurnsRoundThere) {
    PutHero({0, 0, -2});
    EnemyFSM& boss = AddEnemy("boss_ak", kZero, 180);
    boss.GetComponent<BossRunnerModFSM>()->bossPoints = {{{0, 0, 14}, Yaw(120)}};
    dynamic_cast<BossFSM&>(boss).StartFight();
    Pass(0.2f);
    Strike(boss);
    Pass(0.2f);
    EXPECT_GT(boss.Position().z, 0.5f) << "the blow does not throw him back";
    ASSERT_TRUE(PassUntil([&] { return OnHisRound(boss); }, 4));
    EXPECT_NEAR(boss.Position().z, 14, 0.3f);
    EXPECT_NEAR(DeltaAngle(ToEuler(boss.Object().Rotation()).y, 120), 0, 15);
}

TEST_F(BossTest, EachPhaseHasARoundOfItsOwn) {
    PutHero({0, 0, -30});
    auto& boss = dynamic_cast<BossFSM&>(AddEnemy("boss_ak", kZero));
    boss.phasesType = BossBaseFSM::PhasesType::Patrol;
    boss.patrolPointsGroups = {{kZero, {6, 0, 0}}, {{0, 0, 20}, {-6, 0, 20}}};
    boss.GetComponent<BossRunnerModFSM>()->bossPoints = {{{0, 0, 20}}};
    world.Tick();
    boss.StartFight();
    EXPECT_TRUE(PassUntil([&] { return boss.Position().x > 5; }, 15));
    Strike(boss);
    EXPECT_TRUE(PassUntil([&] { return boss.Position().x < -5; }, 20));
    EXPECT_NEAR(boss.Position().z, 20, 0.5f);
}

TEST_F(BossTest, HisConeIsSeenAfterAFlightUnlessHeStandsInSmoke) {
    BossFSM& boss = AddBoss({{{5, 0, 8}, Yaw(90)}, {{-5, 0, 8}, Yaw(0)}});
    PutHero({0, 0, -20});
    boss.StartFight();
    const Renderer& cone = *boss.GetComponent<ConeAttackModFSM>()->cone->renderer;
    // Makes a change after the boss has acted in a tick, and before he is drawn.
    const auto lateInATick = [&](const std::function<void()>& change) {
        boss.StartRoutine([=]() -> Routine {
            co_await NextTick();
            change();
        });
        world.Tick();
    };
    for (const bool intoSmoke : {false, true}) {
        boss.SetInSmoke(!intoSmoke);
        boss.Stun(HitType::Projectile, kUp);
        Pass(0.1f);
        lateInATick([&] {
            boss.Unstun();
            Strike(boss, 1);
        });
        EXPECT_FALSE(cone.Enabled()) << "his sight flashes up with the blow";
        Pass(0.5f);
        lateInATick([&] { boss.SetInSmoke(intoSmoke); });
        EXPECT_FALSE(cone.Enabled()) << "he looks at nobody";
        Pass(5);
        EXPECT_EQ(cone.Enabled(), !intoSmoke);
    }
}

TEST_F(BossTest, OnHisWayToTheNextPlaceHeCarriesNobodyAlong) {
    BossFSM& boss = AddBoss({{{0, 0, -20}, kNoRotation}});
    boss.StartFight();
    Strike(boss);
    Pass(5);
    EXPECT_LT(boss.Position().z, -19);
    EXPECT_GT(hero.Position().z, -8);
}

TEST_F(BossTest, HeRunsToHisNextPlaceButSearchesAtAWalk) {
    BossFSM& boss = AddBoss({{{0, 0, 5}, Yaw(180)}});
    boss.StartFight();
    Strike(boss);
    ASSERT_TRUE(PassUntil([&] { return Attacks(boss); }));
    PutHero({0, 0, -20});
    ASSERT_TRUE(PassUntil([&] { return boss.HearMod()->IsOnTheWay(); }));
    Pass(1);
    const float pace = glm::length(boss.GetComponent<NavigationAgent>()->Velocity());
    EXPECT_GT(pace, 2);
    EXPECT_LT(pace, 5);
}

TEST_F(BossTest, AStunOnTheWayDoesNotKeepHimFromArriving) {
    EnemyFSM& hoarder = AddEnemy("enemy_gemhoarder", {0, 0, 4}, 180);
    const Vec3 place{0, 0, 14};
    hoarder.GetComponent<BossRunnerModFSM>()->bossPoints = {{place}};
    world.Tick(2);
    Strike(hoarder, 1);
    Pass(1);
    hoarder.Stun(HitType::Indirect, kZero);
    Pass(1);
    EXPECT_GT(glm::distance(hoarder.Position(), place), 2);
    hoarder.Unstun();
    Pass(3);
    EXPECT_LT(glm::distance(hoarder.Position(), place), 2);
}

// --- the driver, and who sprays

TEST_F(BossTest, TheDriverRamsWhoeverStaysOnHisStrip) {
    for (const bool stepsAside : {false, true}) {
        const TableRow row(stepsAside ? "he steps aside" : "he stays");
        hero.SetPosition(kZero);
        EnemyFSM& driver = AddEnemy("boss_driver", {0, 0, 7}, 180);
        driver.GetComponent<RobotShotgunBossAttack>()->dashDelay = 0.8f;
        world.Tick(2);
        dynamic_cast<BossFSM&>(driver).StartFight();
        hits_ = 0;
        Pass(1.4f);  // the driver has seen the hero and bends down
        EXPECT_EQ(hits_, 0);
        const auto& strip = *driver.GetComponent<RobotShotgunBossAttack>()->spriteAreaVisualisation;
        const Bounds red = strip.GetComponent<SpriteRenderer>()->WorldBounds();
        if (stepsAside) hero.SetPosition({red.max.x + 0.1f, 0, 0});
        Pass(0.8f);
        EXPECT_EQ(hits_ > 0, !stepsAside);
        EXPECT_FALSE(strip.Enabled()) << "it warns of nothing any more";
        EXPECT_LT(glm::length(driver.Position()), 1);
    }
}

TEST_F(BossTest, TheDriverRamsToTheEndOfHisStripWhenNobodyIsLeftToSee) {
    EnemyFSM& driver = AddEnemy("boss_driver", {0, 0, 7}, 180);
    world.Tick(2);
    dynamic_cast<BossFSM&>(driver).StartFight();
    Pass(1.4f);  // the driver bends down
    hero.SetPosition({0, 0, 20});
    Pass(0.8f);
    EXPECT_LT(glm::length(driver.Position()), 1);
}

TEST_F(BossTest, TheLightOfAStreamBossComesBackAfterAStun) {
    EnemyFSM& boss = AddEnemy("boss_toxic", {0, 0, 20}, 180);
    world.Tick(3);
    auto& spray = *boss.GetComponent<SprayAttackModFSM>();
    spray.Disable();
    EXPECT_FALSE(spray.cone->renderer->Enabled());
    spray.Enable();
    EXPECT_TRUE(spray.cone->renderer->Enabled());
}

TEST_F(BossTest, PuddlesHurtNoMoreBeforeTheFirstStreamThanAfterIt) {
    const auto untuned = std::dynamic_pointer_cast<ToxicCharacterBuff>(PoisonBuff());
    EnemyFSM& boss = AddEnemy("boss_toxic", {0, 0, 20}, 180);
    world.Tick(2);
    const auto& poison = boss.GetComponent<SprayAttackModFSM>()->SprayModifier;
    EXPECT_LT(std::dynamic_pointer_cast<ToxicCharacterBuff>(poison)->damage, untuned->damage);
}

TEST_F(BossTest, AStreamBossLeavesPuddlesOnlyWhileHeFlees) {
    PutHero({0, 0, -2});
    auto& boss = dynamic_cast<BossStreamFSM&>(AddEnemy("boss_toxic", kZero, 180, {{0, 0, 12}, {30, 0, 12}}));
    boss.GetComponent<BossRunnerModFSM>()->bossPoints = {{{0, 0, 12}}};
    const auto puddles = [&] { return world.ActiveScene().FindAll<ToxicZone>().size(); };
    boss.StartFight();
    Pass(1);
    EXPECT_EQ(puddles(), 0u);
    Strike(boss);
    ASSERT_TRUE(PassUntil([&] { return OnHisRound(boss); }, 4));
    EXPECT_GT(puddles(), 4u);
    Pass(5);
    EXPECT_GT(boss.Position().x, 3) << "he walks on";
    EXPECT_EQ(puddles(), 0u);
}

}  // namespace
}  // namespace game
