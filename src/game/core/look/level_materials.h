#pragma once
#include <memory>

#include "engine/render/material.h"
#include "game/base/game.h"

namespace game {

// What every level is painted with. The materials are shared and outlive the levels: a location changes their
// colours.
struct LevelMaterials {
    std::shared_ptr<Material> floor, carpet, wall, wallTop, glass;
    std::shared_ptr<Material> ledge;       // the top of low walls
    std::shared_ptr<Material> foundation;  // below the floor, where it ends
    std::shared_ptr<Material> pit;         // the bottom of pits

    static const LevelMaterials& Shared();
};

}  // namespace game
