#include "game/base/routines.h"

#include "support/world_test.h"

using namespace game;

namespace {
class RoutinesTest : public WorldTest {
protected:
    CoroutineHost& host = Create().AddComponent<CoroutineHost>();
    int ticks = 0, seconds = 0, done = 0, failed = 0;

    static auto Count(int& counter) {
        return [&counter] { ++counter; };
    }
};
}  // namespace

TEST_F(RoutinesTest, ShortWaitsCallBackAtOnce) {
    host.StartRoutine(CommonCoroutines::WaitSecs(0.001f, Count(done)));
    host.StartRoutine(CommonCoroutines::WaitNFrames(0, Count(done)));
    EXPECT_EQ(done, 2);
    host.StartRoutine(CommonCoroutines::WaitSecs(0.0011f, Count(done)));
    host.StartRoutine(CommonCoroutines::WaitOneFrame(Count(done)));
    host.StartRoutine(CommonCoroutines::WaitNFrames(2, Count(done)));
    EXPECT_EQ(done, 2);
    world.Tick();
    EXPECT_EQ(done, 4);
    world.Tick();
    EXPECT_EQ(done, 5);
}

TEST_F(RoutinesTest, EverySecondIsTold) {
    host.StartRoutine(CommonCoroutines::WaitSecs(3, Count(seconds), Count(done)));
    Pass(2.5f);
    EXPECT_EQ(seconds, 2);
    Pass(0.6f);
    EXPECT_EQ(seconds, 3);
    EXPECT_EQ(done, 1);
}

TEST_F(RoutinesTest, ConditionIsTestedAtOnceAndUntilTheTimeIsOver) {
    bool ready = true;
    const auto isReady = [&] { return ready; };
    host.StartRoutine(CommonCoroutines::WaitUntil(isReady, Count(done), Count(failed), 0));
    EXPECT_EQ(done, 1);
    ready = false;
    host.StartRoutine(CommonCoroutines::WaitUntil(isReady, Count(done), Count(failed), 0));
    EXPECT_EQ(failed, 1);
    host.StartRoutine(CommonCoroutines::WaitUntil(isReady, Count(done), Count(failed), 1));
    Pass(0.5f);
    ready = true;
    world.Tick();
    EXPECT_EQ(done, 2);
    EXPECT_EQ(failed, 1);
}
