#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

struct FigureLook;

// The two halves of somebody who looks so, cut at the belt.
void BuildPieces(SceneObject& object, const FigureLook& look);

}  // namespace game
