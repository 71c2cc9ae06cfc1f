#include "engine/navigation/navigation.h"

#include <gmock/gmock.h>

#include "engine/navigation/navigation_agent.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "support/allocation_counter.h"
#include "support/world_test.h"

using namespace engine;

// Two rooms of 10 by 10 metres, side by side, with a doorway two metres wide between them at x = 10, z = 5.
class NavigationTest : public WorldTest {
protected:
    NavigationTest() {
        Box({10, -0.5f, 5}, {20, 1, 10}, layers::kDefault);
        Box({10, 1, 2}, {0.2f, 2, 4}, 8);
        Box({10, 1, 8}, {0.2f, 2, 4}, 8);
    }
    SceneObject& Box(Vec3 position, Vec3 size, int layer) {
        SceneObject& object = Create("box");
        object.SetPosition(position);
        object.SetLayer(layer);
        object.AddComponent<BoxCollider>([&](auto& box) { box.SetSize(size); });
        return object;
    }
    NavigationObstacle& Door() {
        SceneObject& door = Box({10, 1, 5}, {0.2f, 2, 2}, 8);
        return door.AddComponent<NavigationObstacle>([](auto& obstacle) { obstacle.SetSize({0.2f, 2, 2}); });
    }
    NavigationAgent& Agent(Vec3 position) {
        SceneObject& object = Create("agent");
        object.SetPosition(position);
        return object.AddComponent<NavigationAgent>();
    }

    Navigation& navigation = world.System<Navigation>();
};

TEST_F(NavigationTest, SamplesTheNearestPointWithinReach) {
    const std::optional<Vec3> ground = navigation.SamplePosition({3, 0.2f, 3}, 0.35f);
    ASSERT_TRUE(ground);
    EXPECT_NEAR(glm::distance(*ground, {3, 0, 3}), 0, 1e-3f) << "floors are exact";
    EXPECT_FALSE(navigation.SamplePosition({3, 5, 3}, 2));
    EXPECT_FALSE(navigation.SamplePosition({-3, 0, 3}, 2));
    const std::optional<Vec3> border = navigation.SamplePosition({-3, 0, 3}, 1000);
    ASSERT_TRUE(border);
    EXPECT_NEAR(border->x, 0.5f, 0.2f) << "its own width away from the edge";
    EXPECT_FALSE(navigation.SamplePosition({3, 0, 3}, 1, 0));
    const std::optional<Vec3> inWall = navigation.SamplePosition({10, 2, 2}, 10);
    ASSERT_TRUE(inWall);
    EXPECT_NEAR(inWall->y, 0, 0.01f) << "nobody walks on walls";
    ExpectErrors();
    EXPECT_FALSE(navigation.SamplePosition(Vec3(NAN), 1));
}

// Otherwise somebody who is pressed against a wall could get into it, and would stay there.
TEST_F(NavigationTest, NobodyStandsInsideAWall) {
    Box({15, 1.5f, 9}, {8, 3, 2}, 8);
    EXPECT_FALSE(navigation.SamplePosition({15, 0, 9}, 0.9f));
    const std::optional<Vec3> nearest = navigation.SamplePosition({15, 0, 8}, 2);
    ASSERT_TRUE(nearest);
    EXPECT_LT(nearest->z, 8);
}

// The mesh of a level is kept for the next time, but not which of its doors were open.
TEST_F(NavigationTest, ALevelThatBeginsAnewHasItsDoorsAsTheyAreNow) {
    NavigationObstacle& door = Door();
    const auto isOpen = [&] {
        return navigation.CalculatePath({5, 0, 5}, {15, 0, 5}).status == PathStatus::Complete;
    };
    EXPECT_FALSE(isOpen());
    navigation.Rebuild();
    EXPECT_FALSE(isOpen());
    door.SetEnabled(false);
    EXPECT_TRUE(isOpen());
    navigation.Rebuild();
    EXPECT_TRUE(isOpen());
    door.SetEnabled(true);
    EXPECT_FALSE(isOpen());
}

