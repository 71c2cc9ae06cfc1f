#pragma once
#include <optional>
#include <string>

#include "game/base/game.h"

namespace engine {
struct SceneRecipe;
}

namespace game {

// How to build a scene that is not a level; nothing for any other path.
std::optional<SceneRecipe> FindBootScene(const std::string& path);

}  // namespace game
