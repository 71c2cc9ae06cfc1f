#include "engine/core/enum_name.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {
enum class Fruit { None = -1, Apple, Pear = 7 };
}

TEST(EnumNameTest, GivesEnumeratorsAndNothingElse) {
    EXPECT_EQ(NameOf(Fruit::None), "None");
    EXPECT_EQ(NameOf(Fruit::Pear), "Pear");
    EXPECT_EQ(NameOf(static_cast<Fruit>(3)), "");
    EXPECT_EQ(NameOf(static_cast<Fruit>(3000)), "");
    EXPECT_EQ(EnumByName<Fruit>("Apple"), Fruit::Apple);
    EXPECT_EQ(EnumByName<Fruit>(""), std::nullopt);
    EXPECT_EQ(EnumByName<Fruit>("apple"), std::nullopt);
}
