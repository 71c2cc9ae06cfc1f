#pragma once
#include <memory>
#include <string>

namespace engine {
class Texture;
}

namespace game {

// What floors are laid with and outer walls are made of, in greys that their material dyes: "planks",
// "tiles", "plates" or "windows". Null for another name.
std::shared_ptr<engine::Texture> FloorPattern(const std::string& name);

}  // namespace game
