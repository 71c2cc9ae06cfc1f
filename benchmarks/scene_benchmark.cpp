#include <benchmark/benchmark.h>

#include "engine/scene/world.h"

using namespace engine;

namespace {
class Walker : public Component {
public:
    float way = 0;
    void OnFrame() override { way += Time::Delta(); }

    Routine Patrol() {
        for (;;) {
            co_await Seconds(1e6f);
            way = 0;
        }
    }
    Routine Watch() {
        for (;;) co_await NextTick();
    }
};
}  // namespace

static void TenThousandFrameCallbacks(benchmark::State& state) {
    World world;
    for (int i = 0; i < 10000; ++i) world.ActiveScene().Create("walker").AddComponent<Walker>();
    for (auto _ : state) world.Tick();
}
BENCHMARK(TenThousandFrameCallbacks)->Unit(benchmark::kMicrosecond);

static void ThousandWaitingRoutines(benchmark::State& state) {
    World world;
    for (int i = 0; i < 1000; ++i) {
        Walker& walker = world.ActiveScene().Create("walker").AddComponent<Walker>();
        walker.StartRoutine(walker.Patrol());
    }
    for (auto _ : state) world.Tick();
}
BENCHMARK(ThousandWaitingRoutines)->Unit(benchmark::kMicrosecond);

static void ThousandRoutinesThatGoOnEveryTick(benchmark::State& state) {
    World world;
    for (int i = 0; i < 1000; ++i) {
        Walker& walker = world.ActiveScene().Create("walker").AddComponent<Walker>();
        walker.StartRoutine(walker.Watch());
    }
    for (auto _ : state) world.Tick();
}
BENCHMARK(ThousandRoutinesThatGoOnEveryTick)->Unit(benchmark::kMicrosecond);

// What a hit does: something appears and is gone a moment later.
static void InstantiateAndDestroy(benchmark::State& state) {
    World world;
    const Template spark{"spark", [](SceneObject& object) {
                             object.AddComponent<Walker>();
                             object.AddChild("light").AddComponent<Walker>();
                         }};
    for (auto _ : state) {
        for (int i = 0; i < 100; ++i) Destroy(Instantiate(spark));
        world.Tick();
    }
}
BENCHMARK(InstantiateAndDestroy)->Unit(benchmark::kMicrosecond);

static void LoadLevelOfTenThousandObjects(benchmark::State& state) {
    World world;
    world.SetSceneSource([](const std::string&) -> SceneRecipe {
        return {[](Scene& scene) {
                    for (int i = 0; i < 10000; ++i) scene.Create("prop").AddComponent<Walker>();
                },
                ""};
    });
    for (auto _ : state) {
        world.LoadScene("level");
        world.Tick();
    }
}
BENCHMARK(LoadLevelOfTenThousandObjects)->Unit(benchmark::kMillisecond);
