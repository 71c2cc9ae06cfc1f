#pragma once
#include "game/base/game.h"

namespace engine {
class World;
}

namespace game {

struct RunOptions;

// Tells the world which scenes there are, makes what outlives them, and asks for the first one.
void StartGame(World& world, const RunOptions& options);

}  // namespace game
