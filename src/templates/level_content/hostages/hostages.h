#pragma once
#include "engine/scene/scene_object.h"

namespace game {
using engine::SceneObject;

class CageBreaker;
class ThingCatalogue;

void AddHostages(ThingCatalogue& catalogue);

// Bars around whoever the object is.
CageBreaker& AddCage(SceneObject& object);

// One who came along from the last level.
extern const engine::Template kCarriedHostage;

// One of a group. He waits, without a cage, for whoever leads the group to free him.
extern const engine::Template kHeldHostage;

}  // namespace game
