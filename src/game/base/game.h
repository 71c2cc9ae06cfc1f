#pragma once
#include "engine/core/error.h"
#include "engine/math/math.h"

// Lets the game use the engine's names without `engine::`.
namespace game {
using namespace engine;
}  // namespace game
