#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Marks the place at the hero where he holds what he carries.
class CarryPosition final : public Component {};

// Lets something that the hero has just taken fly to where he carries it, from where it was in the world.
void FlyToHim(SceneObject& taken, const Pose& from);

}  // namespace game