TEST_F(NavigationTest, PathsLeadThroughDoorways) {
    const NavigationPath path = navigation.CalculatePath({5, 0, 1}, {15, 0, 1});
    EXPECT_EQ(path.status, PathStatus::Complete);
    ASSERT_GE(path.corners.size(), 4u);
    EXPECT_NEAR(path.Length(), 2 * std::hypot(5, 3.4f), 0.5f);
    EXPECT_EQ(navigation.CalculatePath({5, 0, 1}, {15, 30, 1}).status, PathStatus::None);

    EXPECT_TRUE(navigation.IsStraightWay({5, 0, 5}, {15, 0, 5}));
    NavigationEdge edge;
    EXPECT_FALSE(navigation.IsStraightWay({5, 0, 2}, {15, 0, 2}, &edge));
    EXPECT_NEAR(edge.point.x, 9.5f, 0.2f);
    EXPECT_LT(edge.normal.x, -0.9f);
    const std::optional<NavigationEdge> near = navigation.NearestEdge({2, 0, 5}, 5);
    ASSERT_TRUE(near);
    EXPECT_NEAR(near->distance, 1.5f, 0.2f);
    EXPECT_FALSE(navigation.NearestEdge({5, 0, 5}, 2));
}

TEST_F(NavigationTest, DoorsOpenAndCloseTheWay) {
    NavigationObstacle& door = Door();
    const auto status = [&] { return navigation.CalculatePath({5, 0, 5}, {15, 0, 5}).status; };
    EXPECT_EQ(status(), PathStatus::Partial);
    world.Tick();
    door.SetEnabled(false);
    EXPECT_EQ(status(), PathStatus::Complete);
    door.Object().SetPosition({10, 1, 7});  // slides into the wall; the obstacle stays in the doorway
    world.Tick();
    EXPECT_EQ(status(), PathStatus::Complete);
    door.SetEnabled(true);
    EXPECT_EQ(status(), PathStatus::Partial);
    door.Object().SetActive(false);
    EXPECT_EQ(status(), PathStatus::Complete);
    Door();  // a door that comes later
    EXPECT_EQ(status(), PathStatus::Partial);
}

TEST_F(NavigationTest, TheWayThroughWhatBreaksIsTheSameWhoeverAskedBefore) {
    // Two panes side by side across the second room, and a crate behind one of them.
    const auto walk = [this](bool askBefore) {
        std::vector<SceneObject*> panes;
        for (const float z : {2.5f, 7.5f}) {
            panes.push_back(&Box({15, 1, z}, {0.2f, 2, 5}, layers::kGlass));
            panes.back()->AddComponent<NavigationObstacle>([](auto& o) { o.SetSize({0.2f, 2, 5}); });
        }
        SceneObject& crate = Box({15.5f, 1, 6}, {0.6f, 2, 2}, layers::kDefault);
        const auto way = [this] { return navigation.CalculatePath({12, 0, 3}, {18, 0, 3}); };
        if (askBefore) EXPECT_EQ(way().status, PathStatus::Partial);
        world.Tick();
        panes[1]->SetActive(false);
        Destroy(crate);
        world.Tick();
        const NavigationPath path = way();
        EXPECT_EQ(path.status, PathStatus::Complete);
        EXPECT_GT(path.Length(), 7) << "the other pane still stands";
        for (SceneObject* pane : panes) Destroy(*pane);
        world.Tick();
        navigation.Rebuild();
        return path.Length();
    };
    EXPECT_EQ(walk(true), walk(false));
}

