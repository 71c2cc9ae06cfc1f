#pragma once
#include <optional>
#include <string>

#include "game/base/game.h"

namespace engine {
struct SceneRecipe;
}

namespace game {

// The scenes that are not levels; nothing for any other path.
std::optional<SceneRecipe> FindBootScene(const std::string& path);

}  // namespace game
