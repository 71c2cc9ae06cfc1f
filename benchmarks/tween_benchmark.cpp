#include <benchmark/benchmark.h>

#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"

using namespace engine;

static void ThousandRunningTweens(benchmark::State& state) {
    World world;
    for (int i = 0; i < 1000; ++i) {
        SceneObject& object = world.ActiveScene().Create("moved");
        tween::MoveLocal(object, {1, 2, 3}, 0.5f).SetLoops(kEndless, Loop::BackAndForth);
    }
    for (auto _ : state) world.Tick();
}
BENCHMARK(ThousandRunningTweens)->Unit(benchmark::kMicrosecond);

// What a busy screen does: everything that moves is stopped and sent somewhere else.
static void KillAndStartAmongThousand(benchmark::State& state) {
    World world;
    std::vector<SceneObject*> objects;
    for (int i = 0; i < 1000; ++i) {
        objects.push_back(&world.ActiveScene().Create("moved"));
        tween::Scale(*objects.back(), 2, 1e6f);
    }
    size_t next = 0;
    for (auto _ : state) {
        SceneObject& object = *objects[next++ % objects.size()];
        tween::Kill(&object);
        tween::Scale(object, 2, 1e6f);
        if (next % 100 == 0) world.Tick();
    }
}
BENCHMARK(KillAndStartAmongThousand)->Unit(benchmark::kMicrosecond);
