#pragma once
#include "engine/core/ref.h"
#include "game/base/game.h"

namespace engine {
class Mesh;
class MeshRenderer;
class SceneObject;
}  // namespace engine

namespace game {

class LevelEndNode;
class ThingCatalogue;

// What the ends of a level have in common. Each stands in a gap of the wall where the floor plan is left
// blank.
constexpr float kLevelEndWidth = 2, kLevelEndDepth = 2;  // metres

// Adds a lamp or an arrow whose colour tells whether the exit is open. While the exit is locked, LevelEndNode
// also turns it round.
Ref<MeshRenderer> AddSignal(SceneObject& parent, const Mesh& mesh, Vec3 position);
Mesh ExitArrow(float size);
// Adds the floor of a level's end, since the floor plan is blank there.
void AddEndFloor(SceneObject& parent, Vec3 middle);
// Adds the arrows before an exit, the sign over it, the trigger that lets the hero enter, and the collider
// that stops him while the exit is locked.
void AddWayIn(SceneObject& object, LevelEndNode& exit, float height);

void BuildHelicopter(SceneObject& object);

void AddLevelEnds(ThingCatalogue& catalogue);

}  // namespace game
