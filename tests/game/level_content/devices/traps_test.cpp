#include "engine/render/effects/particle_system.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/level_content/devices/electric_floor_trap.h"
#include "game/level_content/devices/fan_controller.h"
#include "game/level_content/devices/lasers_trap.h"
#include "game/level_content/devices/patrol_logic.h"
#include "game/level_content/hostages/hostage.h"
#include "support/furnished_floor.h"
#include "templates/level_content/hostages/hostages.h"

// Whom lasers, live floors and fans hurt or push, and when; and when blocks move.
namespace game {
namespace {

class TrapsTest : public FurnishedFloor {
protected:
    enum class Who { Hero, DisguisedHero, Guard, Hostage };
    static constexpr Vec3 kTrap{10, 0, 10};

    TrapsTest() {
        ProtectHero();
        AlertEnabler::EventAlertEnabled.Add(&hero, [this] { ++alarms; });
    }

    // Puts somebody there who survives every blow.
    void PutVictim(Who who, Vec3 place) {
        PlayerTargetUnit::instance->Disguised = who == Who::DisguisedHero;
        if (who == Who::Hero || who == Who::DisguisedHero) return PutHero(place);
        SceneObject* victim;
        if (who == Who::Hostage) {
            victim = &Instantiate(kHeldHostage, nullptr, {place});
            victim->GetComponent<HostageAI>()->SetTerrified();
        } else {
            victim = &AddGuard(place).Object();
        }
        UnitsManager::instance->AddUnit(*victim->GetComponent<ITarget>());
        victim->GetComponent<Damageable>()->SetHealth(1000);
        victim->GetComponent<Damageable>()->EventDamage.Add(
            victim, [this](Component*, IHittable*, float, Vec3) { ++hits_; });
    }
    void Begin() {
        PutHero(kAway);
        AlertEnabler::instance->DisableAlert();
        world.Tick();
        hits_ = alarms = 0;
    }

