#include "game/level_content/devices/alert_camera.h"

#include "engine/render/effects/sprite_renderer.h"
#include "game/enemies/brain/alert_enabler.h"
#include "support/furnished_floor.h"
#include "templates/enemies/zombies/zombies.h"

// Whom a camera notices, and who comes then.
namespace game {
namespace {

class AlertCameraTest : public FurnishedFloor {
protected:
    static constexpr Vec3 kWatched{10, 0, 10};

    // The camera's circle lies still, and has a radius of 1.5 metres.
    AlertCamera& PutCamera() {
        return Put<AlertCamera>("camera", kWatched - kForward * 3.0f, R"({"swing": 0, "radius": 1.5})");
    }
};

TEST_F(AlertCameraTest, CallsTheAlarmWhenTheHeroStaysInItsCircle) {
    struct Situation {
        const char* what;
        float away, seconds;
        bool notices, callsAlarm;
        void (*before)(AlertCamera&) = [](AlertCamera&) {};
    };
    const Situation situations[] = {
        {.what = "he leaves soon", .away = 1.4f, .seconds = 0.7f, .notices = true},
        {.what = "he stays", .away = 1.4f, .seconds = 0.9f, .notices = true, .callsAlarm = true},
        {.what = "just outside", .away = 1.6f, .seconds = 2},
        {.what = "disguised",
         .seconds = 2,
         .before = [](AlertCamera&) { PlayerTargetUnit::instance->Disguised = true; }},
        {.what = "jammed", .seconds = 2, .before = [](AlertCamera& camera) { camera.JamOff(); }},
        {.what = "no longer jammed",
         .seconds = 2,
         .notices = true,
         .callsAlarm = true,
         .before =
             [](AlertCamera& camera) {
                 camera.JamOff();
                 camera.JamOn();
             }},
        {.what = "play stands still", .seconds = 2, .before = [](AlertCamera&) { Gameplay::going = false; }},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        PutHero(kAway);
        AlertCamera& camera = PutCamera();
        Pass(0.1f);
        situation.before(camera);
        PutHero(kWatched + kRight * situation.away);
        Pass(situation.seconds);
        EXPECT_EQ(camera.IsAggroed(), situation.notices);
        EXPECT_EQ(camera.visionCircle->Enabled(), camera.IsActive());
        EXPECT_EQ(AlertEnabler::IsEnabled(), situation.callsAlarm);

        AlertEnabler::instance->DisableAlert();
        PlayerTargetUnit::instance->Disguised = false;
        Gameplay::going = true;
    }
}

TEST_F(AlertCameraTest, RemembersForAMomentWhomItSaw) {
    for (const auto& [pause, isRemembered] : {std::pair(0.1f, true), {0.5f, false}}) {
        const TableRow row(isRemembered ? "he is back soon" : "he is back late");
        PutCamera();
        PutHero(kWatched);
        Pass(0.7f);
        PutHero(kAway);
        Pass(pause);
        PutHero(kWatched);
        Pass(0.4f);
        EXPECT_EQ(AlertEnabler::IsEnabled(), isRemembered);
        AlertEnabler::instance->DisableAlert();
    }
}

TEST_F(AlertCameraTest, SweepsThereAndBackOrRoundAndRound) {
    PutHero(kAway);
    const Vec3 way[] = {{8, 0, 8}, {10, 0, 8}, {10, 0, 10}};
    for (const auto& [cycled, order] : {std::pair("false", "0121012"), {"true", "0120120"}}) {
        const TableRow row(std::string("cycled: ") + cycled);
        const AlertCamera& camera = Put<AlertCamera>(
            "camera", kWatched,
            R"({"way": [[8, 8], [10, 8], [10, 10]], "speed": 4, "cycled": )" + std::string(cycled) + "}");
        std::string passed;
        PassUntil([&] {
            for (int point = 0; point < 3; ++point) {
                const char name = static_cast<char>('0' + point);
                if (camera.IsPointInsideVisionCircle(way[point], 0.1f - camera.R) && !passed.ends_with(name))
                    passed += name;
            }
            return passed.size() == 7;
        });
        EXPECT_EQ(passed, order);
    }
}

TEST_F(AlertCameraTest, SwingsFromSideToSide) {
    PutHero(kAway);
    const AlertCamera& camera = Put<AlertCamera>("camera", kZero, R"({"swing": 90})");
    std::string passed;
    PassUntil([&] {
        for (const auto& [name, angle] : {std::pair('l', -44.0f), {'m', 0.0f}, {'r', 44.0f}})
            if (camera.IsPointInsideVisionCircle(Yaw(angle) * kForward * 3.0f, 0.1f - camera.R) &&
                !passed.ends_with(name))
                passed += name;
        return passed.size() == 6;
    });
    EXPECT_TRUE(passed == "mlmrml" || passed == "mrmlmr") << passed;
}

TEST_F(AlertCameraTest, LetsTheHeroOutOfItsCircle) {
    const AlertCamera& camera = PutCamera();
    PutHero(kWatched);
    Pass(0.5f);
    for (float away = 0; away < 1.7f; away += 0.1f) {
        PutHero(kWatched + kRight * away);
        Pass(0.1f);
    }
    EXPECT_FALSE(camera.IsAggroed());
}

TEST_F(AlertCameraTest, GuardsComeToWhomItSawAndZombiesNearItDoNotCare) {
    PutHero(kAway);
    PutCamera();
    const EnemyFSM& near = AddGuard({4, 0, 6});
    const EnemyFSM& far = AddGuard({30, 0, 30});
    const EnemyFSM& zombie = *Place(kZombie, {16, 0, 6}, 180).GetComponent<EnemyFSM>();
    Pass(0.2f);
    PutHero(kWatched);
    ASSERT_TRUE(PassUntil([&] { return AlertEnabler::IsEnabled(); }, 2));
    PutHero(kAway);
    EXPECT_TRUE(Investigates(near));
    EXPECT_TRUE(Investigates(far));
    EXPECT_FALSE(Investigates(zombie));
    EXPECT_TRUE(PassUntil([&] { return glm::distance(near.Position(), kWatched) < 2; }, 10));
}

}  // namespace
}  // namespace game
