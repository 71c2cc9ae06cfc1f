#pragma once
#include <memory>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

class Buff;

extern const Template kFrozenPerk;  // the cold on the hero, as it grows

// A storm that blows where the camera looks. One is enough.
void AddSnowStorm(Scene& scene);

// What icy streams do to the hero, and a spot of ice that gives it to him until it melts.
std::shared_ptr<Buff> FrostBuff();
extern const Template kFrostSpot;

}  // namespace game