TEST_F(NavigationTest, SomeGroundIsShunned) {
    Box({5, 0.05f, 5}, {10, 0.1f, 2}, layers::kDefault).AddComponent<NavigationArea>().area = 3;
    Box({15, 0.05f, 5}, {10, 0.1f, 2}, layers::kDefault).AddComponent<NavigationArea>().area =
        NavigationArea::kNotWalkable;
    EXPECT_TRUE(navigation.SamplePosition({5, 0, 5}, 0.3f));
    EXPECT_FALSE(navigation.SamplePosition({5, 0, 5}, 0.3f, kAllAreas & ~(1u << 3)));
    EXPECT_FALSE(navigation.SamplePosition({15, 0, 5}, 0.3f));
    EXPECT_EQ(navigation.CalculatePath({5, 0, 1}, {5, 0, 9}).status, PathStatus::Complete);
    EXPECT_EQ(navigation.CalculatePath({5, 0, 1}, {5, 0, 9}, 1).status, PathStatus::Partial);
}

TEST_F(NavigationTest, DangerIsCrossedOnlyWhereNoWayRoundItIsShort) {
    const auto danger = [&](Vec3 place, float width) {
        SceneObject& object = Create("danger");
        object.SetPosition(place);
        object.AddComponent<NavigationObstacle>([=](auto& obstacle) {
            obstacle.SetSize({width, 1, 2});
            obstacle.area = kDangerArea;
        });
        return Ref(&object);
    };
    const auto length = [&] {
        const NavigationPath path = navigation.CalculatePath({5, 0, 2}, {5, 0, 8});
        EXPECT_EQ(path.status, PathStatus::Complete);
        return path.Length();
    };
    const Ref small = danger({5, 0, 5}, 2);
    EXPECT_GT(length(), 6.2f);
    Destroy(*small);
    danger({5, 0, 5}, 10);
    EXPECT_NEAR(length(), 6, 0.1f);
    danger({15, 0, 0}, 2);
    EXPECT_FALSE(navigation.SamplePosition({15, 0, -0.5f}, 0.3f)) << "it is no ground where there is none";
}

TEST_F(NavigationTest, FollowsTheSceneWhileItIsLoaded) {
    EXPECT_TRUE(navigation.IsStraightWay({5, 0, 5}, {15, 0, 5}));
    Box({10, 1, 5}, {0.2f, 2, 2}, 8);
    EXPECT_FALSE(navigation.IsStraightWay({5, 0, 5}, {15, 0, 5}))
        << "not everything was there the first time";
    world.Tick();
    Box({5, 1, 5}, {0.2f, 2, 2}, 8);
    EXPECT_TRUE(navigation.IsStraightWay({3, 0, 5}, {7, 0, 5}));
    navigation.Rebuild();
    EXPECT_FALSE(navigation.IsStraightWay({3, 0, 5}, {7, 0, 5}));
}

TEST_F(NavigationTest, AgentWalksToItsDestination) {
    NavigationAgent& agent = Agent({5, 0, 1});
    agent.SetSpeed(4);
    ASSERT_TRUE(agent.SetDestination({15, 0, 1}));
    EXPECT_EQ(agent.Status(), PathStatus::Complete);
    const float way = agent.RemainingDistance();
    EXPECT_NEAR(way, 12, 0.5f);
    Pass(1);
    EXPECT_NEAR(agent.RemainingDistance(), way - 3.6f, 0.1f);
    EXPECT_NEAR(glm::length(agent.Velocity()), 4, 0.01f);
    EXPECT_LT(Angle(agent.Object().Forward(), agent.Velocity()), 5);
    agent.SetStopped(true);
    Pass(0.5f);
    const Vec3 stopped = agent.Object().Position();
    Pass(0.5f);
    EXPECT_EQ(agent.Object().Position(), stopped);
    EXPECT_TRUE(agent.HasPath());
    agent.SetStopped(false);
    for (int tick = 0; tick < 270; ++tick) {
        world.Tick();
        const Vec3 at = agent.Object().Position();
        ASSERT_FALSE(std::abs(at.x - 10) < 0.3f && std::abs(at.z - 5) > 0.8f) << "through the wall";
    }
    EXPECT_NEAR(glm::distance(agent.Object().Position(), {15, 0, 1}), 0, 0.05f);
    EXPECT_EQ(agent.Velocity(), kZero);

    agent.SetStoppingDistance(2);
    agent.SetDestination({15, 0, 9});
    Pass(4);
    EXPECT_NEAR(agent.RemainingDistance(), 2, 0.05f);
}

