#include <malloc.h>

#include "engine/core/random.h"
#include "engine/physics/joint.h"
#include "physics_test.h"
#include "support/allocation_counter.h"

using namespace engine;

class SimulationTest : public PhysicsTest {
protected:
    SimulationTest() {
        world.SetSceneSource([](const std::string& path) {
            return SceneRecipe{[path](Scene& scene) { path == "empty" ? void() : Build(scene); }, ""};
        });
    }
    static void Add(Scene& scene, Vec3 position, Vec3 size, bool moves, bool trigger = false) {
        SceneObject& object = scene.Create("box");
        object.SetPosition(position);
        object.AddComponent<BoxCollider>([&](auto& box) {
            box.SetSize(size);
            box.SetTrigger(trigger);
        });
        if (moves) object.AddComponent<Rigidbody>();
    }
    // Crates tumble down on a floor, through a trigger.
    static void Build(Scene& scene) {
        Add(scene, {0, -0.5f, 0}, {50, 1, 50}, false);
        Add(scene, {0, 2, 0}, {4, 4, 4}, false, true);
        for (int i = 0; i < 30; ++i) Add(scene, {i % 3 * 0.7f, 1 + i * 0.8f, i % 4 * 0.3f}, kOne, true);
    }
    std::vector<Pose> Poses() {
        std::vector<Pose> poses;
        for (const SceneObject* object : world.ActiveScene().Roots()) poses.push_back(object->WorldPose());
        return poses;
    }
    void Load(const std::string& path) {
        world.LoadScene(path);
        world.Tick();
    }
};

TEST_F(SimulationTest, TheSameSceneRunsTheSameEachTime) {
    SceneObject& kept = Create("kept");
    kept.SetPosition({0, 20, 0});
    kept.AddComponent<SphereCollider>();
    world.KeepAcrossScenes(kept);
    std::vector<Pose> first;
    for (int run = 0; run < 3; ++run) {
        Load("crates");
        Pass(3);
        const std::vector<Pose> poses = Poses();
        if (run == 0) first = poses;
        ASSERT_EQ(poses.size(), first.size());
        for (size_t i = 0; i < poses.size(); ++i) {
            ASSERT_EQ(poses[i].position, first[i].position) << "run " << run << ", crate " << i;
            ASSERT_EQ(poses[i].rotation, first[i].rotation);
        }
    }
    EXPECT_TRUE(physics.Raycast({0, 50, 0}, -kUp, 30)) << "what outlives scenes stays solid";
}

TEST_F(SimulationTest, ASteadyStepAllocatesNothing) {
    Load("crates");
    Pass(1);
    // All the time bodies move, bodies touch, and queries are made.
    std::vector<SceneObject*> walkers;
    for (int i = 0; i < 10; ++i) {
        Collider& walker = Ball({i * 1.0f, 0.5f, -5});
        MakeKinematic(walker);
        walkers.push_back(&walker.Object());
    }
    std::array<RayHit, 8> hits;
    std::array<Collider*, 8> near;
    const auto play = [&](int ticks) {
        for (int tick = 0; tick < ticks; ++tick) {
            for (SceneObject* walker : walkers)
                walker->SetPosition({walker->Position().x, 0.5f, -3 + 2 * std::sin(tick * 0.1f)});
            world.Tick();
            physics.RaycastAll({0, 10, 0}, -kUp, hits);
            physics.OverlapSphere(kZero, 3, near);
            physics.SphereCast({0, 10, 0}, 0.5f, -kUp, hits[0]);
        }
    };
    play(400);
    const AllocationCounter allocations;
    play(400);
    EXPECT_EQ(allocations.Count(), 0);
}

TEST_F(SimulationTest, LoadingScenesLeavesNothingBehind) {
    const auto load = [&](int times) {
        for (int i = 0; i < times; ++i) {
            Load("crates");
            Pass(0.05f);
        }
        Load("empty");
        return static_cast<std::ptrdiff_t>(mallinfo2().uordblks);
    };
    load(50);
    // A container may grow once; a leak grows each time.
    const std::ptrdiff_t first = load(100), second = load(100), third = load(100);
    EXPECT_LE(std::min(second - first, third - second), 4096);
    EXPECT_TRUE(physics.StaticColliders(masks::kAll).empty());
    EXPECT_FALSE(physics.Raycast({0, 50, 0}, -kUp));
}
