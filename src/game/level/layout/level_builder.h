#pragma once
#include "game/level/layout/level_layout.h"

namespace engine {
class Scene;
}

namespace game {

class ThingCatalogue;

// Raises an error for a thing that the catalogue does not know, a second entrance or exit, and an unknown
// mode, so that a broken level is found before the old one is gone.
void CheckLevel(const LevelLayout& layout, const ThingCatalogue& catalogue);

// Puts floor, walls and things into an empty scene.
void BuildLevel(Scene& scene, const LevelLayout& layout, const ThingCatalogue& catalogue);

}  // namespace game
