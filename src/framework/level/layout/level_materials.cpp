#include "framework/level/layout/level_materials.h"

namespace game {

const LevelMaterials& LevelMaterials::Shared() {
    static const LevelMaterials materials{
        std::make_shared<Material>("surface", Color::Hex(0xb9c4d8)),
        std::make_shared<Material>("surface", Color::Hex(0x5a6b9a)),
        std::make_shared<Material>("surface", Color::Hex(0x8fa3d4)),
        std::make_shared<Material>("transparent", Color::Hex(0x9fe0ff, 0.35f)),
    };
    return materials;
}

}  // namespace game
