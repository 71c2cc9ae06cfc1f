#include "engine/tweens/object_tweens.h"
#include "support/allocation_counter.h"
#include "support/world_test.h"

using namespace engine;

namespace {
class Busy : public Component {
public:
    Event<int> moved;
    int seen = 0;
    void OnEnabled() override { moved.AddOnce<&Busy::OnMoved>(this); }
    void OnMoved(int by) { seen += by; }
    void OnFrame() override {
        Object().SetPosition(Object().Position() + kUp);
        moved(1);
    }
    void OnLateFrame() override { Object().LookAt(kZero); }
    void OnPhysicsStep() override { ++seen; }

    Routine Live() {
        for (;;) {
            co_await NextTick();
            co_await Seconds(0.1f);
            co_await Until([this] { return seen % 2 == 0; });
        }
    }
};

class SteadyTickTest : public WorldTest {};
}  // namespace

TEST_F(SteadyTickTest, TakesNothingFromTheHeap) {
    for (int i = 0; i < 100; ++i) {
        SceneObject& object = Create().AddChild("busy");
        Busy& busy = object.AddComponent<Busy>();
        busy.StartRoutine(busy.Live());
        tween::Scale(object, 2, 0.5f).SetLoops(kEndless, Loop::BackAndForth).SetEase(Ease::OutElastic);
        Sequence pulse(&busy);
        pulse.Append(tween::PunchPosition(object, {0, 30, 0}, 0.3f)).AppendInterval(0.2f);
        pulse.AppendCallback([&busy] { ++busy.seen; });
        pulse.SetLoops(kEndless);
    }
    world.Tick(10);
    const AllocationCounter allocations;
    world.Tick(500);
    EXPECT_EQ(allocations.Count(), 0);
}
