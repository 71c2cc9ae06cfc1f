#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// The hero whom the player steers, with all that he consists of. There is one in a level.
void BuildHero(SceneObject& object);

}  // namespace game
