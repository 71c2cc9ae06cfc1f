#include "game/core/look/level_materials.h"

namespace game {

const LevelMaterials& LevelMaterials::Shared() {
    const auto surface = [](uint32_t color) {
        return std::make_shared<Material>("surface", Color::Hex(color));
    };
    static const LevelMaterials materials{
        .floor = surface(0xb9c4d8),
        .carpet = surface(0x7f8fc4),
        .wall = surface(0x5a6b9a),
        .wallTop = surface(0x8fa3d4),
        .glass = std::make_shared<Material>("transparent", Color::Hex(0x9fe0ff, 0.35f)),
        .ledge = surface(0xc98d55),
        .foundation = surface(0x5a6b9a),
        .pit = surface(0x2c3350),
    };
    return materials;
}

}  // namespace game
