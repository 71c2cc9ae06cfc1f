#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Covers the screen while the game stands still.
class UIPauseScreen final : public Component {
public:
    void Appear();
    void Return();
};

// Stops the game and lets it go on with the escape key.
class PauseKey final : public Component {
public:
    Ref<UIPauseScreen> screen;
    void OnFrame() override;
};

}  // namespace game
