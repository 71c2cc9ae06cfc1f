#include "engine/physics/joint.h"
#include "physics_test.h"

using namespace engine;

namespace {

// Steers a body like the hero: its velocity is written every step.
class Walker final : public Component {
public:
    Vec3 velocity{0};
    void OnPhysicsStep() override {
        Rigidbody& body = *GetComponent<Rigidbody>();
        body.SetVelocity({velocity.x, body.Velocity().y - 15 * Time::Delta(), velocity.z});
    }
};

}  // namespace

class RigidbodyTest : public PhysicsTest {
protected:
    Walker& Hero(Vec3 position, Vec3 velocity) {
        SceneObject& hero = Create("hero");
        hero.SetPosition(position);
        hero.AddComponent<CapsuleCollider>([](auto& capsule) {
            capsule.SetRadius(0.3f);
            capsule.SetHeight(1.8f);
            capsule.SetCenter({0, 0.9f, 0});
            capsule.SetFriction(0);
        });
        hero.AddComponent<Rigidbody>([](auto& body) {
            body.FreezeRotation();
            body.SetGravity(false);
        });
        return hero.AddComponent<Walker>([&](auto& walker) { walker.velocity = velocity; });
    }
};

TEST_F(RigidbodyTest, FallsRestsSleepsAndWakesWhenItsGroundGoes) {
    Collider& floor = Floor();
    Collider& crate = Box({0, 3, 0});
    Rigidbody& body = MakeBody(crate);
    Pass(0.5f);
    EXPECT_NEAR(crate.Object().Position().y, 3 - 9.81f / 2 * 0.25f, 0.1f);
    Pass(3);
    EXPECT_NEAR(crate.Object().Position().y, 0.5f, 0.01f);
    EXPECT_TRUE(body.IsAsleep());
    floor.Object().SetActive(false);
    Pass(0.5f);
    EXPECT_FALSE(body.IsAsleep());
    EXPECT_LT(crate.Object().Position().y, 0);
    crate.Object().SetActive(false);
    const Vec3 left = crate.Object().Position();
    Pass(0.5f);
    EXPECT_EQ(crate.Object().Position(), left) << "what is inactive is not simulated";
}

TEST_F(RigidbodyTest, GlidesAlongWallsAndFloorsMadeOfManyPieces) {
    for (int x = -1; x < 20; ++x) {
        for (int z = -2; z < 3; ++z) Box({x + 0.5f, -0.5f, z + 0.5f});
        for (const float z : {-1.5f, 2.5f}) Box({x + 0.5f, 1, z}, {1, 2, 1});
    }
    for (const float push : {3.0f, -3.0f}) {
        Walker& hero = Hero({0, 0, 0.5f}, {5, 0, push});
        Pass(1);
        const float side = hero.Object().Position().z;
        EXPECT_NEAR(side, push > 0 ? 1.7f : -0.7f, 0.02f);
        for (int tick = 0; tick < 180; ++tick) {
            const Vec3 before = hero.Object().Position();
            world.Tick();
            const Vec3 moved = hero.Object().Position() - before;
            ASSERT_NEAR(moved.x, 5 * Time::kTick, 1e-3f) << "push " << push << ", tick " << tick;
            ASSERT_NEAR(moved.y, 0, 1e-3f);
            ASSERT_NEAR(moved.z, 0, 5e-3f);
        }
        hero.Object().SetActive(false);
    }
}

// If his body drifted by a hair's breadth, a guard would turn round in the other direction at the end of his
// path.
TEST_F(RigidbodyTest, StaysExactlyWhereItStands) {
    Box({6.5f, -0.25f, 19}, {1, 0.5f, 36});
    SceneObject& guard = Create("guard");
    guard.SetPosition({6.5f, 0, 26.5f});
    guard.AddComponent<CapsuleCollider>([](auto& capsule) {
        capsule.SetRadius(0.3f);
        capsule.SetHeight(1.4f);
        capsule.SetCenter({0, 0.7f, 0});
        capsule.SetFriction(0);
    });
    guard.AddComponent<Rigidbody>([](auto& body) { body.FreezeRotation(); });
    Pass(1);
    EXPECT_NEAR(guard.Position().x, 6.5f, 4e-6f);
    EXPECT_NEAR(guard.Position().z, 26.5f, 4e-6f);
}

