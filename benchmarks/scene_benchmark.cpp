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

// A hundred effects appear in a tick, and are destroyed at its end.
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

namespace {
// Ten thousand objects that are built outside of the measurement and destroyed in it.
void EndTenThousand(benchmark::State& state, auto prepare, auto end) {
    World world;
    for (auto _ : state) {
        state.PauseTiming();
        std::vector<SceneObject*> objects;
        for (int i = 0; i < 10000; ++i) {
            objects.push_back(&world.ActiveScene().Create("thing"));
            prepare(objects.back()->AddComponent<Walker>());
        }
        world.Tick();
        state.ResumeTiming();
        end(objects);
        world.Tick();
    }
}

void DestroyWithRoutines(benchmark::State& state) {
    EndTenThousand(
        state, [](Walker& walker) { walker.StartRoutine(walker.Patrol()); },
        [](auto& objects) {
            for (size_t i = objects.size(); i-- > 0;) Destroy(*objects[i]);
        });
}
BENCHMARK(DestroyWithRoutines)->Unit(benchmark::kMillisecond);

void DestroyOldestFirst(benchmark::State& state) {
    EndTenThousand(
        state, [](Walker&) {},
        [](auto& objects) {
            for (SceneObject* object : objects) Destroy(*object);
        });
}
BENCHMARK(DestroyOldestFirst)->Unit(benchmark::kMillisecond);

void DestroyAfterDelay(benchmark::State& state) {
    EndTenThousand(
        state, [](Walker&) {},
        [](auto& objects) {
            for (SceneObject* object : objects) Destroy(*object, Time::kTick / 2);
        });
}
BENCHMARK(DestroyAfterDelay)->Unit(benchmark::kMillisecond);

class Listener : public Tracked {
public:
    void OnRaised() {}
};

void AddAndRemoveTenThousandHandlers(benchmark::State& state) {
    std::vector<Listener> listeners(10000);
    for (auto _ : state) {
        Event<> event;
        for (Listener& listener : listeners) event.Add<&Listener::OnRaised>(&listener);
        if (state.range(0))
            for (Listener& listener : listeners) event.Remove<&Listener::OnRaised>(&listener);
    }
}
BENCHMARK(AddAndRemoveTenThousandHandlers)->ArgName("remove")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

template <int Number>
class Part : public Component {};

void FindComponent(benchmark::State& state) {
    World world;
    SceneObject& object = world.ActiveScene().Create("thing");
    object.AddComponent<Part<1>>();
    object.AddComponent<Part<2>>();
    object.AddComponent<Part<3>>();
    object.AddComponent<Part<4>>();
    object.AddComponent<Walker>();
    for (auto _ : state) benchmark::DoNotOptimize(object.GetComponent<Walker>());
}
BENCHMARK(FindComponent);
}  // namespace
