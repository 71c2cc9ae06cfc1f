#pragma once
#include "game/character/steering.h"

namespace game {

// Lets the stick be used where something of the menu lies over it.
class UIPointerMask final : public SteeringArea {};

}  // namespace game
