#pragma once
#include "engine/canvas/text.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Enlarges the amount on a card for a moment, to show that it has changed.
class UIRewardItemShaker final : public Component {
public:
    Ref<Text> numberText;
    void Shake();
};

}  // namespace game
