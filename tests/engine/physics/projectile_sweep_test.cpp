#include "engine/core/random.h"
#include "physics_test.h"

using namespace engine;

// A projectile that flies at somebody is moved a little towards him each tick, whatever is in the way.
class ProjectileSweepTest : public PhysicsTest {
protected:
    struct Flight {
        bool arrived = false;
        bool throughSomething = false;
    };

    Meetings& Shot(float radius) {
        Collider& ball = Ball(kZero, radius);
        ball.SetTrigger(true);
        MakeBody(ball).SetGravity(false);
        return ball.Object().AddComponent<Meetings>();
    }
    // A corner of a wall or a prop in a few pieces, near the path of the shot.
    SceneObject& Obstacle() {
        SceneObject& whole = Create("obstacle");
        const float thickness = Random::Range(0.1f, 1.0f), height = Random::Range(0.3f, 3.0f);
        const auto piece = [&](Vec3 place, Vec3 size) {
            SceneObject& object = Box(place, size).Object();
            object.SetParent(&whole);
        };
        for (int i = Random::Range(1, 4); i > 0; --i)
            piece({static_cast<float>(i) - 0.5f, 0, 0}, {1, height, thickness});
        if (Random::Chance(0.5f)) piece({thickness / 2, 0, 0.5f}, {thickness, height, 1});
        whole.SetPosition({Random::Range(-0.4f, 0.4f), Random::Chance(0.5f) ? 0 : height / 2, 4});
        if (Random::Chance(0.7f)) whole.SetRotation(AngleAxis(Random::Range(0.0f, 360.0f), kUp));
        return whole;
    }
    Flight Chase(SceneObject& shot, Vec3 target, Vec3 drift, float speed) {
        Flight flight;
        for (int tick = 0; tick < 2 * Time::kTicksPerSecond; ++tick) {
            const Vec3 place = shot.Position(), way = target - place;
            const float step = speed * Time::kTick;
            flight.arrived = glm::length(way) < step;
            if (flight.arrived) break;
            flight.throughSomething |= physics.Raycast(place, way, step);
            shot.SetPosition(place + glm::normalize(way) * step);
            target += drift * Time::kTick;
            world.Tick();
        }
        return flight;
    }
};

TEST_F(ProjectileSweepTest, NothingHoldsWhatFliesOnAndNothingIsMissed) {
    int hits = 0;
    for (int i = 0; i < 5000; ++i) {
        Meetings& shot = Shot(Random::Range(0.08f, 0.3f));
        SceneObject& obstacle = Obstacle();
        world.Tick();
        const Vec3 target(Random::Range(-2.0f, 2.0f), 0, 8), drift(Random::Range(-4.0f, 4.0f), 0, 0);
        const float speed = Random::Range(8.0f, 30.0f);
        const Flight flight = Chase(shot.Object(), target, drift, speed);
        EXPECT_TRUE(flight.arrived) << i << ": held at " << shot.Object().Position().z;
        if (flight.throughSomething) EXPECT_FALSE(shot.met.empty()) << i;
        hits += flight.throughSomething;
        Destroy(shot.Object());
        Destroy(obstacle);
    }
    EXPECT_GT(hits, 1000);
}
