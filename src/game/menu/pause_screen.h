#pragma once
#include <array>
#include <memory>

#include "engine/canvas/image.h"
#include "game/base/game.h"

namespace game {

// Covers the screen while the game stands still.
class UIPauseScreen final : public Component {
public:
    Ref<Image> soundImg;
    std::array<std::shared_ptr<Sprite>, 2> soundSpr;  // on, muted

    void Appear();
    void Return();
    void SwitchSound();

private:
    void ShowSound();
};

// The escape key: back from where the player is, or a pause while he plays.
class PauseKey final : public Component {
public:
    Ref<UIPauseScreen> screen;
    void OnFrame() override;
};

}  // namespace game
