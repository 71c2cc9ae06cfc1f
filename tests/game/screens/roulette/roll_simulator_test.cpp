#include "game/screens/roulette/roll_simulator.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/core/time.h"

using namespace game;

TEST(RollSimulator, StopsOnEveryCellItWasToldAndNeverLightsTheOneLeftOut) {
    for (const int cells : {2, 5, 6, 9})
        for (int skip = -1; skip < cells; ++skip)
            for (int target = 0; target < cells; ++target) {
                if (target == skip) continue;
                RollSimulator roll;
                roll.StartRoll(target, skip, cells);
                float seconds = 0;
                bool lit = false;
                for (; !roll.Proceed(engine::Time::kTick); seconds += engine::Time::kTick)
                    lit |= roll.CurrentPosition == skip;
                EXPECT_EQ(roll.CurrentPosition, target) << "of " << cells << " without " << skip;
                EXPECT_FALSE(lit);
                EXPECT_NEAR(seconds, roll.rollTime, 0.05f);
            }
}

TEST(RollSimulator, StartsAsFastAsTheWayTakes) {
    RollSimulator roll;
    roll.StartRoll(2, -1, 6);
    EXPECT_FLOAT_EQ(roll.Speed, 7.25f);  // two laps and 2.5 cells in 4 seconds, evenly slowing down to 0
}
