#include "engine/core/random.h"
#include "game/core/play/collision_layers.h"
#include "game/level_content/props/glass.h"
#include "game/player/hero_test.h"
#include "game/road/layout/level_builder.h"
#include "game/road/layout/thing_catalogue.h"

namespace game {
namespace {

using engine::Random;

using BrokenGlassTest = HeroTest;

TEST_F(BrokenGlassTest, HoldsNobodyWhoWalksThroughIt) {
    SetCollisionLayers();
    const auto room = LevelLayout::Parse(
        R"({"plan": [".........", ".........", "..%...%..", "#%%.%.%%#", "..%...%..", ".........", "........."]})",
        "room.json");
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

}  // namespace
}  // namespace game
