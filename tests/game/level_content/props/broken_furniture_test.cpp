#include "game/core/units/breakables_util.h"
#include "game/level/layout/level_layout.h"
#include "game/level/layout/thing_catalogue.h"
#include "support/hero_test.h"
#include "templates/level_content/props/furniture.h"

namespace game {
namespace {

using BrokenFurnitureTest = HeroTest;

TEST_F(BrokenFurnitureTest, ItsPiecesStayInViewWhateverBlowsItUp) {
    constexpr float kEach = 6, kInView = 15;  // metres
    constexpr Vec3 kBlast{0, 0.3f, -1.2f};    // from the middle of each piece of furniture
    ThingCatalogue catalogue;
    AddFurniture(catalogue);
    Vec3 place{-90, 0, 10};
    for (const std::string& name : FurnitureNames()) {
        SceneObject& thing = Create(name);
        thing.SetPosition(place);
        (*catalogue.Find(name))(thing, {});
        place.x += kEach;
    }
    world.Tick(2);
    for (; place.x > -95; place.x -= kEach)
        BreakablesUtil::AoeBreak(place + kBlast, 1.8f, masks::kUnlessIgnored, BreakSource::FromExplosion, 4);
    std::map<Rigidbody*, Vec3> pieces;
    for (Rigidbody* body : world.FindAll<Rigidbody>())
        if (body->Object().Name() == "piece") pieces[body] = body->Object().Position();
    EXPECT_GT(pieces.size(), 50u);
    Pass(1);
    for (const auto& [piece, start] : pieces)
        EXPECT_LT(glm::distance(piece->Object().Position(), start), kInView)
            << FurnitureNames()[static_cast<size_t>((start.x + 90 + kEach / 2) / kEach)];
}

}  // namespace
}  // namespace game
