#include <functional>

#include "engine/render/effects/sprite_renderer.h"
#include "game/base/math_ext.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/enemy_mark.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "game/enemies/modules/wandering.h"
#include "support/guarded_floor.h"

// What draws a guard away from his post: where he looks, how long he searches, and which corpses he finds.
namespace game {
namespace {

class DrawnAwayTest : public GuardedFloor {
protected:
    static constexpr Vec3 kPost{10, 0, 10};
    static constexpr Vec3 kOutOfSight{-50, 0, -50};

    DrawnAwayTest() { PutHero(kOutOfSight); }

    static Vec3 Around(const EnemyFSM& guard, float angle, float distance) {
        return guard.Position() + Yaw(angle) * kForward * distance;
    }
    static void Noise(const EnemyFSM& guard, float angle) {
        NoiseTransmitter::RaiseNoise(Around(guard, angle, 1.8f));
    }
    static void Alarm(Vec3 place) { AlertEnabler::instance->Alert(place); }
    static const EnemyMark& MarkOf(const EnemyFSM& guard) { return *guard.GetComponent<EnemyMark>(); }
};

TEST_F(DrawnAwayTest, WhereHeLooks) {
    EnemyFSM* guard = nullptr;
    const auto strike = [&](float angle, Component* by) {
        PutHero(Around(*guard, angle, 9));
        guard->GetHit(HitType::Projectile, by, 0.1f, kZero);
    };
    struct Situation {
        const char* what;
        std::function<void()> happens;
        std::optional<float> looks;  // degrees; none: the guard goes on as before
    };
    const Situation situations[] = {
        {"a second noise, while he turns to the first",
         [&] {
             Noise(*guard, 90);
             Pass(0.1f);
             Noise(*guard, -90);
         },
         90},
        {"a second noise, when he has set off",
         [&] {
             Noise(*guard, 90);
             Pass(1.2f);
             Noise(*guard, -90);
         },
         -90},
        {"the alarm, while he looks into a noise",
         [&] {
             Noise(*guard, 90);
             Pass(0.5f);
             Alarm(Around(*guard, -90, 9));
         },
         90},
        {"a noise, while he turns after an alarm",
         [&] {
             Alarm(kZero);
             Noise(*guard, -90);
         },
         -90},
        {"a noise, while he searches after an alarm",
         [&] {
             Alarm(kZero);
             Pass(1.5f);
             Noise(*guard, -90);
         },
         -90},
        {"a shot from behind", [&] { strike(180, PlayerTargetUnit::instance.Get()); }, 180},
        {"a burn that nobody deals him", [&] { strike(180, nullptr); }, std::nullopt},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        guard = &AddGuard(kPost);
        Pass(0.1f);
        situation.happens();
        Pass(0.4f);
        EXPECT_EQ(Investigates(*guard), situation.looks.has_value());
        EXPECT_LT(std::abs(DeltaAngle(ToEuler(guard->Object().Rotation()).y, situation.looks.value_or(0))),
                  10);
        Destroy(guard->Object());
        PutHero(kOutOfSight);
        AlertEnabler::instance->DisableAlert();
    }
}

TEST_F(DrawnAwayTest, NothingDrawsHimFromTheHero) {
    for (const bool alarm : {false, true}) {
        SCOPED_TRACE(alarm ? "the alarm" : "noises");
        PutHero(kPost + kForward * 4.0f);
        EnemyFSM& guard = AddGuard(kPost);
        ASSERT_TRUE(PassUntil([&] { return Attacks(guard); }, 1));
        const float healthy = Stats().Health();
        for (int i = 0; i < 4; ++i, Pass(0.4f)) alarm ? Alarm(kZero) : Noise(guard, 90);
        EXPECT_LT(Stats().Health(), healthy);
        Destroy(guard.Object());
        Stats().AddHealthArmor(10, 0);
        Pass(1);
    }
}

TEST_F(DrawnAwayTest, HowLongHeSearches) {
    constexpr float kNoise = 6, kAlarm = 12;  // seconds
    constexpr float kFaces = 70;
    AlertEnabler::instance->alertTime = kAlarm;
    EnemyFSM* guard = nullptr;
    struct Situation {
        const char* what;
        std::function<void()> happens;
        bool alarmed;
        float seconds;  // for which the guard searches after the last noise or alarm
    };
    const Situation situations[] = {
        {"a noise", [&] { Noise(*guard, 90); }, false, kNoise},
        {"two noises",
         [&] {
             Noise(*guard, 90);
             Pass(4);
             Noise(*guard, 90);
         },
         false, kNoise},
        {"an alarm", [&] { Alarm(kZero); }, true, kAlarm},
        {"an alarm after a noise",
         [&] {
             Noise(*guard, 90);
             Pass(0.5f);
             Alarm(kZero);
         },
         true, kAlarm},
        {"an alarm on his way back from a noise",
         [&] {
             Noise(*guard, 90);
             PassUntil([&] { return !MarkOf(*guard).Shown(); });
             Alarm(kZero);
         },
         true, kAlarm},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        guard = &AddGuard(kPost, kFaces);
        Pass(0.1f);
        situation.happens();
        const EnemyMark& mark = MarkOf(*guard);
        ASSERT_TRUE(mark.Shown());
        EXPECT_EQ(mark.alertRenderer->sprite,
                  situation.alarmed ? mark.exclamationSprite : mark.questionSprite);
        Pass(situation.seconds - 0.2f);
        EXPECT_TRUE(mark.Shown());
        EXPECT_TRUE(PassUntil([&] { return !mark.Shown(); }, 3)) << "he looks round once more at most";
        ASSERT_TRUE(PassUntil([&] { return OnHisRound(*guard); }));
        EXPECT_NEAR(ToEuler(guard->Object().Rotation()).y, kFaces, 1) << "he stands as before";
    }
}

TEST_F(DrawnAwayTest, WhichCorpsesHeFinds) {
    struct Situation {
        const char* what;
        float distance, angle;
        bool walled, known;
        bool found;
    };
    const Situation situations[] = {
        {.what = "before him", .distance = 4, .found = true},
        {.what = "behind him", .distance = 4, .angle = 180},
        {.what = "farther than he sees", .distance = 9},
        {.what = "behind a wall", .distance = 4, .walled = true},
        {.what = "one that another has reported", .distance = 4, .known = true},
    };
    AlertEnabler::instance->hasAlert = false;
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        const Vec3 place = kPost + Yaw(situation.angle) * kForward * situation.distance;
        EnemyFSM& victim = AddGuard(place, 180);
        if (situation.known) {
            EnemyFSM& reporter = AddGuard(place + kForward * 3.0f, 180);
            Pass(0.1f);
            Kill(victim);
            ASSERT_TRUE(PassUntil([&] { return Investigates(reporter); }, 2));
            Pass(3);
            Destroy(reporter.Object());
        }
        if (situation.walled) AddBox(kPost + kForward * 2.0f, {4, 3, 0.2f});
        EnemyFSM& guard = AddGuard(kPost);
        Pass(0.1f);
        if (!situation.known) Kill(victim);
        Pass(1);
        EXPECT_EQ(Investigates(guard), situation.found);
        EXPECT_EQ(MarkOf(guard).Shown(), situation.found);
    }
}

TEST_F(DrawnAwayTest, HeFindsACorpseAgainThatHeWasKeptFromReporting) {
    EnemyFSM& guard = AddGuard(kPost);
    Kill(AddGuard(kPost + kForward * 4.0f, 180));
    ASSERT_TRUE(PassUntil([&] { return Investigates(guard); }, 2));
    guard.Stun(HitType::Indirect, kZero);
    guard.Unstun();
    Alarm(kZero);  // somebody else raises the alarm
    ASSERT_TRUE(PassUntil([] { return !AlertEnabler::IsEnabled(); }));
    EXPECT_TRUE(PassUntil([] { return AlertEnabler::IsEnabled(); }));
}

TEST_F(DrawnAwayTest, SmokeHidesTheSignOverHim) {
    EnemyFSM& guard = AddGuard(kPost);
    Pass(0.1f);
    Noise(guard, 90);
    ASSERT_TRUE(MarkOf(guard).Shown());
    guard.SetInSmoke(true);
    Pass(0.5f);
    EXPECT_FALSE(MarkOf(guard).Shown());
}

TEST_F(DrawnAwayTest, WhoeverIsSetOnTheHeroFindsHimWhereverHeGoes) {
    EnemyFSM& guard = AddGuard(kPost);
    Pass(0.1f);
    dynamic_cast<HearingEnemyFSM&>(guard).SetChasingTargets();
    guard.Alert(kPost);
    for (const Vec3 place : {Vec3(50, 0, 10), {50, 0, 50}}) {
        PutHero(place);
        EXPECT_TRUE(PassUntil([&] { return Attacks(guard); }, 60));
    }
}

TEST_F(DrawnAwayTest, WhereHeRunsInPanic) {
    for (const bool toOthers : {true, false}) {
        const TableRow row(toOthers ? "to the nearest other" : "away");
        EnemyFSM& guard = AddGuard(kPost);
        AddGuard(kPost + kForward * 8.0f);
        AddGuard(kPost - kForward * 10.0f, 180);
        Pass(0.1f);
        guard.Stun(HitType::Projectile, kUp);  // only a stunned enemy panics, until the stun ends
        // So far that the guard can't choose the place where he stands.
        guard.GetComponent<WanderingModFSM>()->PanicIfPossible(30, toOthers);
        Pass(1);
        EXPECT_GT(glm::distance(guard.Position(), kPost), 1.5f);
        EXPECT_TRUE(MarkOf(guard).Shown());
        EXPECT_EQ(guard.Position().z > kPost.z + 1.5f, toOthers);
        guard.Unstun();
        const Vec3 calm = guard.Position();
        Pass(1);
        EXPECT_LT(glm::distance(guard.Position(), calm), 0.5f) << "it ends with the stun";
    }
}

}  // namespace
}  // namespace game