// A fast runner comes to stand a little in the wall, and may touch the edge of its next piece there.
TEST_F(RigidbodyTest, SlidesOnFromWhereItRanIntoAWall) {
    Floor();
    for (int x = -2; x < 2; ++x) Box({x + 0.5f, 1, 2.5f}, {1, 2, 1});
    for (const float side : {1.0f, -1.0f}) {
        for (int start = 10; start < 26; ++start) {
            Walker& hero = Hero({side * -0.01f * static_cast<float>(start), 0, 1}, {side, 0, 12});
            Pass(1);
            EXPECT_GT(hero.Object().Position().x * side, 0.5f) << "from " << start << " to " << side;
            hero.Object().SetActive(false);
        }
    }
}

// The player doesn't correct the hero's way while his thumb rests on the stick, so an edge must not stop the
// hero.
TEST_F(RigidbodyTest, SlipsRoundAnEdgeThatIsHardlyInItsWay) {
    Floor();
    Box({-2, 1, 2.5f}, {4, 2, 1});  // its end is at x = 0
    for (const float speed : {3.5f, 7.0f}) {
        for (const float beside : {0.02f, 0.05f, 0.08f, 0.11f, 0.2f}) {
            Walker& hero = Hero({beside, 0, 0}, {0, 0, speed});
            Pass(7 / speed);
            EXPECT_GT(hero.Object().Position().z, 5.5f)
                << "its middle passes by " << beside << ", at " << speed;
            hero.Object().SetActive(false);
        }
    }
}

TEST_F(RigidbodyTest, IsShownBetweenStepsAndStandsTrueInThem) {
    class Observer final : public Component {
    public:
        std::vector<float> steps, frames;
        void OnPhysicsStep() override { steps.push_back(Object().Position().x); }
        void OnFrame() override { frames.push_back(Object().Position().x); }
    };
    Collider& ball = Ball(kZero);
    Rigidbody& body = MakeBody(ball);
    body.SetGravity(false);
    body.SetVelocity({9, 0, 0});
    Observer& observer = ball.Object().AddComponent<Observer>();
    Pass(1);
    for (size_t i = 1; i < observer.steps.size(); ++i)
        ASSERT_NEAR(observer.steps[i] - observer.steps[i - 1], 0.18f, 1e-4f);
    for (size_t i = 4; i < observer.frames.size(); ++i)
        ASSERT_NEAR(observer.frames[i] - observer.frames[i - 1], 0.1f, 1e-4f)
            << "even, at 90 frames for 50 steps";

    body.SetInterpolated(false);
    Pass(0.5f);
    EXPECT_FLOAT_EQ(observer.frames.back(), observer.steps.back() + 0.18f);
}

TEST_F(RigidbodyTest, WhatTheGameWritesHolds) {
    Collider& ball = Ball(kZero);
    Rigidbody& body = MakeBody(ball);
    body.SetGravity(false);
    body.SetVelocity({9, 0, 0});
    SceneObject& object = ball.Object();
    for (int tick = 0; tick < 90; ++tick) {
        world.Tick();
        object.SetRotation(Yaw(static_cast<float>(tick)));
        EXPECT_FALSE(physics.Raycast({0, 50, 0}, kUp));  // a query in between must not change anything
        ASSERT_EQ(object.Rotation(), Yaw(static_cast<float>(tick)));
    }
    EXPECT_NEAR(object.Position().x, 9, 0.2f) << "turning it does not hold it back";
    body.SetVelocity(kZero);
    object.SetPosition({0, 5, 0});
    for (int tick = 0; tick < 5; ++tick) {
        world.Tick();
        ASSERT_EQ(object.Position(), Vec3(0, 5, 0));
    }
}