TEST_F(NavigationTest, AgentTakesOverWhatHappensToIt) {
    NavigationAgent& agent = Agent({5, 0, 5});
    agent.SetDestination({15, 0, 5});
    Pass(0.5f);
    agent.Object().SetPosition(agent.Object().Position() + Vec3(0, 0, 0.5f));  // pushed
    world.Tick();
    EXPECT_GT(agent.Object().Position().z, 5.3f);
    agent.SetEnabled(false);  // an attack interrupts it
    agent.Object().SetPosition({2, 0, 2});
    Pass(0.5f);
    EXPECT_EQ(agent.Object().Position(), Vec3(2, 0, 2));
    agent.SetEnabled(true);  // and it walks on
    Pass(6);
    EXPECT_NEAR(agent.Object().Position().x, 15, 0.05f);

    agent.SetEnabled(false);
    agent.SetDestination({5, 0, 5});
    EXPECT_TRUE(agent.PathPending());
    agent.SetEnabled(true);
    EXPECT_FALSE(agent.PathPending());
    Pass(4);
    EXPECT_NEAR(agent.Object().Position().x, 5, 0.05f);

    EXPECT_FALSE(agent.SetDestination({5, 0, 40})) << "no mesh near it";
    EXPECT_EQ(agent.Destination(), Vec3(5, 0, 5));
    ASSERT_TRUE(agent.Warp({15, 0.5f, 5}));
    EXPECT_NEAR(glm::distance(agent.Object().Position(), {15, 0, 5}), 0, 0.01f);
    EXPECT_TRUE(agent.IsOnMesh());
    agent.Object().SetPosition({15, 0, 12});
    EXPECT_FALSE(agent.IsOnMesh());
}

TEST_F(NavigationTest, AgentFindsAnotherWayWhenDoorsMove) {
    NavigationObstacle& door = Door();
    NavigationAgent& agent = Agent({5, 0, 5});
    agent.SetDestination({15, 0, 5});
    EXPECT_EQ(agent.Status(), PathStatus::Partial);
    Pass(3);
    EXPECT_LT(agent.Object().Position().x, 9.9f);
    door.SetEnabled(false);
    Pass(3);
    EXPECT_NEAR(agent.Object().Position().x, 15, 0.05f);
}

TEST_F(NavigationTest, AgentsPassEachOther) {
    std::vector<NavigationAgent*> agents;
    for (int i = 0; i < 6; ++i) {
        const float z = 3 + static_cast<float>(i / 2);
        agents.push_back(&Agent({i % 2 ? 18 : 12, 0, z}));
        agents.back()->SetDestination({i % 2 ? 12 : 18, 0, z});
    }
    float nearest = 10;
    for (int tick = 0; tick < 450; ++tick) {
        world.Tick();
        for (size_t a = 0; a < agents.size(); ++a)
            for (size_t b = 0; b < a; ++b)
                nearest = std::min(
                    nearest, glm::distance(agents[a]->Object().Position(), agents[b]->Object().Position()));
    }
    EXPECT_GT(nearest, 0.45f);
    for (const NavigationAgent* agent : agents) EXPECT_LT(agent->RemainingDistance(), 0.1f);
}

// The agents go both ways through the doorway, so that they also wait for each other.
TEST_F(NavigationTest, NobodyInACrowdShakesHisHead) {
    std::vector<NavigationAgent*> agents;
    for (int i = 0; i < 12; ++i) {
        agents.push_back(&Agent({i % 2 ? 17 : 3, 0, 2.5f + i / 2}));
        agents.back()->SetDestination({i % 2 ? 3 : 17, 0, 5});
    }
    float toAndFro = 0;  // degrees, summed over all agents
    std::vector<float> yaws(agents.size()), turns(agents.size());
    for (int tick = 0; tick < 900; ++tick) {
        world.Tick();
        for (size_t i = 0; i < agents.size(); ++i) {
            const float yaw = ToEuler(agents[i]->Object().Rotation()).y;
            const float turn = DeltaAngle(std::exchange(yaws[i], yaw), yaw);
            const float before = std::exchange(turns[i], turn);
            if (turn * before < 0) toAndFro += std::min(std::abs(turn), std::abs(before));
        }
    }
    EXPECT_LT(toAndFro, 1000);
}