    int alarms = 0;
};

TEST_F(TrapsTest, ALaserHurtsTheHeroAgainAndAgainAndCallsTheAlarmOnce) {
    struct Situation {
        const char* what;
        Who who;
        float seconds;
        int blows = 0, alarms = 0;
        void (*before)(LasersTrap&) = [](LasersTrap&) {};
    };
    const Situation situations[] = {
        {.what = "the hero stays in it", .who = Who::Hero, .seconds = 1.3f, .blows = 3, .alarms = 1},
        {.what = "a disguised hero", .who = Who::DisguisedHero, .seconds = 0.1f, .blows = 1, .alarms = 1},
        {.what = "a guard", .who = Who::Guard, .seconds = 1},
        {.what = "it is jammed",
         .who = Who::Hero,
         .seconds = 1,
         .before = [](LasersTrap& laser) { laser.JamOff(); }},
        {.what = "it has no power, and is no longer jammed",
         .who = Who::Hero,
         .seconds = 1,
         .before =
             [](LasersTrap& laser) {
                 laser.PowerOff();
                 laser.JamOff();
                 laser.JamOn();
             }},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        Begin();
        LasersTrap& laser = Put<LasersTrap>("laser", kZero, R"({"way": [[8, 10], [12, 10]]})");
        laser.damagePeriod = 0.5f;
        situation.before(laser);
        Pass(0.3f);
        PutVictim(situation.who, kTrap);
        Pass(situation.seconds);
        EXPECT_EQ(hits_, situation.blows);
        EXPECT_EQ(alarms, situation.alarms);
    }
}

TEST_F(TrapsTest, ALiveFloorShocksWhoeverStandsOnItWhileItIsLive) {
    constexpr auto kNothing = [](ElectricFloorTrap&) {};
    // Seconds after which the floor is live, rests, and is live again.
    constexpr float kLive = ElectricFloorTrap::kChargeTime, kRests = kLive + 2, kAgain = kRests + 1 + kLive;
    struct Situation {
        const char* what;
        Who who = Who::Hero;
        float from = kLive + 0.1f, to = kLive + 1.2f;  // when he stands on it
        int blows;
        void (*before)(ElectricFloorTrap&) = kNothing;
    };
    const Situation situations[] = {
        {.what = "it charges", .from = 0, .to = kLive - 0.05f, .blows = 0},
        {.what = "it is live", .blows = 3},
        {.what = "it rests and charges", .from = kRests + 0.1f, .to = kAgain - 0.1f, .blows = 0},
        {.what = "it is live again", .from = kAgain + 0.1f, .to = kAgain + 0.2f, .blows = 1},
        {.what = "a guard", .who = Who::Guard, .blows = 3},
        {.what = "a hostage", .who = Who::Hostage, .blows = 3},
        {.what = "a disguised hero", .who = Who::DisguisedHero, .blows = 0},
        {.what = "it is jammed", .blows = 0, .before = [](ElectricFloorTrap& floor) { floor.JamOff(); }},
        {.what = "it has no power, and is no longer jammed",
         .blows = 0,
         .before =
             [](ElectricFloorTrap& floor) {
                 floor.PowerOff();
                 floor.JamOff();
                 floor.JamOn();
             }},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        Begin();
        ElectricFloorTrap& floor = Put<ElectricFloorTrap>("live_floor", kTrap, R"({"live": 2, "rest": 1})");
        floor.delayBetweenDamages = 0.5f;
        world.Tick();
        situation.before(floor);
        Pass(situation.from);
        PutVictim(situation.who, kTrap);
        Pass(situation.to - situation.from);
        EXPECT_EQ(hits_, situation.blows);
    }
}

TEST_F(TrapsTest, ALiveFloorIsHarmlessAsSoonAsItHasNoPower) {
    Begin();
    ElectricFloorTrap& floor = Put<ElectricFloorTrap>("live_floor", kTrap, R"({"live": 2})");
    ASSERT_TRUE(PassUntil([&] { return floor.IsLive(); }, 2));
    floor.PowerOff();
    PutVictim(Who::Hero, kTrap);
    Pass(0.5f);
    EXPECT_EQ(hits_, 0);
}

TEST_F(TrapsTest, ALiveFloorWarnsBeforeItShocksAndCallsTheAlarmWhereItShould) {
    for (const bool hasAlarm : {false, true}) {
        const TableRow row(hasAlarm ? "with an alarm" : "without one");
        Begin();
        PutVictim(Who::Hero, kTrap);
        const ElectricFloorTrap& floor =
            Put<ElectricFloorTrap>("live_floor", kTrap, hasAlarm ? R"({"live": 2, "alarm": true})" : "{}");
        Pass(0.1f);
        EXPECT_TRUE(floor.trapLoopParticles->IsPlaying());
        EXPECT_TRUE(PassUntil([&] { return hits_ > 1; }, 5));
        EXPECT_EQ(alarms, hasAlarm);
    }
}

TEST_F(TrapsTest, AFanBlowsTheHeroAwayWhileItRuns) {
    struct Situation {
        const char* what;
        float from, to;  // seconds since the fan began to work
        bool isBlownAway;
        bool levelIsOver = false;
    };
    const Situation situations[] = {
        {"it rests", 0.1f, 0.9f, false},
        {"it runs", 1.1f, 1.9f, true},
        {"it rests again", 2.1f, 2.9f, false},
        {"the level is over", 1.1f, 1.9f, false, true},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        Begin();
        FanController& fan = Put<FanController>("fan", kTrap, R"({"rest": 1, "blow": 1})");
        Gameplay::EventStarted();
        world.Tick();
        if (situation.levelIsOver) Gameplay::EventEnded();
        Pass(situation.from);
        const Vec3 place = kTrap + kForward * 2.0f;
        PutHero(place);
        Pass(situation.to - situation.from);
        EXPECT_EQ(glm::distance(hero.Position(), place) > 0.5f, situation.isBlownAway);
        if (situation.isBlownAway) EXPECT_TRUE(fan.particles->IsPlaying()) << "its wind doesn't show";
    }
}

TEST_F(TrapsTest, ASwingingBlockReachesBothEndsOfItsRail) {
    PutHero(kAway);
    const SceneObject& block =
        Put<PatrolLogic>("moving_block", kZero, R"({"way": [[8, 10], [12, 10]], "swing": true})").Object();
    for (const float end : {12.0f, 8.0f, 12.0f})
        EXPECT_TRUE(PassUntil([&] { return std::abs(block.Position().x - end) < 0.1f; }, 5)) << end;
}

TEST_F(TrapsTest, AMovingBlockGoesToAndFroUntilItsPowerIsCut) {
    PutHero(kAway);
    PatrolLogic& block =
        Put<PatrolLogic>("moving_block", kZero, R"({"way": [[8, 10], [12, 10]], "speed": 4, "pause": 0.5})");
    const auto isAt = [&](float x) { return std::abs(block.Object().Position().x - x) < 0.1f; };
    const auto moves = [&] {
        const Vec3 before = block.Object().Position();
        Pass(0.2f);
        return glm::distance(block.Object().Position(), before) > 0.1f;
    };
    for (const float end : {12.0f, 8.0f, 12.0f}) {
        ASSERT_TRUE(PassUntil([&] { return isAt(end); }, 2));
        Pass(0.1f);
        EXPECT_FALSE(moves()) << "it lets people pass";
    }
    Pass(0.6f);
    Gameplay::going = false;
    EXPECT_FALSE(moves()) << "play stands still";
    Gameplay::going = true;
    EXPECT_TRUE(moves());
    block.PowerOff();
    Pass(0.4f);
    EXPECT_FALSE(moves()) << "without power";
}

}  // namespace
}  // namespace game
