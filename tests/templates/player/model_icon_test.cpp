#include "templates/player/items/model_icon.h"

#include <gtest/gtest.h>

#include "engine/canvas/drawing.h"
#include "engine/render/mesh_shapes.h"

using namespace engine;

namespace game {
namespace {

// Two boards that stick in each other: each end of the picture shows the one that is nearer there.
TEST(ModelIconTest, ShowsWhatIsNearestAtEachPlace) {
    const Mesh board = shapes::Box({0.02f, 0.6f, 2});
    Mesh model;
    model.Add(Mesh(board).Paint(Color::Hex(0xff0000)), kZero, {0, 20, 0});
    model.Add(Mesh(board).Paint(Color::Hex(0x0000ff)), kZero, {0, -20, 0});
    Drawing drawing(100);
    DrawModel(drawing, model);
    const Picture picture = drawing.Finish();

    const Vec2 along = Normalized(Vec2(0.82f, 0.57f)), across(-along.y, along.x);  // to the upper right
    const auto isRed = [&](float way, float aside) {
        const Vec2 place = Vec2(50) + along * way + across * aside;
        const uint8_t* pixel = picture.At(static_cast<int>(place.x), 99 - static_cast<int>(place.y));
        return pixel[0] > pixel[2];
    };
    const bool first = isRed(-25, 0);
    for (const float way : {8.0f, 16.0f, 25.0f})
        for (const float aside : {-7.0f, 0.0f, 7.0f}) {
            EXPECT_EQ(isRed(-way, aside), first) << way << " " << aside;
            EXPECT_NE(isRed(way, aside), first) << way << " " << aside;
        }
}

}  // namespace
}  // namespace game
