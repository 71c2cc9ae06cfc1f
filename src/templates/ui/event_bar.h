#pragma once
#include "game/base/game.h"

namespace engine {
class RectTransform;
}

namespace game {

class UIEventProgressBar;

// The shards of an event's hero, in a bar with his face. It is as wide as the parent's middle and comes into
// view by itself when shards are handed over.
UIEventProgressBar& AddEventProgressBar(RectTransform& parent, Vec2 position);

}  // namespace game
