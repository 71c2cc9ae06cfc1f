#pragma once
#include "game/base/game.h"

namespace game {

class DebugEnemyCollection;

const DebugEnemyCollection& DebugEnemies();

}  // namespace game
