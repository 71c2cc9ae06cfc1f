#pragma once
#include "game/base/game.h"

namespace engine {
class RectTransform;
}

namespace game {

class UIEventProgressBar;

// A bar with the shards of an event's hero and his face. It appears by itself when the player gets shards.
// `position` is measured from the parent's middle.
UIEventProgressBar& AddEventProgressBar(RectTransform& parent, Vec2 position);

}  // namespace game
