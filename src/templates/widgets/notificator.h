#pragma once
#include "game/base/game.h"
#include "game/widgets/pop_up_notificator.h"

namespace engine {
class RectTransform;
}

namespace game {

// Messages rise from things below the parent.
UIPopUpNotificator& AddNotificator(RectTransform& parent);

}  // namespace game