TEST_F(RigidbodyTest, NothingFastTunnels) {
    const auto wall = [&](float x) { return &Box({x, 0, 0}, {0.1f, 4, 4}, 8); };
    wall(10);
    Collider& shot = Ball(kZero, 0.2f);
    Rigidbody& body = MakeBody(shot);
    body.SetGravity(false);
    for (const float speed : {20.0f, 60.0f, 190.0f}) {
        body.Teleport(kZero);
        body.SetVelocity({speed, 0, 0});
        Pass(1);
        EXPECT_LT(shot.Object().Position().x, 9.8f) << speed;
    }
    // The game itself moves the shot to behind the wall.
    body.SetVelocity(kZero);
    body.Teleport(Vec3(9, 0, 0));
    Step();
    shot.Object().SetPosition({11, 0, 0});
    Step();
    EXPECT_NEAR(shot.Object().Position().x, 9.75f, 0.05f);
    body.Teleport(Vec3(11, 0, 0));
    Step();
    EXPECT_NEAR(shot.Object().Position().x, 11, 0.01f) << "on purpose";
    shot.Object().SetPosition({0, 0, 0});
    Step();
    EXPECT_NEAR(shot.Object().Position().x, 0, 0.01f) << "too far for a movement";
    // The game pushes the shot into the wall again and again.
    body.Teleport(Vec3(9.5f, 0, 0));
    for (int tick = 0; tick < 500; ++tick) {
        shot.Object().SetPosition(shot.Object().Position() + Vec3(0.05f, 0, 0));
        world.Tick();
    }
    EXPECT_LT(shot.Object().Position().x, 10);
}

// A contact that held the body at its old place would fling it back.
TEST_F(RigidbodyTest, NothingOfItsOldPlaceFollowsWhoIsTeleported) {
    Floor();
    for (int i = 0; i < 40; ++i) MakeBody(Ball({i - 20, 0.5f, -5}, 0.4f));
    Box({0, 1, 1}, {4, 2, 1});
    Rigidbody& body = MakeBody(Box({0, 0.5f, 0}));
    for (int i = 0; i < 20; ++i) {
        body.Teleport(Vec3(0, 0.5f, 0));
        for (int step = 0; step < 5; ++step) {
            body.SetVelocity({0, 0, 3});
            Step();
        }
        body.SetVelocity(kZero);
        body.Teleport(Vec3(0, 0.5f, 20));
        Pass(0.5f);
        ASSERT_NEAR(body.Object().Position().z, 20, 0.05f) << i;
    }
}

TEST_F(RigidbodyTest, AProjectileStandsWhereItHits) {
    Box({5, 0, 0}, {0.1f, 4, 4}).Object().SetName("wall");
    Collider& enemy = Ball({6, 0, 0});
    MakeKinematic(enemy);
    Collider& bullet = Ball(kZero, 0.1f);
    bullet.SetTrigger(true);
    MakeKinematic(bullet);
    Meetings& meetings = bullet.Object().AddComponent<Meetings>();
    world.Tick();
    for (int tick = 0; tick < 20 && meetings.met.empty(); ++tick) {
        bullet.Object().SetPosition(bullet.Object().Position() + Vec3(1.3f, 0, 0));
        world.Tick();
    }
    ASSERT_EQ(meetings.met.size(), 1u);
    EXPECT_EQ(meetings.met[0].first, "wall");
    EXPECT_NEAR(meetings.met[0].second.x, 4.86f, 0.05f);
    // A bullet that is moved on regardless meets what is behind the wall.
    for (int tick = 0; tick < 3; ++tick) {
        bullet.Object().SetPosition(bullet.Object().Position() + Vec3(1.3f, 0, 0));
        Step();
    }
    ASSERT_EQ(meetings.met.size(), 2u);
    EXPECT_EQ(meetings.met[1].first, "ball");
}

TEST_F(RigidbodyTest, WhatWasCarriedFliesOnWhenItIsThrown) {
    Collider& ball = Ball({0, 100, 0});
    Rigidbody& body = MakeBody(ball);
    body.SetGravity(false);
    body.SetKinematic(true);
    ball.Object().SetPosition({1, 100, 0});
    Step();
    body.SetKinematic(false);
    body.SetVelocity({4, 0, 0});
    Step();
    EXPECT_NEAR(body.Velocity().x, 4, 0.1f);
}

