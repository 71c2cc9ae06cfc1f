#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
class SceneObject;
}  // namespace engine

namespace game {

class HealthBarUI;
class OverheadText;

// Everything that lies over a level: the stick, the counters of its goal and its boss, announcements, and
// what follows things of the level. Each level scene contains it once.
//
// From the top: the currencies of the shared scene; below them, 150 to 330 units from the edge, the strip of
// the pack or the boss's bar; below that the goal. The middle is the hero's.
void BuildHud(Scene& scene);

// --- above a character, in the world
HealthBarUI& AddHealthBar(SceneObject& character);
OverheadText& AddOverheadText(SceneObject& character);

}  // namespace game
