#pragma once
#include "engine/canvas/text.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Makes the amount on a card jump when it changes.
class UIRewardItemShaker final : public Component {
public:
    Ref<Text> numberText;
    void Shake();
};

}  // namespace game
