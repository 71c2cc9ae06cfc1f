#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// Particles around the hero's hips; each plays by itself and lasts less than five seconds.
extern const Template kReviveEffect;      // the hero is revived
extern const Template kInvincibleEffect;  // the hero is revived, and cannot be hurt while it plays
extern const Template kLevelUpEffect;

}  // namespace game