// The body is a little too wide for the mesh, and rubs against the doorposts.
TEST_F(NavigationTest, AgentCarriesItsBody) {
    NavigationAgent& agent = Agent({5, 0, 1});
    agent.Object().AddComponent<CapsuleCollider>([](auto& capsule) { capsule.SetCenter({0, 1, 0}); });
    agent.Object().AddComponent<Rigidbody>([](auto& body) { body.FreezeRotation(); });
    agent.SetSpeed(4);
    agent.SetDestination({15, 0, 1});
    for (int tick = 0; tick < 360; ++tick) {
        world.Tick();
        ASSERT_NEAR(agent.Object().Position().y, 0, 0.02f);
    }
    EXPECT_NEAR(agent.Object().Position().x, 15, 0.05f);
}

// Two agents meet at a corner that both want to cut.
TEST_F(NavigationTest, TwoWhoBarEachOthersWayGetPast) {
    Box({3.5f, 1, 5}, {7, 2, 1}, 8);
    Box({10, 1, 5}, {0.2f, 2, 2}, 8);
    for (int i = 0; i < 100; ++i) {
        const float aside = 0.04f * static_cast<float>(i), ahead = 0.01f * static_cast<float>(i * 37 % 100);
        const Vec3 ends[] = {{2 + aside, 0, 3 + ahead}, {9 - aside, 0, 6 + 2 * ahead}};
        NavigationAgent* agents[2];
        for (int who = 0; who < 2; ++who) {
            agents[who] = &Agent(ends[who]);
            SceneObject& object = agents[who]->Object();
            object.AddComponent<CapsuleCollider>([](auto& capsule) {
                capsule.SetRadius(0.3f);
                capsule.SetCenter({0, 1, 0});
            });
            object.AddComponent<Rigidbody>([](auto& body) { body.FreezeRotation(); });
            agents[who]->SetDestination(ends[1 - who]);
        }
        Pass(8);
        for (const NavigationAgent* agent : agents) {
            EXPECT_LT(agent->RemainingDistance(), 0.1f) << "pair " << i;
            Destroy(agent->Object());
        }
        world.Tick();
    }
}

TEST_F(NavigationTest, ACrowdWalksTheSameWayEachTime) {
    std::vector<Vec3> first;
    for (int run = 0; run < 2; ++run) {
        std::vector<NavigationAgent*> agents;
        for (int i = 0; i < 12; ++i) {
            agents.push_back(&Agent({1 + i % 4, 0, 1 + i / 4}));
            agents.back()->SetDestination({18 - i % 3, 0, 8 - i / 3});
        }
        Pass(4);
        for (size_t i = 0; i < agents.size(); ++i) {
            const Vec3 place = agents[i]->Object().Position();
            if (run == 0) first.push_back(place);
            ASSERT_EQ(place, first[i]) << i;
            Destroy(agents[i]->Object());
        }
        world.Tick();
    }
}

TEST_F(NavigationTest, WalkingAllocatesNothing) {
    std::vector<NavigationAgent*> agents;
    for (int i = 0; i < 10; ++i) agents.push_back(&Agent({1 + i * 0.8f, 0, 2}));
    const auto walk = [&] {
        for (int tick = 0; tick < 400; ++tick) {
            for (size_t i = 0; i < agents.size(); ++i)
                if (tick % 100 == 0) agents[i]->SetDestination({tick % 200 ? 18 : 2, 0, 1 + i * 0.8f});
            world.Tick();
        }
    };
    walk();
    const AllocationCounter allocations;
    walk();
    EXPECT_EQ(allocations.Count(), 0);
}
