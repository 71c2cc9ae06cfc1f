#include "engine/routines/routine.h"

#include "support/world_test.h"

using namespace engine;

namespace {
class Actor : public Component {
public:
    std::vector<std::string> lines;
    RoutineHandle own;
    bool ready = false;

    Routine Inner() {
        lines.push_back("inner");
        co_return;
    }
    Routine Play() {
        lines.push_back("first");
        co_await Inner();
        co_await Until([] { return true; });
        lines.push_back("same step");
        co_await NextTick();
        lines.push_back("next tick");
        co_await Seconds(0.5f);
        lines.push_back("later");
    }
    Routine WaitInPause() {
        co_await RealSeconds(0.5f);
        lines.push_back("real time");
    }
    Routine WaitLong() {
        co_await Seconds(100);
        lines.push_back("never");
    }
    Routine Outer() {
        co_await WaitLong();
        lines.push_back("after");
    }
    Routine Fails() {
        co_await NextTick();
        throw Error("forgot the text");
    }
    Routine Survives() {
        co_await Fails();
        lines.push_back("released");
    }
    Routine StopsItself() {
        co_await NextTick();
        own.Stop();
        lines.push_back("still this step");
        co_await NextTick();
        lines.push_back("never");
    }
    Routine WaitsFor(RoutineHandle other) {
        co_await other;
        lines.push_back("ended");
    }
    Routine OutlivesItself(std::string* result) {
        co_await Seconds(0.1f);
        *result = lines.front();  // a plain field stays readable
        Object();                 // but the object is gone, which ends the routine
        *result = "never";
    }
};

class RoutineTest : public WorldTest {
protected:
    Actor& actor = Create().AddComponent<Actor>();
    using Lines = std::vector<std::string>;
};
}  // namespace

TEST_F(RoutineTest, FirstStepRunsAtOnceAndWaitsTakeTheirTime) {
    const RoutineHandle play = actor.StartRoutine(actor.Play());
    EXPECT_EQ(actor.lines, (Lines{"first", "inner", "same step"}));
    world.Tick();
    EXPECT_EQ(actor.lines.back(), "next tick");
    Time::SetScale(0.5f);
    Pass(0.9f);
    EXPECT_EQ(actor.lines.back(), "next tick");
    Pass(0.2f);
    EXPECT_EQ(actor.lines.back(), "later");
    EXPECT_FALSE(play.Running());

    Time::SetScale(0);
    actor.StartRoutine(actor.WaitInPause());
    Pass(0.4f);
    EXPECT_EQ(actor.lines.back(), "later");
    Pass(0.2f);
    EXPECT_EQ(actor.lines.back(), "real time");
}

TEST_F(RoutineTest, StopsWithTheObjectNotWithTheComponent) {
    const RoutineHandle routine = actor.StartRoutine(actor.Outer());
    actor.SetEnabled(false);
    world.Tick();
    EXPECT_TRUE(routine.Running());
    actor.Object().SetActive(false);
    EXPECT_FALSE(routine.Running());
}

TEST_F(RoutineTest, StoppingOneStopsWhatItWaitsForAndOneThatStopsItselfEndsAtItsNextWait) {
    const RoutineHandle inner = actor.StartRoutine(actor.WaitLong());
    RoutineHandle outer = actor.StartRoutine(actor.WaitsFor(inner));
    outer.Stop();
    EXPECT_FALSE(inner.Running());

    actor.own = actor.StartRoutine(actor.StopsItself());
    world.Tick(3);
    EXPECT_EQ(actor.lines, (Lines{"still this step"}));
}

TEST_F(RoutineTest, StoppedRoutineReleasesAllWhoWaitForIt) {
    RoutineHandle inner = actor.StartRoutine(actor.WaitLong());
    actor.StartRoutine(actor.WaitsFor(inner));
    RoutineHandle second = actor.StartRoutine(actor.WaitsFor(inner));
    second.Stop();
    EXPECT_TRUE(inner.Running()) << "somebody else waits for it too";
    inner.Stop();
    world.Tick();
    EXPECT_EQ(actor.lines, (Lines{"ended"}));
}

TEST_F(RoutineTest, ErrorEndsTheStepAndReleasesTheCaller) {
    ExpectErrors();
    actor.StartRoutine(actor.Survives());
    world.Tick();
    EXPECT_EQ(actor.lines, (Lines{"released"}));
}

TEST_F(RoutineTest, DestroyedComponentStaysReadableForItsRoutineOnAnotherHost) {
    ExpectErrors();
    Actor& host = Create().AddComponent<Actor>();
    std::string result;
    actor.lines.push_back("note");
    host.StartRoutine(actor.OutlivesItself(&result));
    Destroy(actor.Object());
    Pass(0.2f);
    EXPECT_EQ(result, "note");
}

TEST_F(RoutineTest, LambdaIsKeptWhileItRuns) {
    int steps = 0;
    actor.StartRoutine([text = std::string("a text too long for the small buffer"), &steps]() -> Routine {
        co_await NextTick();
        steps = static_cast<int>(text.size());
    });
    world.Tick();
    EXPECT_EQ(steps, 36);
}
