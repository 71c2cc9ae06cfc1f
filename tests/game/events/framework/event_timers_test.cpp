#include "game/events/framework/event_timers.h"

#include "game/base/routines.h"
#include "support/saved_game.h"

using namespace game;
using namespace std::chrono_literals;

namespace {

// An event that runs for three days and rests for one. The test moves the clock.
class EventTimersTest : public SavedGameTest {
protected:
    static constexpr float kRun = 3, kRest = 1;

    EventTimersTest() {
        world.Persistent().Create("host").AddComponent<CoroutineHost>();
        world.Tick();
        SetClock(start_);
    }
    ~EventTimersTest() override { TrustedClock::FollowRealTime(); }

    void SetClock(Moment moment) { TrustedClock::FollowTicks(moment); }
    void GoOn(std::chrono::minutes span) { SetClock(TrustedClock::Now() + span); }
    IEventState& Event() { return *IceBaseEventState::instance; }
    static int MinutesLeft(const LocalTimer* timer) {
        return timer ? static_cast<int>(std::round(timer->RemainsTime() / 60.0s)) : -1;
    }

    const Moment start_ = std::chrono::sys_days(std::chrono::year(2030) / 3 / 14) + 12h;
};

TEST_F(EventTimersTest, CyclesFollowEachOtherHoweverLongThePlayerWasAway) {
    EventTimers timers(kRun, kRest, Event());
    struct Look {
        std::chrono::hours later;
        bool running, isNew, stopped;
        int cycles, minutesLeft;
    };
    constexpr int kHour = 60, kDay = 24 * kHour;
    const Look looks[]{
        {0h, true, true, false, 1, 3 * kDay},    {36h, true, false, false, 1, 36 * kHour},
        {36h, true, false, false, 1, 0},  // the last moment still belongs to the event
        {1h, false, false, true, 1, 23 * kHour}, {1h, false, false, false, 1, 22 * kHour},
        {23h, true, true, false, 2, 3 * kDay},   {24h * 30, true, true, false, 3, 3 * kDay},
    };
    for (const Look& look : looks) {
        GoOn(look.later);
        const EventTimersRefreshResult result = timers.Refresh();
        SCOPED_TRACE("cycle " + std::to_string(look.cycles) + ", minutes " +
                     std::to_string(look.minutesLeft));
        EXPECT_EQ(result.IsEventRunning, look.running);
        EXPECT_EQ(result.IsEventIndexChanged, look.isNew);
        EXPECT_EQ(result.IsRefreshStoppedEvent, look.stopped);
        EXPECT_EQ(Event().StartedEventCount(), look.cycles);
        EXPECT_EQ(Event().IsEventRunning(), look.running);
        EXPECT_EQ(Event().ShouldShowFinishOnboarding(), !look.running);
        EXPECT_EQ(MinutesLeft(timers.TryGetAnyRunningTimer()), look.minutesLeft);
        EXPECT_EQ(timers.TryGetEventTimer() != nullptr, look.running);
    }
}

TEST_F(EventTimersTest, TheCountdownsSayWhenAPhaseIsOver) {
    EventTimers timers(kRun, kRest, Event());
    int finished = 0, rested = 0;
    timers.EventFinished.Add(nullptr, [&] { ++finished; });
    timers.CooldownFinished.Add(nullptr, [&] { ++rested; });
    timers.Refresh();
    timers.SetTimersRemaining(2s);
    timers.Refresh();
    Pass(5);
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(timers.Refresh().IsEventRunning);
    timers.SetTimersRemaining(2s);
    timers.Refresh();
    Pass(5);
    EXPECT_EQ(rested, 1);
    EXPECT_TRUE(timers.Refresh().IsEventIndexChanged);
    EXPECT_EQ(finished, 1);

    timers.SetCooldown();
    GoOn(1min);
    EXPECT_TRUE(timers.Refresh().IsRefreshStoppedEvent);
    EXPECT_EQ(MinutesLeft(timers.TryGetCooldownTimer()), 24 * 60 - 1);
}

TEST_F(EventTimersTest, WithoutADurationThereIsNoEvent) {
    for (const auto& [run, rest] : {std::pair{0.0f, 0.0f}, {0.0f, 1.0f}, {3.0f, 0.0f}, {-1.0f, 2.0f}}) {
        Event().SetIsEventRunning(true);
        EventTimers timers(run, rest, Event());
        const EventTimersRefreshResult result = timers.Refresh();
        EXPECT_FALSE(result.IsEventRunning);
        EXPECT_FALSE(result.IsEventIndexChanged);
        EXPECT_TRUE(result.IsRefreshStoppedEvent);  // switched off by the remote configuration
        EXPECT_EQ(timers.TryGetAnyRunningTimer(), nullptr);
        EXPECT_EQ(Event().StartedEventCount(), 0);
        EXPECT_THROW(timers.GetAnyRunningTimer(), Error);
    }
}

}  // namespace
