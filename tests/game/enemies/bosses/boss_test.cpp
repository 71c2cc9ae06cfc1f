#include "game/enemies/bosses/boss.h"

#include <functional>

#include "engine/animation/animator.h"
#include "engine/animation/skeleton.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/held_weapon.h"
#include "game/enemies/body/area_drawings.h"
#include "game/enemies/bosses/boss_fight_controller.h"
#include "game/enemies/bosses/boss_runner.h"
#include "game/enemies/bosses/mini_boss.h"
#include "game/enemies/bosses/robot_attacks.h"
#include "game/enemies/bosses/tesla_boss.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/modules/cone_attack.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/spray_attack.h"
#include "game/enemies/modules/wandering.h"
#include "game/enemies/turret/turret.h"
#include "game/level_content/hazards/toxic.h"
#include "support/fight_test.h"
#include "templates/level_content/hazards/hazards.h"

using namespace game;

namespace {
class BossTest : public FightTest {
protected:
    BossFSM& AddBoss(std::vector<Pose> places) {
        BossFSM& boss = dynamic_cast<BossFSM&>(AddEnemy("boss_ak", {0, 0, 6}, 180));
        boss.GetComponent<BossRunnerModFSM>()->bossPoints = std::move(places);
        boss.GetComponent<PatrolModFSM>()->patrolMode = PatrolModFSM::PatrolMode::Rotation;
        world.Tick();
        return boss;
    }
    // A boss sees a hero who stands half behind this corner, but most of the boss's bullets hit the wall.
    void AddCorner() { AddBox({-3.6f, 1.5f, 2.5f}, {6, 3, 0.3f}); }
    // Whether the boss still hits a hero who has been standing behind the corner for some seconds.
    bool HitsWhoHides(EnemyFSM& boss) {
        Pass(6);
        hits_ = 0;
        const bool hits = PassUntil([&] { return hits_ > 0; }, 6);
        Destroy(boss.Object());
        world.Tick();
        return hits;
    }
};
}  // namespace

TEST_F(BossTest, TheLightOfAStreamBossComesBackAfterAStun) {
    EnemyFSM& boss = AddEnemy("boss_toxic", {0, 0, 20}, 180);
    world.Tick(3);
    auto& spray = *boss.GetComponent<SprayAttackModFSM>();
    spray.Disable();
    EXPECT_FALSE(spray.cone->renderer->Enabled());
    spray.Enable();
    EXPECT_TRUE(spray.cone->renderer->Enabled());
}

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
    EXPECT_FLOAT_EQ(shown, 5.5f);
}

TEST_F(BossTest, WhoHidesHalfBehindACornerIsComeFor) {
    AddCorner();
    for (const char* kind : {"boss_shotgun", "boss_ak", "boss_tompson"})
        for (const float x : {-0.6f, -0.65f, -0.7f}) {
            PutHero({x, 0, 1.5f});
            EnemyFSM& boss = AddEnemy(kind, {0.3f, 0, 9}, 180);
            world.Tick(2);
            dynamic_cast<BossFSM&>(boss).StartFight();
            EXPECT_TRUE(HitsWhoHides(boss)) << kind << " at " << x;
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
        SCOPED_TRACE(stands.x);
        PutHero({x, 0, 1.95f});
        EnemyFSM& boss = AddEnemy("boss_ak", stands, 200);
        world.Tick(2);
        dynamic_cast<BossFSM&>(boss).StartFight();
        int searches = 0;
        while (searches < 5 && PassUntil([&] { return Investigates(boss); }, 5)) {
            ++searches;
            PassUntil([&] { return Attacks(boss); }, 10);
        }
        EXPECT_LT(searches, 5) << "he calls out again and again for whom he sees";
        EXPECT_TRUE(HitsWhoHides(boss));
    }
}

