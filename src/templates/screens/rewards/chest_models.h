#pragma once
#include <span>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// The chests of reward screens, from the plainest to the most splendid, then the small and the big one of the
// ice base. Each stands on a stage and faces the player.
std::span<const Template> ChestModels();

}  // namespace game
