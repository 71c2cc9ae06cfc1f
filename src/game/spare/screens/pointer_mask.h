#pragma once
#include "game/character/steering.h"

namespace game {

// Lets the player use the stick where a part of the menu lies over it.
class UIPointerMask final : public SteeringArea {};

}  // namespace game
