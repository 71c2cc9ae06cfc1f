#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// Particles around the hero's hips; each plays by itself and lasts less than five seconds.
extern const Template kReviveEffect;      // he is back
extern const Template kInvincibleEffect;  // he is back, and cannot be hurt while it shines
extern const Template kLevelUpEffect;

}  // namespace game
