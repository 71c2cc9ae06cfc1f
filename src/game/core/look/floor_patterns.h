#pragma once
#include <memory>
#include <string>

namespace engine {
class Texture;
}

namespace game {

// The textures of floors and outer walls, in greys that their material colours: "planks", "tiles", "plates"
// or "windows". Null for another name.
std::shared_ptr<engine::Texture> FloorPattern(const std::string& name);

}  // namespace game
