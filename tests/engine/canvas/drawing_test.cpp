#include "engine/canvas/drawing.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(DrawingTest, WhatIsShrunkHasRoomForItsRim) {
    Drawing drawing(100);
    drawing.Shrink(0.8f, {50, 0});
    drawing.Fill(Contour::RoundRect(0, 0, 100, 100, 0), kWhite);
    drawing.Rim(5, kBlack);
    const Picture picture = drawing.Finish();
    const auto sees = [&](int x, int y, int alpha, int red) {
        EXPECT_EQ(picture.At(x, 99 - y)[3], alpha) << x << ", " << y;
        if (alpha > 0) EXPECT_EQ(picture.At(x, 99 - y)[0], red) << x << ", " << y;
    };
    sees(3, 40, 0, 0);  // clear, then the rim, then what was drawn
    sees(8, 40, 255, 0);
    sees(12, 40, 255, 255);
    sees(50, 82, 255, 0);
    sees(50, 87, 0, 0);
}

}  // namespace
}  // namespace engine
