#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

extern const Template kFlyingGoo;
extern const Template kTrapSplash;
extern const Template kGooTrap;  // with a BlackgooTrapAI

}  // namespace game
