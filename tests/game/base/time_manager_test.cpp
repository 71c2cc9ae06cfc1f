#include "game/base/time_manager.h"

#include "support/world_test.h"

using namespace game;

namespace {
struct Aimer : Tracked, ILateUpdateListener {
    int calls = 0;
    std::function<void()> whenCalled;
    void OnLateUpdate(float delta) override {
        EXPECT_EQ(delta, Time::Delta());
        ++calls;
        if (whenCalled) whenCalled();
    }
};

class TimeManagerTest : public WorldTest {
protected:
    TimeManager& manager = Create().AddComponent<TimeManager>();
};
}  // namespace

TEST_F(TimeManagerTest, CallsPlainObjectsAsOftenAsTheyAreAdded) {
    Aimer aimer;
    TimeManager::AddLateUpdateListener(&aimer);
    TimeManager::AddLateUpdateListener(&aimer);
    world.Tick();
    EXPECT_EQ(aimer.calls, 2);
    TimeManager::RemoveLateUpdateListener(&aimer);
    world.Tick();
    EXPECT_EQ(aimer.calls, 3);
}

TEST_F(TimeManagerTest, ForgetsTheDestroyedAndSurvivesErrors) {
    ExpectErrors();
    Aimer failing, last;
    auto gone = std::make_unique<Aimer>();
    failing.whenCalled = [] { throw Error("no"); };
    TimeManager::AddLateUpdateListener(gone.get());
    TimeManager::AddLateUpdateListener(&failing);
    TimeManager::AddLateUpdateListener(&last);
    gone.reset();
    world.Tick(2);
    EXPECT_EQ(last.calls, 2);
}

TEST_F(TimeManagerTest, ListChangesWhileItIsCalled) {
    Aimer leaving, next, added;
    leaving.whenCalled = [&] {
        TimeManager::RemoveLateUpdateListener(&leaving);
        TimeManager::AddLateUpdateListener(&added);
    };
    TimeManager::AddLateUpdateListener(&leaving);
    TimeManager::AddLateUpdateListener(&next);
    world.Tick();
    EXPECT_EQ(added.calls, 1);
    world.Tick();
    EXPECT_EQ(leaving.calls, 1);
    EXPECT_EQ(next.calls, 1);
    EXPECT_EQ(added.calls, 2);
}