TEST_F(RigidbodyTest, FastBodiesMeetThinTriggers) {
    for (const bool kinematic : {false, true}) {
        BoxCollider& laser = Box({5, 0, 0}, {0.02f, 4, 4});
        laser.SetTrigger(true);
        Meetings& meetings = laser.Object().AddComponent<Meetings>();
        Collider& runner = Ball(kZero, 0.2f);
        Rigidbody& body = MakeBody(runner);
        body.SetGravity(false);
        body.SetKinematic(kinematic);
        body.SetVelocity({60, 0, 0});
        for (int tick = 0; tick < 45; ++tick) {
            if (kinematic) runner.Object().SetPosition(runner.Object().Position() + Vec3(0.7f, 0, 0));
            world.Tick();
        }
        EXPECT_GT(runner.Object().Position().x, 6);
        EXPECT_EQ(meetings.met.size(), 1u) << kinematic;
        runner.Object().SetActive(false);
        laser.Object().SetActive(false);
    }
}

TEST_F(RigidbodyTest, MovedPartsOfTheLevelPushAndAreFound) {
    Collider& door = Box({0, 0, 10}, {3, 3, 0.2f});
    ASSERT_TRUE(physics.Raycast(kZero, kForward));
    door.Object().SetPosition({5, 0, 10});
    EXPECT_FALSE(physics.Raycast(kZero, kForward));
    EXPECT_TRUE(physics.Raycast({5, 0, 0}, kForward));

    // A kinematic body pushes a sleeping crate.
    Floor();
    Collider& crate = Box({0, 0.5f, 0});
    Rigidbody& body = MakeBody(crate);
    Collider& ram = Box({-2, 0.5f, 0});
    Rigidbody& pusher = MakeKinematic(ram);
    Pass(2);
    ASSERT_TRUE(body.IsAsleep());
    for (int tick = 0; tick < 90; ++tick) {
        ram.Object().SetPosition(ram.Object().Position() + Vec3(2 * Time::kTick, 0, 0));
        world.Tick();
    }
    EXPECT_NEAR(pusher.Velocity().x, 2, 0.5f);
    EXPECT_GE(crate.Object().Position().x, ram.Object().Position().x + 0.9f);
    Pass(0.1f);
    EXPECT_EQ(pusher.Velocity(), kZero);
}

TEST_F(RigidbodyTest, ForcesFollowTheMass) {
    const auto thrown = [&](std::function<void(Rigidbody&)> act) {
        Collider& ball = Ball({0, 100, 0});
        Rigidbody& body = MakeBody(ball);
        body.SetGravity(false);
        body.SetMass(4);
        act(body);
        Step();
        const Vec3 velocity = body.Velocity();
        ball.Object().SetActive(false);
        return velocity;
    };
    EXPECT_NEAR(thrown([](Rigidbody& b) { b.AddImpulse({8, 0, 0}); }).x, 2, 1e-3f);
    for (const float speed : {1.0f, 0.3f, 0.0f}) {
        const auto push = [&](Rigidbody& b) {
            Time::SetScale(speed);
            world.Tick();
            b.AddForce({200, 0, 0});
            Time::SetScale(1);
        };
        EXPECT_NEAR(thrown(push).x, 50 * Time::kTick * speed, 1e-3f) << "for one tick";
    }
    EXPECT_EQ(thrown([](Rigidbody& b) { b.SetKinematic(true), b.AddImpulse({8, 0, 0}); }), kZero);
    const auto pushAndHold = [](Rigidbody& b) {
        b.AddForce({200, 0, 0});
        b.SetKinematic(true);
        b.SetKinematic(false);
    };
    EXPECT_EQ(thrown(pushAndHold), kZero) << "what pushed him before he was held";
}

