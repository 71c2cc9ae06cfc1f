#include <set>

#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/trail_renderer.h"
#include "support/world_test.h"

using namespace engine;

namespace {

class ParticleTest : public WorldTest {
protected:
    template <typename SetUp>
    ParticleSystem& Add(SetUp setUp, SceneObject* parent = nullptr) {
        SceneObject& object = parent ? parent->AddChild("effect") : Create("effect");
        return object.AddComponent<ParticleSystem>(setUp);
    }
};

TEST_F(ParticleTest, RunsItsCourse) {
    ParticleSystem& system = Add([](ParticleSystem& p) {
        p.duration = 0.5f;
        p.rate = 20;
        p.bursts = {{0, 3}, {0.25f, 4}};
        p.startLifetime = 1;
    });
    Pass(0.12f);
    EXPECT_EQ(system.Particles().size(), 3 + 2);
    Pass(0.2f);
    EXPECT_EQ(system.Particles().size(), 3 + 4 + 6);
    Pass(0.5f);
    EXPECT_EQ(system.Particles().size(), 3 + 4 + 10);
    EXPECT_TRUE(system.IsPlaying());
    Pass(1);
    EXPECT_FALSE(system.IsPlaying());

    // A system that loops plays on until it is stopped.
    system.loops = true;
    system.Play();
    Pass(5);
    EXPECT_GT(system.Particles().size(), 20u);
    system.Stop();
    EXPECT_TRUE(system.IsPlaying()) << "what lives, lives on";
    Pass(1.1f);
    EXPECT_FALSE(system.IsPlaying());
}

TEST_F(ParticleTest, PlaysAndStopsWithWhatIsBelow) {
    ParticleSystem& root = Add([](ParticleSystem& p) { p.playsWhenEnabled = false; });
    ParticleSystem& below = Add(
        [](ParticleSystem& p) {
            p.playsWhenEnabled = false;
            p.bursts = {{0, 5}};
            p.startLifetime = 9;
        },
        &root.Object());
    Pass(0.1f);
    EXPECT_FALSE(root.IsPlaying());
    root.Play();
    Pass(2);
    EXPECT_EQ(below.Particles().size(), 5u);
    EXPECT_TRUE(root.IsPlaying()) << "the one below still is";
    root.StopAndClear();
    EXPECT_FALSE(root.IsPlaying());
    EXPECT_TRUE(below.Particles().empty());
}

TEST_F(ParticleTest, EachKeepsANumberOfItsOwn) {
    const auto setUp = [](ParticleSystem& p) {
        p.loops = true;
        p.rate = 100;
        p.startLifetime = {0.1f, 0.4f};
    };
    ParticleSystem* systems[] = {&Add(setUp), &Add(setUp)};
    std::set<uint32_t> seen;
    size_t born = 0;
    Vec3 last{0};
    uint32_t followed = 0;
    for (int tick = 0; tick < 90; ++tick) {
        world.Tick();
        for (const ParticleSystem* system : systems)
            for (const Particle& particle : system->Particles()) {
                const bool isNew = particle.age == 0;
                born += isNew;
                EXPECT_EQ(seen.insert(particle.randomSeed).second, isNew);
                if (!followed) followed = particle.randomSeed;
                if (particle.randomSeed == followed && !isNew)
                    EXPECT_LT(glm::distance(particle.position, last), 0.1f);
                if (particle.randomSeed == followed) last = particle.position;
            }
    }
    EXPECT_GT(born, 150u);
}

TEST_F(ParticleTest, IsTheSameEveryTime) {
    const auto run = [&] {
        Random::Seed(7);
        ParticleSystem& system = Add([](ParticleSystem& p) {
            p.loops = true;
            p.rate = 50;
            p.startSpeed = {1, 5};
            p.spin = {-90, 90};
            p.gravity = 3;
            p.drag = 0.5f;
        });
        Pass(1.5f);
        return std::vector(system.Particles());
    };
    const std::vector<Particle> first = run(), second = run();
    ASSERT_EQ(first.size(), second.size());
    for (size_t i = 0; i < first.size(); ++i) {
        EXPECT_EQ(first[i].position, second[i].position);
        EXPECT_EQ(first[i].rotation, second[i].rotation);
    }
}

TEST_F(ParticleTest, FollowScaledTimeAndTheObject) {
    ParticleSystem& system = Add([](ParticleSystem& p) {
        p.bursts = {{0, 1}};
        p.startSpeed = 0;
        p.radius = 0;
        p.startLifetime = 1;
        p.followsObject = true;
    });
    Pass(0.1f);
    system.Object().SetPosition({0, 0, 5});
    Time::SetScale(0);
    Pass(3);
    ASSERT_EQ(system.Particles().size(), 1u) << "paused";
    EXPECT_NEAR(system.Particles().front().position.z, 5, 1e-4f);
}

TEST_F(ParticleTest, TrailsFollowAndFade) {
    SceneObject& object = Create();
    TrailRenderer& trail = object.AddComponent<TrailRenderer>([](TrailRenderer& t) { t.time = 0.2f; });
    for (int i = 0; i < 90; ++i) {
        object.SetPosition({static_cast<float>(i) * 0.1f, 0, 0});
        world.Tick();
    }
    EXPECT_NEAR(trail.PointCount(), 18, 2);
    EXPECT_NEAR(trail.WorldBounds().Size().x, 1.8f, 0.5f);
    trail.emitting = false;
    Pass(0.3f);
    EXPECT_EQ(trail.PointCount(), 0);
}

}  // namespace
