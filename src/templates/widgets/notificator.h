#pragma once
#include "game/base/game.h"
#include "game/widgets/pop_up_notificator.h"

namespace engine {
class RectTransform;
}

namespace game {

// Adds messages that rise over the parent's widgets.
UIPopUpNotificator& AddNotificator(RectTransform& parent);

}  // namespace game
