#include "game/base/run_value.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"

using namespace game;

TEST(RunValueTest, IsKeptOverLevelsAndForgottenByTheNextGame) {
    static RunValue<int> value{3};
    {
        World world;
        EXPECT_EQ(*value, 3);
        value = 5;
        world.SetSceneSource([](const std::string&) { return SceneRecipe{[](Scene&) {}, ""}; });
        world.LoadScene("next");
        world.Tick(2);
        EXPECT_EQ(*value, 5);
    }
    World world;
    EXPECT_EQ(*value, 3);
}
