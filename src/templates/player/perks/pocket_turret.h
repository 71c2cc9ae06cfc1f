#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

extern const Template kPocketTurret;  // with a HackerTurretAI

}  // namespace game
