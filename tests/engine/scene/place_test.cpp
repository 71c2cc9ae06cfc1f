#include "support/world_test.h"

using namespace engine;

using PlaceTest = WorldTest;

TEST_F(PlaceTest, WhatHangsOnSomethingWithoutSizeStaysWhereItIs) {
    SceneObject& parent = Create("parent");
    parent.SetPosition({1, 2, 3});
    SceneObject& child = parent.AddChild("child");
    child.SetLocalPosition({0, 1, 0});
    parent.SetLocalScale(0);
    child.SetPosition({5, 5, 5});  // the fixture fails at any error that is logged
    EXPECT_EQ(child.Position(), Vec3(1, 2, 3));
    parent.SetLocalScale(1);
    EXPECT_EQ(child.Position(), Vec3(1, 3, 3));
    child.SetPosition({5, 5, 5});
    EXPECT_EQ(child.Position(), Vec3(5, 5, 5));
}
