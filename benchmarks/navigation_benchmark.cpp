#include <benchmark/benchmark.h>

#include "engine/navigation/navigation.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"

using namespace engine;

namespace {

// 40 by 60 metres of rooms with doorways, and crates in them.
class Level {
public:
    struct Empty {};
    explicit Level(Empty) {}
    Level() {
        Add({20, -0.5f, 30}, {40, 1, 60}, layers::kDefault);
        for (int z = 0; z <= 60; z += 10) {
            for (int x = 0; x < 40; x += 10) {
                Add({x + 2, 1, z}, {4, 2, 0.4f}, 8);
                Add({x + 8, 1, z}, {4, 2, 0.4f}, 8);
                if (z == 60) continue;
                Add({x, 1, z + 2}, {0.4f, 2, 4}, 8);
                Add({x, 1, z + 8}, {0.4f, 2, 4}, 8);
                for (int i = 0; i < 12; ++i)
                    Add({x + 1 + i * 5 % 8, 0.5f, z + 1 + i * 3 % 8}, {0.7f, 1, 0.7f}, layers::kDefault);
            }
        }
        world.Tick(10);
    }
    void Add(Vec3 position, Vec3 size, int layer) {
        SceneObject& object = world.ActiveScene().Create("box");
        object.SetPosition(position);
        object.SetLayer(layer);
        object.AddComponent<BoxCollider>([&](auto& box) { box.SetSize(size); });
    }
    World world;
    Navigation& navigation = world.System<Navigation>();
};

// Changes a setting by a hair, so that the mesh is built anew instead of taken from the cache.
void ForgetMeshes(Navigation& navigation) {
    Navigation::Settings settings = navigation.GetSettings();
    settings.slope = std::nextafter(settings.slope, 90.0f);
    navigation.SetSettings(settings);
}

void BuildMesh(benchmark::State& state) {
    Level level;
    for (auto _ : state) {
        ForgetMeshes(level.navigation);
        benchmark::DoNotOptimize(level.navigation.SamplePosition({5, 0, 5}, 1));
    }
}
BENCHMARK(BuildMesh)->Unit(benchmark::kMillisecond);

// One hall with crates every two metres.
void BuildMeshOfCrowdedHall(benchmark::State& state) {
    Level hall{Level::Empty()};
    const int side = static_cast<int>(std::sqrt(state.range(0)));
    const float length = static_cast<float>(side * 2);
    hall.Add({length / 2, -0.5f, length / 2}, {length, 1, length}, layers::kDefault);
    for (int i = 0; i < side * side; ++i)
        hall.Add({i % side * 2 + 1, 0.5f, i / side * 2 + 1}, {0.7f, 1, 0.7f}, layers::kDefault);
    hall.world.Tick(10);
    for (auto _ : state) {
        ForgetMeshes(hall.navigation);
        if (!hall.navigation.SamplePosition({2, 0, 2}, 1)) state.SkipWithError("there is no floor");
    }
}
BENCHMARK(BuildMeshOfCrowdedHall)->Arg(400)->Arg(1024)->Unit(benchmark::kMillisecond);

Vec3 Somewhere(int number) {
    return {static_cast<float>(number * 17 % 40), 0, static_cast<float>(number * 31 % 60)};
}

void HundredAgents(benchmark::State& state, bool bodies) {
    Level level;
    std::vector<NavigationAgent*> agents;
    for (int i = 0; i < 100; ++i) {
        SceneObject& object = level.world.ActiveScene().Create("agent");
        if (bodies) {
            object.AddComponent<CapsuleCollider>([](auto& capsule) { capsule.SetCenter({0, 1, 0}); });
            object.AddComponent<Rigidbody>([](auto& body) { body.SetKinematic(true); });
        }
        NavigationAgent& agent = object.AddComponent<NavigationAgent>();
        agent.Warp(Somewhere(i));
        agent.SetSpeed(2);
        agents.push_back(&agent);
    }
    int tick = 0;
    for (auto _ : state) {
        // Each agent gets a new destination every ten seconds.
        if (NavigationAgent& agent = *agents[tick / 9 % 100]; tick++ % 9 == 0)
            agent.SetDestination(Somewhere(tick));
        level.world.Tick();
    }
}
BENCHMARK_CAPTURE(HundredAgents, alone, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(HundredAgents, with_bodies, true)->Unit(benchmark::kMicrosecond);

// A horde on a wide field: most are far from each other.
void ThousandsOfAgents(benchmark::State& state) {
    Level field{Level::Empty()};
    field.Add({200, -0.5f, 200}, {400, 1, 400}, layers::kDefault);
    const int count = static_cast<int>(state.range(0));
    for (int i = 0; i < count; ++i) {
        NavigationAgent& agent = field.world.ActiveScene().Create("agent").AddComponent<NavigationAgent>();
        agent.Warp({i * 37 % 199 * 2 + 1, 0, i * 53 % 197 * 2 + 1});
        agent.SetDestination({i * 61 % 199 * 2 + 1, 0, i * 29 % 197 * 2 + 1});
    }
    for (auto _ : state) field.world.Tick();
}
BENCHMARK(ThousandsOfAgents)->Arg(1000)->Arg(5000)->Unit(benchmark::kMicrosecond);

}  // namespace
