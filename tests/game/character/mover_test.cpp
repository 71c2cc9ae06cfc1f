#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "game/character/camera_controller.h"
#include "game/character/character_animations.h"
#include "game/feel/crawling_module.h"
#include "support/hero_test.h"

namespace game {
namespace {

class MoverTest : public HeroTest {};

TEST_F(MoverTest, ADragMovesHimWhereTheFingerWent) {
    struct Case {
        Vec2 way;     // of the finger, in screen widths
        float speed;  // metres a second
        float yaw;
    };
    const float diagonal = 0.08f / std::sqrt(2.0f);
    for (const Case& c :
         {Case{{0, 0.08f}, 7, 0}, Case{{0.08f, 0}, 7, 90}, Case{{0, -0.3f}, 7, 180},
          Case{{-0.045f, 0}, 3.5f, 270}, Case{{diagonal, diagonal}, 7, 45}, Case{{0.011f, 0}, 0.7f, 90}}) {
        SCOPED_TRACE(testing::Message() << "finger " << c.way.x << " " << c.way.y);
        Steer(c.way, 1);
        EXPECT_NEAR(glm::length(Mover().Velocity()), c.speed, 0.02f);
        EXPECT_NEAR(DeltaAngle(YawOfHero(), c.yaw), 0, 0.1f);
        EXPECT_NEAR(glm::distance(Normalized(Velocity()), Yaw(c.yaw) * kForward), 0, 0.02f);
        LetGo();
        Pass(0.1f);
        EXPECT_EQ(Mover().Velocity(), kZero);
        EXPECT_NEAR(DeltaAngle(YawOfHero(), c.yaw), 0, 0.1f) << "he keeps looking where he went";
    }
}

TEST_F(MoverTest, TheDeadZoneHoldsUntilTheFingerHasLeftIt) {
    Steer({0.009f, 0}, 0.5f);
    EXPECT_EQ(Mover().Velocity(), kZero);
    EXPECT_NEAR(YawOfHero(), 0, 0.01f);
    Drag({0.05f, 0});
    Pass(0.5f);
    Drag({0, 0.005f});  // back inside the dead zone: the hero goes on, slowly
    Pass(1);
    EXPECT_NEAR(Mover().Velocity().z, 0.7f, 0.01f);
    Drag({0, 0});  // exactly where the finger came down there is no direction
    Pass(1);
    EXPECT_NEAR(glm::length(Mover().Velocity()), 0, 0.01f);
}

TEST_F(MoverTest, HeStartsAndTurnsWithoutLag) {
    Steer({0, 0.1f}, 0.1f);
    EXPECT_GT(Mover().Velocity().z, 5);
    Drag({0, -0.1f});
    Pass(0.15f);
    EXPECT_LT(Mover().Velocity().z, -4);
    EXPECT_NEAR(YawOfHero(), 180, 1);
}

TEST_F(MoverTest, UpOnTheScreenIsAwayFromTheCamera) {
    CameraController2::instance->AngleY = 90;
    Steer({0, 0.1f}, 1);
    EXPECT_NEAR(YawOfHero(), 90, 0.1f);
    EXPECT_NEAR(Velocity().x, 7, 0.05f);
}

TEST_F(MoverTest, WhatHeRunsUpDoesNotThrowHim) {
    AddBox({0, 0, 3}, {2, 0.8f, 0.8f}).SetRotation(FromEuler({45, 0, 0}));  // lies on its edge
    Steer({0, 0.1f}, 0.1f);
    float highest = 0;
    for (int tick = 0; tick < 90; ++tick) {
        world.Tick();
        highest = std::max(highest, hero.Position().y);
    }
    EXPECT_GT(hero.Position().z, 4);
    EXPECT_LT(highest, 0.8f);
}

TEST_F(MoverTest, APushFades) {
    Mover().PushVelocity = {7, 0, 0};
    for (int step = 1; step <= 10; ++step) {
        Mover().OnPhysicsStep();
        EXPECT_NEAR(Mover().PushVelocity.x, 7 - 35 * Time::Delta() * static_cast<float>(step), 0.01f);
        if (Mover().PushVelocity == kZero) break;
    }
    Mover().PushVelocity = {7, 0, 0};
    const float before = hero.Position().x;
    Pass(0.5f);
    EXPECT_EQ(Mover().PushVelocity, kZero);
    EXPECT_NEAR(hero.Position().x - before, 0.77f, 0.05f);  // 7, 6.3, 5.6 ... m/s, for 0.02 s each
}

TEST_F(MoverTest, FactorsOfHisSpeed) {
    Mover().ForwardSpeedMultiplier = 1.5f;
    Mover().SlowDownSpeedMultiplier = 0.5f;
    Steer({0, 0.1f}, 1);
    EXPECT_NEAR(Velocity().z, 5.25f, 0.02f);
    EXPECT_NEAR(Mover().GetRunSpeed(), 5.25f, 0.001f);
    Mover().ForwardSpeedMultiplier = 0;  // a hero without any speed can't even turn
    Drag({0.1f, 0});
    Pass(0.5f);
    EXPECT_NEAR(glm::length(Velocity()), 0, 0.01f);
    EXPECT_NEAR(YawOfHero(), 0, 0.01f);
}

TEST_F(MoverTest, ATrapDoorHoldsHim) {
    Steer({0, 0.1f}, 0.5f);
    Mover().Activate(true);
    Pass(0.2f);
    EXPECT_FALSE(Mover().Enabled());
    EXPECT_NEAR(glm::length(Velocity()), 0, 0.01f);
    Mover().Activate(false);
    Pass(0.2f);
    EXPECT_NEAR(Velocity().z, 7, 0.05f);
}

TEST_F(MoverTest, SwitchedOffHeStandsStill) {
    Steer({0, 0.1f}, 0.5f);
    EXPECT_EQ(Mover().Animations().Animator().GetFloat("Speed"), 1) << "his legs run";
    Mover().SetEnabled(false);
    const Vec3 place = hero.Position();
    Pass(1);
    EXPECT_LT(glm::distance(hero.Position(), place), 0.1f);
    EXPECT_EQ(Mover().Animations().Animator().GetFloat("Speed"), 0);
    Mover().Body().SetVelocity(kForward);  // as if somebody ran into the hero
    Pass(5);
    EXPECT_LT(glm::distance(hero.Position(), place), 0.1f);
    Mover().SetEnabled(true);
    Drag({0, 0.1f});
    Pass(0.5f);
    EXPECT_NEAR(Velocity().z, 7, 0.05f) << "and nothing holds him back when he runs again";
}

TEST_F(MoverTest, HeGlidesAlongWalls) {
    AddBox({0, 1, 3.5f}, {20, 2, 1});
    Steer({0.1f, 0.1f}, 2);
    EXPECT_NEAR(hero.Position().z, 2.7f, 0.05f);
    EXPECT_GT(hero.Position().x, 7);  // as if the wall were not there
}

TEST_F(MoverTest, ItsCurveMovesTheLegs) {
    CharacterAnimations& animations = Mover().Animations();
    animations.SetMaxRunSpeedAndApply(1.5f);
    EXPECT_FLOAT_EQ(animations.Animator().GetFloat("Speed"), 1.5f);
    animations.RefreshRunSpeed(1);
    EXPECT_FLOAT_EQ(animations.Animator().GetFloat("Speed"), 1);
    animations.SetMaxRunSpeedAndApply(0.5f);
    animations.RefreshRunSpeed(1);  // more than the maximum counts as the maximum
    EXPECT_FLOAT_EQ(animations.Animator().GetFloat("Speed"), 0.5f);
    animations.RefreshRunSpeed(0.25f);
    EXPECT_FLOAT_EQ(animations.Animator().GetFloat("Speed"), animations.legsCurve(0.25f) / 2);
}

// The hero runs about at random for 100,000 ticks, is pushed harder than anything in the game pushes him, and
// runs faster than anything makes him.
TEST_F(MoverTest, HeNeverPassesAWall) {
    constexpr float kRoom = 6;  // from the middle to a wall
    for (const float side : {-1.0f, 1.0f}) {
        AddBox({side * (kRoom + 0.1f), 1, 0}, {0.2f, 2, 2 * kRoom + 0.4f});
        AddBox({0, 1, side * (kRoom + 0.1f)}, {2 * kRoom + 0.4f, 2, 0.2f});
    }
    AddBox({2, 1, 1}, {1, 2, 3});
    AddBox({-3, 1, -2}, {3, 2, 0.2f});
    Touch();
    Bounds seen{hero.Position(), hero.Position()};
    for (int tick = 0; tick < 100000; ++tick) {
        if (tick % 40 == 0) Drag(Random::InsideUnitCircle() * 0.2f);
        if (tick % 300 == 0) Mover().ForwardSpeedMultiplier = Random::Range(1.0f, 3.0f);
        if (tick % 170 == 0) Mover().PushVelocity = Yaw(Random::Range(0.0f, 360.0f)) * Vec3(0, 0, 40);
        world.Tick();
        const Vec3 place = hero.Position();
        ASSERT_LT(std::max(std::abs(place.x), std::abs(place.z)), kRoom) << "in tick " << tick;
        ASSERT_NEAR(place.y, 0, 0.1f) << "in tick " << tick;
        seen.Include(place);
    }
    EXPECT_GT(std::min(seen.Size().x, seen.Size().z), 2 * kRoom - 1) << "he was everywhere";
}

}  // namespace
}  // namespace game
