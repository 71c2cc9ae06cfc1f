#pragma once
#include "templates/enemies/enemy_kind.h"

namespace game {

extern const EnemyKind kTurret;

}  // namespace game
