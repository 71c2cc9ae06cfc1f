#pragma once
#include <array>
#include <memory>

#include "engine/canvas/image.h"
#include "game/base/game.h"

namespace game {

// Pauses the game and covers the screen until the player goes on.
class UIPauseScreen final : public Component {
public:
    Ref<Image> soundImg;
    std::array<std::shared_ptr<Sprite>, 2> soundSpr;  // on, muted
    Ref<SceneObject> warning;  // in a live event, whose levels can't be gone on with later

    void Appear();
    void Return();
    void SwitchSound();

private:
    void ShowSound();
};

// The escape key: taps the button that leads back, quits a puzzle, or pauses the game while the player plays.
class PauseKey final : public Component {
public:
    Ref<UIPauseScreen> screen;
    void OnFrame() override;
};

}  // namespace game
