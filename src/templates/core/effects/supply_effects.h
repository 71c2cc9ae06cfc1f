#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

extern const Template kMedkitEffect;  // green stars rise around the hero, and he lights up
extern const Template kHealEffect;    // green stars rise around the hero
extern const Template kArmorEffect;   // blue stars rise around the hero, and a band of light runs over him

}  // namespace game
