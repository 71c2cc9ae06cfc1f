#pragma once
#include "engine/scene/scene_object.h"

namespace game {

class ThingCatalogue;

void AddHostages(ThingCatalogue& catalogue);

// One who came along from the last level.
extern const engine::Template kCarriedHostage;

}  // namespace game
