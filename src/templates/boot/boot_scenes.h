#pragma once
#include <optional>
#include <string>

#include "game/base/game.h"

namespace engine {
struct SceneRecipe;
}

namespace game {

// How to build the scenes of the start, the benchmark, and kCoreScene; nothing for any other path.
std::optional<SceneRecipe> FindBootScene(const std::string& path);

}  // namespace game
