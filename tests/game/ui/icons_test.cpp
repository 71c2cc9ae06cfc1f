#include "engine/canvas/icons.h"

#include "engine/render/picture.h"
#include "support/menu_test.h"
#include "templates/modes/frozen/robots.h"

using namespace game;

namespace {

// Whether an icon may touch this edge of its picture. Portraits are cut off at the bottom, and one icon fills
// its whole place.
bool MayReach(const std::string& name, char side) {
    if (name == "ice_mountains") return true;
    if (side != 'b') return false;
    for (const char* head : {"outfit_", "boss_", "enemy", "robot_", "any_hero", "person"})
        if (name.starts_with(head)) return true;
    return false;
}

using IconsTest = MenuTest;

TEST_F(IconsTest, NoneIsCutOffAtItsEdge) {
    constexpr int kSide = 256;
    StartLevel();
    Robots();  // also makes the icons on the cards of the robots' levels
    const std::vector<std::string> names = Icons::Names();
    EXPECT_GT(names.size(), 200u);
    for (const std::string& name : names) {
        const Picture picture = Icons::Draw(name, kSide);
        std::string cut;
        for (int i = 0; i < kSide; ++i)
            for (const auto& [side, x, y] :
                 {std::tuple{'l', 0, i}, {'r', kSide - 1, i}, {'t', i, 0}, {'b', i, kSide - 1}})
                if (picture.At(x, y)[3] == 255 && !MayReach(name, side)) cut = side;
        EXPECT_EQ(cut, "") << name;
    }
}

}  // namespace
