#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}  // namespace engine

namespace game {

// Builds the HUD that lies over a level: the stick, the counter of the goal, the boss's bar, announcements,
// and markers that follow things in the level. Each level scene contains it once. From top to bottom: the
// currencies, which belong to the shared scene, and beside them the boss's bar; 140 to 320 canvas units from
// the edge, the strip of the pack's levels; then the goal. The middle stays free for the hero.
void BuildHud(Scene& scene);

}  // namespace game
