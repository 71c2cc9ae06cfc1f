#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}  // namespace engine

namespace game {

// Everything that lies over a level: the stick, the counters of its goal and its boss, announcements, and
// what follows things of the level. Each level scene contains it once.
//
// From the top: the currencies of the shared scene; below them, 150 to 330 units from the edge, the strip of
// the pack or the boss's bar; below that the goal. The middle is the hero's.
void BuildHud(Scene& scene);

}  // namespace game
