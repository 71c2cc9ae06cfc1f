#include "game/level/layout/level_builder.h"

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "game/level/layout/level_surfaces.h"
#include "game/level/layout/thing_catalogue.h"
#include "support/world_test.h"

using namespace game;

namespace {

LevelLayout Parse(const std::string& rows) {
    return LevelLayout::Parse("{\"plan\": [" + rows + "]}", "a.json");
}

// Each pane as "x z width depth", in centimetres.
std::vector<std::array<int, 4>> Panes(const std::string& rows) {
    std::vector<std::array<int, 4>> panes;
    const auto centimetres = [](float metres) { return static_cast<int>(std::lround(metres * 100)); };
    for (const PlanBlock& pane : PanesOf(Parse(rows)))
        panes.push_back(
            {centimetres(pane.x), centimetres(pane.z), centimetres(pane.width), centimetres(pane.depth)});
    return panes;
}

using LevelBuilder = WorldTest;

}  // namespace

TEST(LevelSurfaces, GlassRunsFromWallToWallAndRoundCorners) {
    using Expected = std::vector<std::array<int, 4>>;
    EXPECT_EQ(Panes(R"("#%%#")"), (Expected{{100, 45, 200, 10}}));
    EXPECT_EQ(Panes(R"(".%%.")"), (Expected{{145, 45, 110, 10}}))
        << "a free pane ends in the middle of its tile";
    EXPECT_EQ(Panes(R"("#%%", "..%", "..#")"), (Expected{{245, 100, 10, 155}, {100, 245, 155, 10}}));
    EXPECT_EQ(Panes(R"(".%.")"), (Expected{{145, 45, 10, 10}}));
}

TEST(LevelSurfaces, FewBlocksCoverTheChosenTiles) {
    const auto blocks =
        BlocksOf(Parse(R"("###", "#.#", "###")"), [](Tile tile) { return tile == Tile::Wall; });
    EXPECT_EQ(blocks.size(), 4u);
    float area = 0;
    for (const PlanBlock& block : blocks) area += block.width * block.depth;
    EXPECT_EQ(area, 8);
}

TEST(LevelSurfaces, TheFloorGoesOnUnderACarpetSoThatNoStreetShowsAtItsEdge) {
    EXPECT_EQ(FloorMesh(Parse(R"(".,.")")).TriangleCount(), 3 * 2);
}

TEST_F(LevelBuilder, APitHoldsWhoWalksButNotWhatFliesAcross) {
    BuildLevel(world.ActiveScene(), Parse(R"("..~~..")"), ThingCatalogue());
    EXPECT_FALSE(Physics::Current().Raycast({0.5f, 0.5f, 0.5f}, kRight, 5));
    SceneObject& walker = Create("walker");
    walker.SetPosition({1, 0.5f, 0.5f});
    walker.AddComponent<SphereCollider>([](SphereCollider& ball) { ball.SetFriction(0); });
    Rigidbody& body = walker.AddComponent<Rigidbody>();
    Pass(0.1f);
    body.SetVelocity({5, 0, 0});
    Pass(1);
    EXPECT_NEAR(walker.Position().x, 1.5f, 0.1f);
    EXPECT_NEAR(walker.Position().y, 0.5f, 0.05f);
}

TEST_F(LevelBuilder, LightOnTheFloorIsHiddenOutsideButNotInTheLifts) {
    BuildLevel(world.ActiveScene(), Parse(R"("#  #", "#  #", "=..=", "=..=", "##  ", "##  ")"),
               ThingCatalogue());
    const auto isHidden = [&](Vec2 place) {
        for (const MeshRenderer* renderer : world.ActiveScene().FindAll<MeshRenderer>()) {
            if (renderer->SharedMaterial()->GetShader().Name() != "hidden") continue;
            const std::vector<Vec3>& corners = renderer->GetMesh()->positions;
            for (size_t i = 0; i < corners.size(); i += 4) {
                const Vec3 from = corners[i], to = corners[i + 3];
                if (place.x > from.x && place.x < to.x && place.y > from.z && place.y < to.z) return true;
            }
        }
        return false;
    };
    for (const Vec2 outside : {Vec2(-2, 3.5f), {6, 3.5f}, {1.5f, -1.5f}, {1.5f, 8.5f}, {2.5f, 0.5f}})
        EXPECT_TRUE(isHidden(outside)) << outside.x << " " << outside.y;
    for (const Vec2 inside : {Vec2(0.5f, 3.5f), {1.5f, 3.5f}, {1.5f, 4.5f}, {0.5f, 0.5f}})
        EXPECT_FALSE(isHidden(inside)) << inside.x << " " << inside.y;
}

TEST(LevelCheck, ASecondExitIsNamedWithItsPlace) {
    ThingCatalogue catalogue;
    catalogue.Add("exit", [](SceneObject&, const ThingSettings&) {});
    const auto check = [&](const std::string& things) {
        CheckLevel(LevelLayout::Parse(R"({"plan": ["...."], "things": [)" + things + "]}", "a.json"),
                   catalogue);
    };
    const std::string exit = R"({"thing": "exit", "at": [1, 0]})";
    EXPECT_NO_THROW(check(exit));
    try {
        check(exit + ", " + exit);
        FAIL() << "only one of them would work";
    } catch (const Error& error) {
        EXPECT_STREQ(error.what(), "a.json: things[1] (exit): thing: expected no second exit");
    }
}
