#pragma once
#include "game/feel/slow_mo_effect.h"

namespace game {

// The hit that decides a level: the camera comes close, and time slows down.
void ShowLastHit(SlowMoAnimSO::Type slowMo);

}  // namespace game
