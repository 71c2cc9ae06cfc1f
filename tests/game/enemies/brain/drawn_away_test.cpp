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
    const auto fight = [&] {
        PutHero(Around(*guard, 0, 4));
        ASSERT_TRUE(PassUntil([&] { return Attacks(*guard); }, 1));
    };
    struct Situation {
        const char* what;
        std::function<void()> happens;
        std::optional<float> looks;  // none: he goes on as before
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
        {"a shot from behind", [&] { strike(180, PlayerTargetUnit::instance.Get()); }, 180},
        {"a burn that nobody deals him", [&] { strike(180, nullptr); }, std::nullopt},
        {"a noise, while he attacks",
         [&] {
             fight();
             Noise(*guard, 90);
         },
         std::nullopt},
        {"the alarm, while he attacks",
         [&] {
             fight();
             Alarm(kZero);
         },
         std::nullopt},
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

TEST_F(DrawnAwayTest, HowLongHeSearches) {
    constexpr float kNoise = 6, kAlarm = 12;  // seconds
    AlertEnabler::instance->alertTime = kAlarm;
    EnemyFSM* guard = nullptr;
    struct Situation {
        const char* what;
        std::function<void()> happens;
        bool alarmed;
        float seconds;  // after the last that happened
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
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        guard = &AddGuard(kPost);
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
        Destroy(guard->Object());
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
        {"before him", 4, 0, false, false, true},
        {"behind him", 4, 180, false, false, false},
        {"farther than he sees", 9, 0, false, false, false},
        {"behind a wall", 4, 0, true, false, false},
        {"one that another has reported", 4, 0, false, true, false},
    };
    AlertEnabler::instance->hasAlert = false;
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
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
        SceneObject* wall = situation.walled ? &AddBox(kPost + kForward * 2.0f, {4, 3, 0.2f}) : nullptr;
        EnemyFSM& guard = AddGuard(kPost);
        Pass(0.1f);
        if (!situation.known) Kill(victim);
        Pass(1);
        EXPECT_EQ(Investigates(guard), situation.found);
        Destroy(guard.Object());
        Destroy(victim.Object());
        if (wall) Destroy(*wall);
        Pass(0.1f);
    }
}

TEST_F(DrawnAwayTest, WhereHeRunsInPanic) {
    for (const bool toOthers : {true, false}) {
        SCOPED_TRACE(toOthers ? "to others" : "away");
        EnemyFSM& guard = AddGuard(kPost);
        EnemyFSM& other = AddGuard(kPost + kRight * 8.0f, 90);
        EnemyFSM& farther = AddGuard(kPost - kRight * 10.0f, -90);
        Pass(0.1f);
        guard.Stun(HitType::Projectile, kUp);  // such a blow robs him of his senses
        guard.GetComponent<WanderingModFSM>()->PanicIfPossible(12, toOthers);
        Pass(4);
        EXPECT_GT(glm::distance(guard.Position(), kPost), 3);
        EXPECT_EQ(glm::distance(guard.Position(), other.Position()) < 2.5f, toOthers);
        guard.Unstun();
        const Vec3 calm = guard.Position();
        Pass(1);
        EXPECT_LT(glm::distance(guard.Position(), calm), 2) << "it ends with the stun";
        for (EnemyFSM* enemy : {&guard, &other, &farther}) Destroy(enemy->Object());
        Pass(0.1f);
    }
}

}  // namespace
}  // namespace game
