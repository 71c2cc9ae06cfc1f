#pragma once
#include "game/ui/window/window.h"

namespace game {

// A window that shows chests. There is no way back to it once another one has opened.
class UIChestScreen : public UIWindow {};

}  // namespace game
