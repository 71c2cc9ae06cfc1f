#pragma once
#include <memory>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

class Buff;

extern const Template kFrozenPerk;  // shows the cold on the hero

// Adds a snow storm that follows the camera. A second call does nothing.
void AddSnowStorm(Scene& scene);

// The buff that icy sprays give the hero, and a spot of ice on the floor that soon melts. Whoever creates the
// spot must set its buff.
std::shared_ptr<Buff> FrostBuff();
extern const Template kFrostSpot;

}  // namespace game
