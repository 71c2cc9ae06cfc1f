#include "engine/math/math.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(MathTest, SpaceIsLeftHandedWithForwardAlongZ) {
    EXPECT_EQ(glm::cross(kUp, kForward), kRight);
    EXPECT_NEAR(glm::distance(Yaw(90) * kForward, kRight), 0, 1e-6f);
    EXPECT_NEAR(glm::distance(AngleAxis(90, kRight) * kForward, -kUp), 0, 1e-6f) << "looks down";
    EXPECT_NEAR(glm::distance(LookRotation({3, 0, 0}) * kForward, kRight), 0, 1e-6f);
}

TEST(MathTest, WhatIsTooShortHasNoDirection) {
    EXPECT_EQ(Normalized(kZero), kZero);
    EXPECT_EQ(Normalized(Vec3(0, 0.9e-5f, 0)), kZero);
    EXPECT_EQ(Normalized(Vec3(0, 1.1e-5f, 0)), kUp);
    EXPECT_EQ(Normalized(Vec2(0)), Vec2(0));
    EXPECT_TRUE(IsFinite(LookRotation(kZero)));
}
