#pragma once
#include <memory>
#include <string>

namespace engine {
class Texture;
}

namespace game {

// What a floor is laid with, in greys that its material dyes: "planks", "tiles" or "plates". Null for another
// name.
std::shared_ptr<engine::Texture> FloorPattern(const std::string& name);

}  // namespace game
