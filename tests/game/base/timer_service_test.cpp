#include "game/base/timer_service.h"

#include "support/world_test.h"

using namespace game;

namespace {
int freeCalls = 0;
void FreeFunction() { ++freeCalls; }

class Bomb : public Component {
public:
    int explosions = 0;
    void Explode() { ++explosions; }
};

class TimerServiceTest : public WorldTest {
protected:
    SingletonTimer& service = Create().AddComponent<SingletonTimer>();
    int calls = 0;
    SingletonTimer::Action Count() {
        return [this] { ++calls; };
    }
};
}  // namespace

TEST_F(TimerServiceTest, CallsOnceWhenMoreThanTheDelayHasPassed) {
    const TimerHandle timer = SingletonTimer::AddTimer(2 * Time::kTick, Count());
    world.Tick(2);
    EXPECT_EQ(calls, 0) << "exactly the delay is not more than it";
    EXPECT_EQ(timer->Progress(), 1);
    world.Tick();
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(timer->finished);
    EXPECT_EQ(timer->TimeLeft(), timer->time);
    Pass(1);
    EXPECT_EQ(calls, 1);
}

TEST_F(TimerServiceTest, LoopCallsOnceATickAtMost) {
    SingletonTimer::AddTimer(Time::kTick / 4, Count(), true);
    world.Tick(10);
    EXPECT_EQ(calls, 10);
}

TEST_F(TimerServiceTest, RunsFreeFunctionsAndEmptyCalls) {
    freeCalls = 0;
    SingletonTimer::AddTimer(0.1f, FreeFunction);
    const TimerHandle clock = SingletonTimer::AddTimer(0.1f, nullptr);
    Pass(0.2f);
    EXPECT_EQ(freeCalls, 1);
    EXPECT_TRUE(clock->finished);
}

TEST_F(TimerServiceTest, EndsSilentlyWithItsOwner) {
    SceneObject& object = Create();
    Bomb& bomb = object.AddComponent<Bomb>();
    SingletonTimer::AddTimer<&Bomb::Explode>(0.1f, &bomb);
    bomb.SetEnabled(false);  // a disabled owner is still called
    Pass(0.2f);
    EXPECT_EQ(bomb.explosions, 1);

    const TimerHandle timer = SingletonTimer::AddTimer(0.5f, &bomb, Count());
    Destroy(object);
    Pass(1);
    EXPECT_EQ(calls, 0);
    EXPECT_TRUE(timer->finished);
}

TEST_F(TimerServiceTest, ErrorEndsOneCallAndTheOthersGoOn) {
    ExpectErrors();
    SingletonTimer::AddTimer(0.1f, [] { throw Error("no"); }, true);
    SingletonTimer::AddTimer(0.3f, Count());
    Pass(0.5f);
    EXPECT_EQ(calls, 1);
    EXPECT_LE(Log::ErrorCount(), 5) << "the failing one waits for its delay again";
}

TEST_F(TimerServiceTest, CanBePausedStoppedAndReset) {
    const TimerHandle paused = SingletonTimer::AddTimer(0.5f, Count());
    const TimerHandle stopped = SingletonTimer::AddTimer(0.5f, Count());
    paused->enabled = false;
    stopped->Stop();
    Pass(1);
    EXPECT_EQ(calls, 0);
    paused->enabled = true;
    Pass(0.6f);
    EXPECT_EQ(calls, 1);
    paused->Reset();
    Pass(0.6f);
    EXPECT_EQ(calls, 2);
}

TEST_F(TimerServiceTest, FinishedPlaceIsTakenAndItsOldHandleIsHarmless) {
    const TimerHandle old = SingletonTimer::AddTimer(0.1f, Count());
    Pass(0.2f);
    EXPECT_TRUE(SingletonTimer::FindTimer(old));
    const TimerHandle next = SingletonTimer::AddTimer(0.1f, Count());
    EXPECT_FALSE(SingletonTimer::FindTimer(old));
    old->Stop();
    Pass(0.2f);
    EXPECT_EQ(calls, 2);
}

TEST_F(TimerServiceTest, CallAddedInACallMayComeInTheSameTick) {
    SingletonTimer::AddTimer(0.1f, Count(), true);  // stays in the first place of the list
    SingletonTimer::AddTimer(0, [&] {
        SingletonTimer::AddTimer(100, nullptr);  // takes the place of the timer that is just calling
        SingletonTimer::AddTimer(0, Count());
    });
    world.Tick();
    EXPECT_EQ(calls, 1);
}

TEST_F(TimerServiceTest, UnscaledServiceRunsWhileTheGameStands) {
    service.unscaled = true;
    SingletonTimer::AddTimer(0.5f, Count());
    Time::SetScale(0);
    Pass(0.6f);
    EXPECT_EQ(calls, 1);
}

TEST_F(TimerServiceTest, CooldownOpensWhenItsTimeHasPassed) {
    Bomb& bomb = Create().AddComponent<Bomb>();
    Cooldown cooldown(0.5f, &bomb);
    EXPECT_TRUE(cooldown.Ready());
    cooldown.Set();
    Pass(0.4f);
    EXPECT_FALSE(cooldown.Ready());
    EXPECT_NEAR(cooldown.GetReadiness(), 0.8f, 0.01f);
    cooldown.Set();  // it begins anew
    Pass(0.4f);
    EXPECT_FALSE(cooldown.Ready());
    cooldown.Stop();
    Pass(1);
    EXPECT_FALSE(cooldown.Ready());
    EXPECT_FALSE(cooldown.IsSet());
    cooldown.Unstop();
    Pass(0.2f);
    EXPECT_TRUE(cooldown.Ready());

    cooldown.Set();
    cooldown.Cancel();
    Pass(1);
    EXPECT_FALSE(cooldown.Ready()) << "a cancelled one stays closed";
    cooldown = Cooldown(0.1f, &bomb, false);
    Pass(0.2f);
    EXPECT_TRUE(cooldown.Ready());
}
