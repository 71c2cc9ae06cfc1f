#include "game/core/time/local_timer.h"

#include <gtest/gtest.h>

#include "game/base/routines.h"
#include "support/world_test.h"

using namespace game;
using namespace std::chrono_literals;

namespace {
const Moment kNow = std::chrono::sys_days(std::chrono::year(2024) / 3 / 15) + 15h + 5min + 9s;

class LocalTimerTest : public WorldTest {
protected:
    LocalTimerTest() {
        TrustedClock::FollowTicks(kNow);
        Create().AddComponent<CoroutineHost>();
    }
    ~LocalTimerTest() override { TrustedClock::FollowRealTime(); }

    void Count(LocalTimer& timer) {
        timer.Ticked.Add(nullptr, [this] { ++ticks; });
        timer.Completed.Add(nullptr, [this] { ++completions; });
    }
    int ticks = 0, completions = 0;
};
}  // namespace

TEST_F(LocalTimerTest, CountsDownOnceToItsEnd) {
    LocalTimer timer(LocalTimer::GetNowDateString(-0.5), 1);
    Count(timer);
    timer.Start();
    EXPECT_EQ(timer.SecondsRemains(), 30);
    EXPECT_EQ(timer.Day(), 1);
    Pass(29.5f);
    EXPECT_EQ(completions, 0);
    Pass(20);
    EXPECT_EQ(ticks, 30);
    EXPECT_EQ(completions, 1);
}

TEST_F(LocalTimerTest, WhatWasOverBeforeCompletesInsideStart) {
    LocalTimer timer(kNow - 2h, 60);
    Count(timer);
    timer.Start();
    EXPECT_EQ(completions, 1);
    Pass(3);
    EXPECT_EQ(ticks, 0);
    EXPECT_EQ(completions, 1);
}

TEST_F(LocalTimerTest, StartedTwiceItStillRunsOnceAndStops) {
    LocalTimer timer(kNow, 1);
    Count(timer);
    timer.Start();
    Pass(0.5f);
    timer.Start();
    Pass(5);
    EXPECT_EQ(ticks, 5);
    timer.Stop();
    Pass(100);
    EXPECT_EQ(ticks, 5);
    EXPECT_EQ(completions, 0);
}

// Those who listen for the end usually destroy the timer.
TEST_F(LocalTimerTest, MayBeDestroyedOrRestartedByItsOwnEvents) {
    auto timer = std::make_unique<LocalTimer>(kNow, 3 / 60.0);
    timer->Completed.Add(nullptr, [&] {
        timer = std::make_unique<LocalTimer>(TrustedClock::Now(), 2 / 60.0);
        Count(*timer);
        timer->Start();
    });
    timer->Start();
    Pass(10);
    EXPECT_EQ(completions, 1);
    timer = std::make_unique<LocalTimer>(kNow - 1h, 1);
    timer->Completed.Add(nullptr, [&] { timer.reset(); });
    timer->Start();
    EXPECT_FALSE(timer);
}

TEST_F(LocalTimerTest, DatesAreWrittenInUtcAndReadFromAnyZone) {
    EXPECT_EQ(LocalTimer::GetNowDateString(), "03/15/2024 15:05:09 PM +00");
    EXPECT_EQ(LocalTimer::GetNowDateString(-15 * 60 - 6), "03/14/2024 23:59:09 PM +00");
    Moment moment;
    for (const char* text :
         {"03/15/2024 15:05:09 PM +00", "03/15/2024 17:05:09 PM +02", "03/15/2024 05:05:09 AM -10"}) {
        ASSERT_TRUE(LocalTimer::TryParseDateTimeString(text, moment)) << text;
        EXPECT_EQ(moment, kNow) << text;
    }
    for (const char* text :
         {"", "soon", "3/15/2024 15:05:09 PM +00", "03/15/2024 15:05:09 AM +00", "02/30/2024 15:05:09 PM +00",
          "03/15/2024 24:05:09 PM +00", "03/15/2024 15:05:09 PM", "03/15/2024 15:05:09 PM +00 "})
        EXPECT_FALSE(LocalTimer::TryParseDateTimeString(text, moment)) << text;
    EXPECT_THROW(LocalTimer("soon", 1), Error);
}

// A player in India or Newfoundland is half an hour off every whole zone.
TEST_F(LocalTimerTest, TheZoneOfTheDeviceChangesNothing) {
    const std::string before = getenv("TZ") ? getenv("TZ") : "";
    setenv("TZ", "IST-5:30", 1);
    tzset();
    EXPECT_EQ(LocalTimer(LocalTimer::GetNowDateString(), 1).StartTime(), kNow);
    setenv("TZ", before.c_str(), 1);
    tzset();
}

TEST_F(LocalTimerTest, APeriodRunsUpToItsLastMoment) {
    const std::string fiveMinutesAgo = LocalTimer::GetNowDateString(-5);
    EXPECT_TRUE(LocalTimer::IsRunning(fiveMinutesAgo, 10));
    EXPECT_TRUE(LocalTimer::IsRunning(fiveMinutesAgo, 5));
    EXPECT_FALSE(LocalTimer::IsRunning(fiveMinutesAgo, 4.99));
    EXPECT_FALSE(LocalTimer::IsRunning("", 60));
}
