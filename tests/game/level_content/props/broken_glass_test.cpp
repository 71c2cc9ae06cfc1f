#include "engine/core/random.h"
#include "engine/navigation/navigation.h"
#include "game/core/play/collision_layers.h"
#include "game/level/layout/level_builder.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/props/glass.h"
#include "support/hero_test.h"

namespace game {
namespace {

using engine::Random;

using BrokenGlassTest = HeroTest;

TEST_F(BrokenGlassTest, HoldsNobodyWhoWalksThroughIt) {
    SetCollisionLayers();
    const auto room = LevelLayout::Parse(
        R"({"plan": [".........", ".........", "..%...%..", "#%%.%.%%#", "..%...%..", ".........", "........."]})",
        "room.json");
    Navigation::Current().SetSettings({.radius = 1, .cellSize = 1});  // coarse, as nobody needs a path
    for (int i = 0; i < 30; ++i) {
        BuildLevel(world.ActiveScene(), room, ThingCatalogue());
        const Vec3 from{Random::Range(1.5f, 7.5f), 0, 0.5f}, to{Random::Range(1.5f, 7.5f), 0, 6.5f};
        Mover().Body().Teleport(from);
        world.Tick(9);
        for (GlassScript* pane : world.FindAll<GlassScript>())
            pane->Break(pane->Object().Position() + kUp, Random::Chance(0.5f) ? kForward : -kForward);
        Pass(Random::Range(0.0f, 1.5f));  // the pieces fall, and sink later
        Touch();
        const auto arrived = [&] { return glm::distance(hero.Position(), to) < 0.4f; };
        for (int tick = 0; tick < 4 * Time::kTicksPerSecond && !arrived(); ++tick) {
            const Vec3 way = to - hero.Position();
            Drag(Normalized(Vec2(way.x, way.z)) * 0.2f);
            world.Tick();
        }
        LetGo();
        EXPECT_TRUE(arrived()) << hero.Position().x << " " << hero.Position().z;
        Destroy(*world.ActiveScene().Find("level"));
        Pass(4);
    }
}

TEST_F(BrokenGlassTest, GuardsFollowThroughItWhoeverAskedForAWayBefore) {
    const auto room = LevelLayout::Parse(
        R"({"plan": [".......", ".......", "#%%%%##", ".......", "......."]})", "room.json");
    const auto wayThrough = [&](bool askBefore) {
        BuildLevel(world.ActiveScene(), room, ThingCatalogue());
        Navigation::Current().Rebuild();  // the mesh was made before the room was there
        const auto way = [] { return Navigation::Current().CalculatePath({1.5f, 0, 0.5f}, {1.5f, 0, 4.5f}); };
        if (askBefore) EXPECT_GT(way().Length(), 5.2f) << "round the wall";
        world.Tick(2);
        for (GlassScript* pane : world.FindAll<GlassScript>())
            pane->Break(pane->Object().Position(), kForward);
        Pass(5);
        const float length = way().Length();
        Destroy(*world.ActiveScene().Find("level"));
        world.Tick();
        return length;
    };
    const float length = wayThrough(false);
    EXPECT_LT(length, 5) << "through the window";
    EXPECT_EQ(wayThrough(true), length);
}

}  // namespace
}  // namespace game
