#include <benchmark/benchmark.h>

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"

using namespace engine;

namespace {

// A level of 40 by 60 metres: a floor, and boxes all over it.
class Level {
public:
    explicit Level(int boxes) {
        Add({20, -0.5f, 30}, {40, 1, 60});
        for (int i = 0; i < boxes; ++i) {
            const float x = static_cast<float>(i * 37 % 200) / 5, z = static_cast<float>(i * 53 % 300) / 5;
            Add({x, 1, z}, {0.4f + static_cast<float>(i % 5) * 0.2f, 2, 0.5f});
        }
        world.Tick(90);
    }
    SceneObject& Add(Vec3 position, Vec3 size) {
        SceneObject& object = world.ActiveScene().Create("box");
        object.SetPosition(position);
        object.AddComponent<BoxCollider>([&](auto& box) { box.SetSize(size); });
        return object;
    }
    World world;
    Physics& physics = world.System<Physics>();
};

void CastThousandRays(Level& level, benchmark::State& state) {
    RayHit hit;
    int hits = 0;
    for (auto _ : state) {
        for (int i = 0; i < 1000; ++i) {
            const Vec3 from(static_cast<float>(i % 40), 1, static_cast<float>(i % 59));
            hits += level.physics.Raycast(from, Yaw(static_cast<float>(i * 7)) * kForward, hit, 15);
        }
    }
    state.counters["hits"] = static_cast<double>(hits) / static_cast<double>(state.iterations());
}

void ThousandRays(benchmark::State& state) {
    Level level(500);
    CastThousandRays(level, state);
}
BENCHMARK(ThousandRays)->Unit(benchmark::kMillisecond);

// A store room full of shelves: three layers of boxes on a grid.
void ThousandRaysAmongManyBoxes(benchmark::State& state) {
    Level level(0);
    for (int i = 0; i < 5000; ++i)
        level.Add({static_cast<float>(i * 37 % 160) / 4, static_cast<float>(i % 3),
                   static_cast<float>(i * 53 % 240) / 4},
                  {0.15f, 0.15f, 0.15f});
    level.world.Tick(10);
    CastThousandRays(level, state);
}
BENCHMARK(ThousandRaysAmongManyBoxes)->Unit(benchmark::kMillisecond);

// Walks to and fro. A dynamic body is given a velocity, a kinematic one is moved.
class Walker final : public Component {
public:
    int number = 0;
    Vec3 Way() const { return Yaw(static_cast<float>(number * 40 + Time::Tick() / 90 * 180)) * kForward; }
    void OnStarted() override { body_ = GetComponent<Rigidbody>(); }
    void OnPhysicsStep() override {
        if (!body_->IsKinematic()) body_->SetVelocity(Way() * 2.0f + kUp * (body_->Velocity().y - 0.3f));
    }
    void OnFrame() override {
        if (body_->IsKinematic()) Object().SetPosition(Object().Position() + Way() * (2 * Time::kTick));
    }

private:
    Rigidbody* body_ = nullptr;
};

void HundredWalkers(benchmark::State& state, bool kinematic, int rays) {
    Level level(200);
    std::vector<const Walker*> walkers;
    for (int i = 0; i < 100; ++i) {
        SceneObject& object = level.world.ActiveScene().Create("walker");
        object.SetPosition({static_cast<float>(i % 10) * 4 + 2, 0, static_cast<float>(i / 10) * 6 + 3});
        object.AddComponent<CapsuleCollider>([](auto& capsule) {
            capsule.SetRadius(0.3f);
            capsule.SetHeight(1.8f);
            capsule.SetCenter({0, 0.9f, 0});
            capsule.SetFriction(0);
        });
        object.AddComponent<Rigidbody>([&](auto& body) {
            body.FreezeRotation();
            body.SetGravity(false);
            body.SetKinematic(kinematic);
        });
        Walker& walker = object.AddComponent<Walker>();
        walker.number = i;
        walkers.push_back(&walker);
    }
    level.world.Tick(90);
    RayHit hit;
    for (auto _ : state) {
        for (const Walker* walker : walkers)
            for (int i = 0; i < rays; ++i)
                level.physics.Raycast(walker->Object().Position() + kUp,
                                      Yaw(static_cast<float>(i * 72)) * kForward, hit, 10);
        level.world.Tick();
    }
}
BENCHMARK_CAPTURE(HundredWalkers, dynamic, false, 0)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(HundredWalkers, kinematic, true, 0)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(HundredWalkers, dynamic_with_five_rays, false, 5)->Unit(benchmark::kMicrosecond);

void RemoveFiveThousandMovingBodies(benchmark::State& state) {
    Level level(0);
    for (auto _ : state) {
        state.PauseTiming();
        std::vector<SceneObject*> balls;
        for (int i = 0; i < 5000; ++i) {
            SceneObject& ball = level.world.ActiveScene().Create("ball");
            ball.SetPosition({static_cast<float>(i % 50) * 0.7f, 0.2f, static_cast<float>(i / 50) * 0.5f});
            ball.AddComponent<SphereCollider>([](auto& sphere) { sphere.SetRadius(0.2f); });
            ball.AddComponent<Rigidbody>();
            balls.push_back(&ball);
        }
        level.world.Tick(5);
        state.ResumeTiming();
        for (SceneObject* ball : balls) Destroy(*ball);
        level.world.Tick();
    }
}
BENCHMARK(RemoveFiveThousandMovingBodies)->Unit(benchmark::kMillisecond);

// Nothing moves.
void StillLevel(benchmark::State& state) {
    Level level(static_cast<int>(state.range(0)));
    for (auto _ : state) level.world.Tick();
}
BENCHMARK(StillLevel)->Arg(10)->Arg(5000)->Unit(benchmark::kNanosecond);

}  // namespace
