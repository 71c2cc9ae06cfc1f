#pragma once
#include "engine/math/math.h"
#include "game/base/game.h"

namespace engine {
class Drawing;
}

namespace game {

struct ChestColors {
    Color lid, wood, dark;  // from light to dark
    Color metal, darkMetal;
    Color gem;
    bool isRich = false;  // more metal, and gems on the lid
};

void DrawClosedChest(Drawing& d, const ChestColors& colors);
void DrawOpenChest(Drawing& d, const ChestColors& colors);  // an open, empty chest

}  // namespace game
