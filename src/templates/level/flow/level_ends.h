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

// A lamp that tells whether the exit is open. It looks the same from both ends, as it is turned round.
Ref<MeshRenderer> AddSignal(SceneObject& parent, const Mesh& mesh, Vec3 position);
Mesh ExitArrow(float size);
// Holds whoever stands in the gap.
void AddEndFloor(SceneObject& parent, Vec3 middle);
// The mat before an exit with its arrows, the sign over it, and what holds those who may not enter.
void AddWayIn(SceneObject& object, LevelEndNode& exit, float height);

void BuildHelicopter(SceneObject& object);

void AddLevelEnds(ThingCatalogue& catalogue);

}  // namespace game
