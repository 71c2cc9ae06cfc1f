#include <gmock/gmock.h>

#include "engine/tweens/object_tweens.h"

#include "engine/core/random.h"
#include "engine/tweens/curve_path.h"
#include "support/world_test.h"

using namespace engine;

namespace {
class ObjectTweensTest : public WorldTest {
protected:
    SceneObject& parent = Create();
    SceneObject& object = parent.AddChild("moved");
};

MATCHER_P2(Near, expected, distance, "") { return glm::distance(arg, expected) <= distance; }
}  // namespace

TEST_F(ObjectTweensTest, MovesInTheWorldOrInTheParent) {
    parent.SetPosition({0, 0, 100});
    tween::Move(object, {1, 2, 3}, 0.5f);
    Pass(0.5f);
    EXPECT_THAT(object.Position(), Near(Vec3(1, 2, 3), 1e-4f));
    tween::MoveLocalBy(object, {0, 1, 0}, 0.5f);
    Pass(0.5f);
    EXPECT_THAT(object.Position(), Near(Vec3(1, 3, 3), 1e-4f));
}

TEST_F(ObjectTweensTest, TurnsTheShortWayAndSpinsTheLong) {
    object.SetRotation(Yaw(350));
    tween::RotateYaw(object, 20, 1).SetEase(Ease::Linear);
    Pass(0.5f);
    EXPECT_THAT(object.Forward(), Near(Yaw(5) * kForward, 0.01f));
    Pass(0.5f);
    tween::Spin(object, {0, 720, 0}, 1).SetEase(Ease::Linear);
    Pass(0.2f);
    EXPECT_THAT(object.Forward(), Near(Yaw(164) * kForward, 0.01f));
    Pass(0.8f);
    EXPECT_THAT(object.Forward(), Near(Yaw(20) * kForward, 0.01f));
}

TEST_F(ObjectTweensTest, PunchGoesOutSwingsAcrossAndComesBackExactly) {
    object.SetLocalPosition({1, 0, 0});
    tween::PunchPosition(object, {8, 0, 0}, 1, 4);
    float farthest = 0, nearest = 0;
    for (int tick = 0; tick < 90; ++tick) {
        world.Tick();
        farthest = std::max(farthest, object.LocalPosition().x);
        nearest = std::min(nearest, object.LocalPosition().x);
    }
    EXPECT_NEAR(farthest, 9, 0.1f);
    EXPECT_NEAR(nearest, 1 - 6, 0.1f);
    EXPECT_EQ(object.LocalPosition(), Vec3(1, 0, 0));

    tween::PunchScale(object, Vec3(0.5f), 1, 0);  // without vibrato it only goes out and back
    Pass(0.5f);
    EXPECT_THAT(object.LocalScale(), Near(Vec3(1.5f), 0.01f));
    Pass(0.5f);
    EXPECT_EQ(object.LocalScale(), kOne);
}

TEST_F(ObjectTweensTest, ShakeStaysInItsBoundsFadesAndComesBack) {
    object.SetLocalPosition({3, 0, 0});
    tween::ShakePosition(object, 2, {20, 20, 0}, 10);
    float early = 0, late = 0;
    for (int tick = 0; tick < 180; ++tick) {
        world.Tick();
        const Vec3 offset = object.LocalPosition() - Vec3(3, 0, 0);
        EXPECT_LE(std::abs(offset.x), 20);
        EXPECT_EQ(offset.z, 0);
        float& most = tick < 90 ? early : late;
        most = std::max(most, glm::length(offset));
    }
    EXPECT_GT(early, 10);
    EXPECT_LT(late, early);
    EXPECT_EQ(object.LocalPosition(), Vec3(3, 0, 0));
}

TEST_F(ObjectTweensTest, SameSeedShakesTheSameWay) {
    const auto shaken = [&] {
        Random::Seed(7);
        tween::ShakeRotation(object, 1, Vec3(10));
        Pass(0.5f);
        const Quat rotation = object.LocalRotation();
        tween::Kill(&object, true);
        return rotation;
    };
    EXPECT_EQ(shaken(), shaken());
}

TEST_F(ObjectTweensTest, PathGoesThroughItsPointsAtEvenSpeed) {
    const std::vector<Vec3> corners{{0, 0, 0}, {4, 0, 0}, {10, 0, 0}, {10, 0, 10}};
    tween::MoveAlong(object, corners, 2).SetEase(Ease::Linear);
    const float length = CurvePath(corners).Length();
    float closest = 100;
    for (int tick = 0; tick < 180; ++tick) {
        const Vec3 before = object.Position();
        world.Tick();
        EXPECT_NEAR(glm::distance(before, object.Position()), length / 180, length / 180 * 0.05f) << tick;
        closest = std::min(closest, glm::distance(object.Position(), corners[2]));
    }
    EXPECT_LT(closest, length / 180);
    EXPECT_THAT(object.Position(), Near(corners.back(), 1e-4f));

    const CurvePath ring({{0, 0, 0}, {1, 0, 0}, {1, 0, 1}, {0, 0, 1}}, true);
    EXPECT_THAT(ring.At(1), Near(ring.At(0), 1e-4f));
    EXPECT_THAT(ring.At(0.5f), Near(Vec3(1, 0, 1), 0.01f));
}
