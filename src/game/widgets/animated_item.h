#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// A tile of a shop. The screen resets all of them, then lets them come in one after another.
class AnimatedItemBase : public Component {
public:
    virtual Routine AppearRoutine() = 0;
    virtual void ResetAnimation() = 0;
};

}  // namespace game
