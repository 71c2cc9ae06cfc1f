#pragma once
#include "engine/core/error.h"
#include "engine/math/math.h"

// The game speaks the engine's words without naming it each time.
namespace game {
using namespace engine;
}  // namespace game
