#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class CanvasGroup;
class Image;
}  // namespace engine

namespace game {

// How warm the hero still is; frost creeps in from the edges of the screen as it falls.
class UITemperatureBar final : public Component {
public:
    Ref<CanvasGroup> canvasGroup;
    Ref<Image> progressBar;
    Ref<CanvasGroup> vignette;

    void UpdateBar(float percent);  // 0 to 1
    void Appear();
    void Disappear();

    void OnStarted() override;
};

}  // namespace game
