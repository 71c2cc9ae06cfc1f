#include "engine/core/random.h"
#include "engine/physics/ray_fan.h"
#include "physics_test.h"

using namespace engine;

class QueryTest : public PhysicsTest {
protected:
    static std::vector<std::string> Names(std::span<const RayHit> hits) {
        std::vector<std::string> names;
        for (const RayHit& hit : hits) names.push_back(hit.collider->Object().Name());
        return names;
    }
};

TEST_F(QueryTest, RayFindsTheNearestSurfaceOfEveryShape) {
    struct Case {
        const char* name;
        std::function<void(SceneObject&)> build;
        float distance;
    };
    const Case cases[] = {
        {"box", [](SceneObject& o) { o.AddComponent<BoxCollider>().SetSize({1, 1, 2}); }, 9},
        {"sphere", [](SceneObject& o) { o.AddComponent<SphereCollider>().SetRadius(1.5f); }, 8.5f},
        {"capsule, side", [](SceneObject& o) { o.AddComponent<CapsuleCollider>().SetRadius(0.3f); }, 9.7f},
        {"capsule, tip",
         [](SceneObject& o) { o.AddComponent<CapsuleCollider>().SetDirection(CapsuleCollider::Axis::Z); }, 9},
        {"moved centre", [](SceneObject& o) { o.AddComponent<BoxCollider>().SetCenter({0, 0, 3}); }, 12.5f},
        {"scaled",
         [](SceneObject& o) {
             o.SetLocalScale({2, 2, 4});
             o.AddComponent<BoxCollider>();
         },
         8},
        {"turned",
         [](SceneObject& o) {
             o.SetRotation(Yaw(90));
             o.AddComponent<BoxCollider>().SetSize({6, 1, 1});
         },
         7},
    };
    for (const Case& c : cases) {
        SceneObject& object = Create(c.name);
        object.SetPosition({5, 2, 10});
        c.build(object);
        RayHit hit;
        ASSERT_TRUE(physics.Raycast({5.1f, 2.1f, 0}, {0, 0, 7}, hit)) << c.name;
        EXPECT_NEAR(hit.distance, c.distance, 0.04f) << c.name;
        EXPECT_NEAR(hit.point.z, hit.distance, 1e-3f) << c.name;
        EXPECT_LT(hit.normal.z, -0.9f) << c.name;
        EXPECT_EQ(&hit.collider->Object(), &object) << c.name;
        EXPECT_TRUE(hit.collider->Raycast({5.1f, 2.1f, 0}, kForward, hit)) << c.name;
        EXPECT_FALSE(physics.Raycast({5.1f, 2.1f, 0}, kForward, c.distance - 0.1f)) << c.name;
        EXPECT_FALSE(physics.Raycast({5.1f, 2.1f, 0}, -kForward)) << c.name;
        object.SetActive(false);
        EXPECT_FALSE(physics.Raycast({5.1f, 2.1f, 0}, kForward)) << c.name;
    }
}

TEST_F(QueryTest, RaysSeeOnlyWhatTheMaskAndTheRulesAllow) {
    RayHit hit;
    Box({0, 0, 2}, kOne, layers::kIgnored);
    Box({0, 0, 4}).SetTrigger(true);
    Box({0, 0, 6}, kOne, layers::kGlass);
    Box({0, 0, 8}, kOne, 12);
    ASSERT_TRUE(physics.Raycast(kZero, kForward, hit));
    EXPECT_NEAR(hit.distance, 5.5f, 1e-3f) << "neither layer 2 nor triggers by default";
    ASSERT_TRUE(physics.Raycast(kZero, kForward, hit, 100, masks::kAll));
    EXPECT_NEAR(hit.distance, 1.5f, 1e-3f);
    ASSERT_TRUE(physics.Raycast(kZero, kForward, hit, 100, 1053440));
    EXPECT_NEAR(hit.distance, 7.5f, 1e-3f);
    EXPECT_EQ(masks::kWalls, 1053440u);
    EXPECT_EQ(masks::kWallsAndGlass, 1086208u);

    hit.collider->Object().SetLayer(10);
    EXPECT_FALSE(physics.Raycast(kZero, kForward, hit, 100, masks::kWalls))
        << "the layer of the moment counts";

    EXPECT_FALSE(physics.Raycast(kZero, kZero, hit));
    EXPECT_FALSE(physics.Raycast({0, 0, 8}, kForward, hit)) << "a ray does not hit what it starts in";
    ExpectErrors();
    EXPECT_FALSE(physics.Raycast(kZero, Vec3(NAN), hit));
}

TEST_F(QueryTest, AllHitsComeNearestFirst) {
    for (const int i : {3, 1, 4, 2, 5}) Box({0, 0, 2.0f * i}).Object().SetName(std::to_string(i));
    const auto names = [](std::span<const RayHit> hits) { return Names(hits); };
    using testing::ElementsAre;
    EXPECT_THAT(names(physics.RaycastAll(kZero, kForward)), ElementsAre("1", "2", "3", "4", "5"));
    EXPECT_THAT(names(physics.RaycastAll(kZero, kForward, 7)), ElementsAre("1", "2", "3"));
    std::array<RayHit, 3> buffer;
    ASSERT_EQ(physics.RaycastAll(kZero, kForward, buffer), 3);
    EXPECT_THAT(names(buffer), ElementsAre("1", "2", "3")) << "a small buffer holds the nearest";
    Box({0, 0, 50}, kOne, 9), Box({0, 0, 50}, kOne, 9);
    buffer[1] = {};
    ASSERT_EQ(physics.RaycastAll(kZero, kForward, std::span(buffer).first(1), 100, MaskOf(9)), 1);
    EXPECT_FALSE(buffer[1].collider) << "nothing is written behind a full buffer, however near";
}

