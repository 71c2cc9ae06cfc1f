#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

struct FigureLook;

// The two halves of somebody who looks so, cut at the belt. Who doesn't bleed is of steel inside.
void BuildPieces(SceneObject& object, const FigureLook& look, bool bleeds);

}  // namespace game