TEST_F(RigidbodyTest, TurnsOnlyAboutFreeAxes) {
    Collider& box = Box(kZero);
    Rigidbody& body = MakeBody(box);
    body.SetGravity(false);
    body.SetAngularDrag(0);
    body.FreezeRotation(true, false, true);
    body.SetAngularVelocity({90, 90, 90});
    Pass(1);
    EXPECT_LT(Angle(box.Object().Forward(), kRight), 3);
    EXPECT_LT(Angle(box.Object().Up(), kUp), 0.1f);
}

TEST_F(RigidbodyTest, WhatIsNotANumberIsRefused) {
    ExpectErrors();
    Collider& ball = Ball({1, 2, 3});
    Rigidbody& body = MakeBody(ball);
    body.SetGravity(false);
    const Vec3 broken(0, NAN, 0);
    body.SetVelocity(broken);
    body.AddForce(broken);
    body.AddImpulse(Vec3(INFINITY));
    body.SetMass(NAN);
    body.SetAngularVelocity(broken);
    ball.SetCenter(broken);
    ball.Object().SetPosition(broken);
    EXPECT_EQ(Log::ErrorCount(), 7);
    Pass(0.2f);
    EXPECT_EQ(ball.Object().Position(), Vec3(1, 2, 3));
    EXPECT_EQ(body.Mass(), 1);
}

// A chain of limbs, each the child of the one above, as the bones of a figure are.
class ChainTest : public RigidbodyTest {
protected:
    std::vector<Rigidbody*> Chain(Vec3 position, int links, float twist, float swing) {
        std::vector<Rigidbody*> chain;
        SceneObject* object = &Create("link");
        object->SetPosition(position);
        for (int i = 0; i < links; ++i) {
            if (i > 0) {
                object = &object->AddChild("link");
                object->SetLocalPosition({0, 0, 0.6f});
            }
            object->AddComponent<CapsuleCollider>([](auto& capsule) {
                capsule.SetRadius(0.1f);
                capsule.SetHeight(0.6f);
                capsule.SetDirection(CapsuleCollider::Axis::Z);
                capsule.SetCenter({0, 0, 0.3f});
            });
            chain.push_back(&object->AddComponent<Rigidbody>());
            if (i > 0) {
                object->AddComponent<Joint>([&](Joint& joint) {
                    joint.SetConnectedBody(chain[i - 1]);
                    joint.SetTwist(kRight, -twist, 0);
                    joint.SetSwing(swing);
                });
            }
        }
        return chain;
    }
};

TEST_F(ChainTest, LimbsHoldTogetherAndComeToRest) {
    Floor();
    const std::vector<Rigidbody*> chain = Chain({0, 2, 0}, 4, 90, 30);
    chain[0]->SetVelocity({3, 0, 0});
    for (int tick = 0; tick < 500; ++tick) {
        world.Tick();
        for (size_t i = 1; i < chain.size(); ++i) {
            const Vec3 end = chain[i - 1]->Object().ToWorld({0, 0, 0.6f});
            ASSERT_LT(glm::distance(end, chain[i]->Object().Position()), 0.08f)
                << "link " << i << ", tick " << tick;
        }
    }
    for (const Rigidbody* link : chain) {
        EXPECT_NEAR(link->Object().Position().y, 0.1f, 0.05f);
        EXPECT_TRUE(link->IsAsleep());
    }
}

TEST_F(ChainTest, AHingeBendsOneWayOnly) {
    for (const float direction : {1.0f, -1.0f}) {
        const std::vector<Rigidbody*> chain = Chain({0, 2, 0}, 2, 60, 0);
        chain[0]->SetKinematic(true);
        chain[1]->SetGravity(false);
        for (int tick = 0; tick < 180; ++tick) {
            chain[1]->AddForce({0, 5 * direction, 0});
            world.Tick();
        }
        const float bend = Angle(chain[1]->Object().Forward(), kForward);
        EXPECT_NEAR(bend, direction > 0 ? 60 : 0, 6);
        EXPECT_NEAR(chain[1]->Object().Forward().x, 0, 0.05f);
        chain[0]->Object().SetActive(false);
    }
}