TEST_F(BossTest, EachWholePointThatHeLosesDrivesHimToHisNextPlace) {
    BossFSM& boss = AddBoss({{{5, 0, 8}, Yaw(90)}, {{-5, 0, 8}, Yaw(0)}});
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

TEST_F(BossTest, WhoLeapsOntoSomebodyThrowsNobodyIntoTheSky) {
    for (const char* kind : {"boss_ice", "enemy_heavyjohnny", "enemy_diver"}) {
        for (const float higher : {0.001f, -0.001f}) {  // metres; nobody stands exactly on the ground
            EnemyFSM& enemy = AddEnemy(kind, {0, 0, 6}, 180);
            world.Tick();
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

TEST_F(BossTest, TheDriverRamsWhoeverStaysOnHisStrip) {
    for (const bool stepsAside : {false, true}) {
        hero.SetPosition(kZero);
        EnemyFSM& driver = AddEnemy("boss_driver", {0, 0, 7}, 180);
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
        Destroy(driver.Object());
        world.Tick(2);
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

TEST_F(BossTest, PuddlesHurtNoMoreBeforeTheFirstStreamThanAfterIt) {
    const auto untuned = std::dynamic_pointer_cast<ToxicCharacterBuff>(PoisonBuff());
    EnemyFSM& boss = AddEnemy("boss_toxic", {0, 0, 20}, 180);
    world.Tick(2);
    const auto& poison = boss.GetComponent<SprayAttackModFSM>()->SprayModifier;
    EXPECT_LT(std::dynamic_pointer_cast<ToxicCharacterBuff>(poison)->damage, untuned->damage);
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

// The door of the frozen base opens only after the robot's death.
TEST_F(BossTest, ARobotBreaksHoweverManyBulletsHitItAtOnce) {
    for (const bool panics : {false, true}) {
        EnemyFSM& robot = AddEnemy("robot_green", {0, 0, 8}, 180);
        world.Tick(2);
        bool broken = false;
        robot.EventDeath().Add(&robot, [&](auto&&...) { broken = true; });
        if (panics) robot.GetComponent<WanderingModFSM>()->Panic({0, 0, 20});
        for (const float damage : {1, 1, 99}) Strike(robot, damage);
        Pass(4);
        EXPECT_TRUE(broken) << panics;
    }
}

TEST_F(BossTest, ARobotFallsWhereThereIsRoom) {
    for (const std::vector<float>& sides : {std::vector{1.0f}, {-1.0f}, {1.0f, -1.0f}}) {
        std::vector<SceneObject*> walls;
        for (const float side : sides) walls.push_back(&AddBox({0, 1, 8 + 1.3f * side}, {20, 2, 0.6f}));
        std::vector<EnemyFSM*> robots;
        for (int i = -2; i <= 2; ++i)
            robots.push_back(&AddEnemy("robot_green", {4 * static_cast<float>(i), 0, 8}, 180));
        world.Tick(2);
        for (EnemyFSM* robot : robots) Kill(*robot);
        Pass(4);
        for (const EnemyFSM* robot : robots) {
            const Vec3 head = robot->GetSkinHost()->Skeleton()[Bone::Head].Position();
            for (const float side : sides) EXPECT_LT((head.z - 8) * side, 1) << "his head is in the wall";
        }
        for (SceneObject* wall : walls) Destroy(*wall);
        for (EnemyFSM* robot : robots) Destroy(robot->Object());
        world.Tick();
    }
}

TEST_F(BossTest, ARobotDoesNotFallOnTheHero) {
    for (int i = 0; i < 6; ++i) {
        EnemyFSM& robot = AddEnemy("robot_green", hero.Position() + kForward, 180);
        world.Tick(2);
        Kill(robot);
        Pass(1);
        EXPECT_GT(robot.GetSkinHost()->Skeleton()[Bone::Head].Position().z, hero.Position().z + 1);
        Destroy(robot.Object());
        world.Tick();
    }
}

TEST_F(BossTest, TheMiniBossLeavesHisCaseOnAFreePlace) {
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

TEST_F(BossTest, TheMiniBossNeverThrowsHisCaseOverBoard) {
    EnemyFSM& boss = AddEnemy("boss_mini", {99, 0, 8}, 180);  // where the floor ends
    std::vector<Vec3> cases;
    MiniBossRewrard::EventCaseDropped.Add(&boss, [&](Vec3 place) { cases.push_back(place); });
    world.Tick(2);
    Strike(boss, 99);
    Pass(4);
    ASSERT_EQ(cases.size(), 1u);
    EXPECT_LT(cases[0].x, 100);
}

TEST_F(BossTest, TheMiniBossesCaseShovesNoCrateAsideInFlight) {
    EnemyFSM& boss = AddEnemy("boss_mini", {0, 0, 8}, 180);
    const Vec3 onItsWay{1.3f, 0.3f, 6.7f};
    SceneObject& crate = AddBox(onItsWay, Vec3(0.6f), layers::kDefault);
    crate.AddComponent<Rigidbody>();
    world.Tick(2);
    Strike(boss, 99);
    Pass(4);
    EXPECT_LT(glm::distance(crate.Position(), onItsWay), 0.05f);
}

TEST_F(BossTest, ABlowRightAfterAnotherDoesNotHurtTheMiniBoss) {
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

TEST_F(BossTest, ABlowDrivesAWalkingBossBackAndTheChainToo) {
    for (const auto& [weapon, type] :
         {std::pair("weapon_katana", HitType::Melee), std::pair("weapon_chain", HitType::Projectile)}) {
        HeldWeapon::id = weapon;
        HeldWeapon::hitType = type;
        for (const char* kind : {"boss_mini", "boss_tesla", "robot_red"}) {
            EnemyFSM& boss = AddEnemy(kind, {0, 0, 1.5f}, 180);
            world.Tick(2);
            Strike(boss);
            Pass(0.4f);
            EXPECT_GT(boss.Position().z, 1.55f) << weapon << " against " << kind;
            Destroy(boss.Object());
            world.Tick();
        }
    }
    HeldWeapon::id.clear();
}

// A boss who is struck from the side needs a moment to find the hero again.
TEST_F(BossTest, ABlowDoesNotMakeALargeConeBlink) {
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

TEST_F(BossTest, TheTeslaBossStandsUntouchedInHisSafePlace) {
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

TEST_F(BossTest, WhoKeepsHisDistanceAttacksAgainWhenTheHeroComesBack) {
    for (const char* kind : {"boss_tesla", "robot_blue"}) {
        SCOPED_TRACE(kind);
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
        Destroy(boss.Object());
        world.Tick();
    }
}

TEST_F(BossTest, WhoKeepsHisDistanceComesNearerRoundACorner) {
    AddCorner();
    for (const auto& [distance, x] : std::vector<std::pair<float, float>>{
             {3, -0.8f}, {3, -0.85f}, {3, -0.9f}, {4.5f, -0.72f}, {4.5f, -0.76f}, {4.5f, -0.8f}}) {
        PutHero({x, 0, 1.5f});
        EnemyFSM& boss = AddEnemy("boss_mini", {0.3f, 0, 1.5f + distance}, 180);
        EXPECT_TRUE(HitsWhoHides(boss)) << distance << " metres, " << x;
    }
}

TEST_F(BossTest, ARobotRoundACornerFindsAPlaceFromWhereItHits) {
    AddCorner();
    PutHero({-0.75f, 0, 1.5f});
    EXPECT_TRUE(HitsWhoHides(AddEnemy("robot_green", {0.94f, 0, 5.13f}, 200)));
}

TEST_F(BossTest, WhoKeepsHisDistanceKeepsItFromAHeroBesideAWall) {
    AddBox({0, 1.5f, -0.46f}, {10, 3, 0.3f});
    for (const char* kind : {"boss_mini", "boss_tesla", "robot_green"}) {
        EnemyFSM& boss = AddEnemy(kind, {0, 0, 5}, 180);
        Pass(6);
        EXPECT_GT(boss.Position().z, 4) << kind;
        Destroy(boss.Object());
        world.Tick();
    }
}

TEST_F(BossTest, WhoThrowsOverWallsStaysWhereHeIs) {
    AddCorner();
    PutHero({-0.75f, 0, 1.5f});
    const EnemyFSM& robot = AddEnemy("robot_red", {0.3f, 0, 6}, 180);
    Pass(3);
    EXPECT_NEAR(robot.Position().z, 6, 0.1f);
}

TEST_F(BossTest, ATurretNeedsPowerAndNoJammerToShoot) {
    TurrelFSM& turret = *Place(*FindEnemyKind("turret"), {0, 0, 4}, 180).GetComponent<TurrelFSM>();
    const auto shoots = [&] {
        hits_ = 0;
        Pass(2);
        return hits_ > 0;
    };
    EXPECT_TRUE(shoots());
    turret.JamOff();
    EXPECT_FALSE(shoots());
    turret.PowerOff();
    turret.JamOn();
    EXPECT_FALSE(shoots());
    turret.PowerOn();
    EXPECT_TRUE(shoots()) << "also when the hero never left";
    hero.GetComponent<Rigidbody>()->Teleport({0, 0, -30});
    EXPECT_FALSE(shoots());
    turret.DisableFlags(TurrelFSM::Powered);
    EXPECT_FALSE(turret.IsWorking());
    turret.EnableFlags(TurrelFSM::Powered);
    EXPECT_TRUE(turret.IsWorking());
}