TEST_F(QueryTest, SphereCastStopsWhereTheBallTouches) {
    Box({0, 0, 5});
    RayHit hit;
    ASSERT_TRUE(physics.SphereCast({0.8f, 0, 0}, 0.5f, kForward, hit));
    EXPECT_NEAR(hit.distance, 4.5f - 0.4f, 0.02f);
    EXPECT_NEAR(hit.point.x, 0.5f, 0.02f);
    EXPECT_NEAR(hit.point.z, 4.5f, 0.02f);
    EXPECT_FALSE(physics.SphereCast({1.1f, 0, 0}, 0.5f, kForward, hit));
    EXPECT_FALSE(physics.SphereCast({0, 0, 4.2f}, 0.5f, kForward, hit)) << "it starts inside";
}

TEST_F(QueryTest, OverlapsAreExact) {
    Collider& corner = Box({1, 0, 1});
    Collider& ball = Ball({-1, 0, 0});
    Box({0, 0, 0}, {0.5f, 0.5f, 0.5f}).SetTrigger(true);
    using testing::ElementsAre, testing::IsEmpty;
    EXPECT_THAT(physics.OverlapSphere(kZero, 0.6f), ElementsAre(&ball));
    EXPECT_THAT(physics.OverlapSphere(kZero, 0.72f), ElementsAre(&corner, &ball));
    EXPECT_THAT(physics.OverlapSphere(kZero, 0.68f), ElementsAre(&ball))
        << "its box is near, its corner is not";
    EXPECT_THAT(physics.OverlapSphere(kZero, 5, MaskOf(9)), IsEmpty());
    EXPECT_THAT(physics.OverlapBox(kZero, {0.55f, 0.1f, 0.1f}), ElementsAre(&ball));
    EXPECT_THAT(physics.OverlapBox(kZero, {0.75f, 0.1f, 0.1f}, Yaw(-45)), ElementsAre(&corner));
    std::array<Collider*, 1> buffer;
    EXPECT_EQ(physics.OverlapSphere(kZero, 5, buffer), 1);
    EXPECT_EQ(buffer[0], &corner);
}

TEST_F(QueryTest, EachColliderOfABodyHasItsOwnLayer) {
    SceneObject& figure = Create("figure");
    figure.SetLayer(layers::kCharacters);
    figure.AddComponent<BoxCollider>();
    SceneObject& head = figure.AddChild("head");
    head.SetLocalPosition({0, 2, 0});
    head.SetLayer(layers::kSniperHeads);
    head.AddComponent<SphereCollider>();
    figure.AddComponent<Rigidbody>([](auto& body) { body.SetGravity(false); });
    figure.SetPosition({0, 0, 5});

    RayHit hit;
    EXPECT_FALSE(physics.Raycast(kZero, kForward, hit, 100, MaskOf(layers::kSniperHeads)));
    ASSERT_TRUE(physics.Raycast({0, 2, 0}, kForward, hit, 100, MaskOf(layers::kSniperHeads)));
    EXPECT_EQ(&hit.collider->Object(), &head);
    EXPECT_EQ(hit.collider->Body(), figure.GetComponent<Rigidbody>());
    EXPECT_NEAR(hit.distance, 4.5f, 1e-3f);
}

TEST_F(QueryTest, TrianglesOfASurfaceFaceOutward) {
    for (Collider* collider :
         {static_cast<Collider*>(&Box({3, 0, 0}, {1, 2, 3})), static_cast<Collider*>(&Ball({-3, 0, 0}))}) {
        std::vector<Vec3> points;
        collider->AppendTriangles(points);
        ASSERT_GE(points.size(), 36u);
        for (size_t i = 0; i < points.size(); i += 3) {
            const Vec3 normal = glm::cross(points[i + 1] - points[i], points[i + 2] - points[i]);
            EXPECT_GT(glm::dot(normal, points[i] - collider->Object().Position()), 0);
        }
    }
}

TEST_F(QueryTest, FanFindsWhatSingleRaysFind) {
    Random::Seed(3);
    for (int i = 0; i < 60; ++i) {
        const Vec3 place(Random::Range(-9.0f, 9.0f), Random::Range(0.0f, 2.0f), Random::Range(-9.0f, 9.0f));
        const Vec3 size(Random::Range(0.2f, 2.0f), Random::Range(0.5f, 2.0f), Random::Range(0.2f, 2.0f));
        Collider& thing = i % 3 == 0 ? static_cast<Collider&>(Ball(place)) : Box(place, size);
        thing.Object().SetRotation(Yaw(Random::Range(0.0f, 360.0f)));
        if (i % 4 == 0) thing.Object().SetLayer(layers::kSmoke);
    }
    Physics& physics = Physics::Current();
    const LayerMask mask = MaskOf(layers::kDefault);
    RayFan fan;
    int hits = 0;
    for (const Vec3 origin : {Vec3(0, 1, 0), Vec3(3, 0.5f, -4), Vec3(-12, 1, 0)}) {
        fan.LookAround(origin, 8, mask);
        for (float yaw = -200; yaw < 400; yaw += 1.7f) {
            RayHit single;
            const bool hit = physics.Raycast(origin, Yaw(yaw) * kForward, single, 8, mask);
            const std::optional<float> distance = fan.Cast(yaw);
            ASSERT_EQ(distance.has_value(), hit) << yaw;
            if (hit) ASSERT_NEAR(*distance, single.distance, 1e-3f) << yaw;
            hits += hit;
        }
    }
    EXPECT_GT(hits, 200);
}
