#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

struct FigureLook;

// Builds the two halves of a character with this look, cut at the belt. If he doesn't bleed, the cut shows
// steel.
void BuildPieces(SceneObject& object, const FigureLook& look, bool bleeds);

}  // namespace game
