#pragma once
#include "game/base/game.h"

namespace game {

Vec3 HeroPlace();  // where the hero stands; there must be one

}  // namespace game
