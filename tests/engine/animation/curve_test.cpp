#include "engine/animation/curve.h"

#include <gtest/gtest.h>

#include <limits>
#include <nlohmann/json.hpp>

#include "engine/core/error.h"

using namespace engine;

TEST(Curve, KeepsItsEndValuesOutside) {
    const Curve curve({{1, 5, 3, 3}, {2, 7, 3, 3}});
    EXPECT_EQ(curve(-10), 5);
    EXPECT_EQ(curve(1), 5);
    EXPECT_EQ(curve(2), 7);
    EXPECT_EQ(curve(100), 7);
    EXPECT_EQ(Curve()(0.5f), 0);
    EXPECT_EQ(Curve::Constant(4)(9), 4);
}

TEST(Curve, FollowsItsTangents) {
    EXPECT_FLOAT_EQ(Curve::Linear(0, 10, 4, 30)(1), 15);
    const Curve eased = Curve::EaseInOut(0, 0, 1, 1);
    EXPECT_FLOAT_EQ(eased(0.5f), 0.5f);
    EXPECT_FLOAT_EQ(eased(0.25f), 0.15625f);  // 3t^2 - 2t^3
    // A curve that arrives steeply from below runs under the straight line.
    EXPECT_LT(Curve({{0, 0, 0, 0}, {1, 1, 3, 0}})(0.5f), 0.2f);
}

TEST(Curve, AnInfiniteTangentHoldsTheValueUntilTheNextKey) {
    const float hold = std::numeric_limits<float>::infinity();
    const Curve steps({{0, 1, 0, hold}, {1, 2, hold, hold}, {2, 3, hold, 0}});
    EXPECT_EQ(steps(0.99f), 1);
    EXPECT_EQ(steps(1), 2);
    EXPECT_EQ(steps(1.99f), 2);
    EXPECT_EQ(steps(2), 3);
}

TEST(Curve, SmoothNeverSwingsBeyondItsPoints) {
    const Curve curve = Curve::Smooth({{0, 0}, {0.1f, 1}, {0.9f, 1}, {1, 0.2f}});
    for (float t = 0; t <= 1; t += 0.01f) {
        EXPECT_GE(curve(t), 0);
        EXPECT_LE(curve(t), 1.00001f);
    }
    EXPECT_FLOAT_EQ(curve(0.5f), 1);
}

TEST(Curve, ReadsJson) {
    const auto curve = nlohmann::json::parse("[[0, 1, 0, 1], [2, 3, 1, 0]]").get<Curve>();
    EXPECT_FLOAT_EQ(curve(1), 2);
    EXPECT_THROW(nlohmann::json::parse("[[0]]").get<Curve>(), Error);
    EXPECT_THROW(nlohmann::json::parse("7").get<Curve>(), Error);
}
