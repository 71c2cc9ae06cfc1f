#pragma once
#include "engine/scene/scene_object.h"

namespace game {
using engine::SceneObject;

class CageBreaker;
class ThingCatalogue;

void AddHostages(ThingCatalogue& catalogue);

// Adds a cage around the character `object`.
CageBreaker& AddCage(SceneObject& object);

// A hostage who comes along from the previous level.
extern const engine::Template kCarriedHostage;

// A hostage of a group. He waits, without a cage, until the group's component frees him.
extern const engine::Template kHeldHostage;

}  // namespace game
