#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

extern const Template kMedkitEffect;  // and he lights up
extern const Template kHealEffect;    // green crosses rise from him
extern const Template kArmorEffect;   // a band of light runs over him

}  // namespace game
