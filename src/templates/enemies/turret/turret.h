#pragma once
#include "templates/enemies/enemy_kinds.h"

namespace game {

extern const EnemyKind kTurret;

}  // namespace game
