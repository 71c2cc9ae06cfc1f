#pragma once
#include <vector>

#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/text.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace game {

// Shows how to play: a finger that draws an endless loop.
class UIInfinityLoop final : public Component {
public:
    Ref<CanvasGroup> canvasGroup;
    Ref<RectTransform> finger;
    Ref<Text> dragText;
    float fingerAnimationTime = 2;                // seconds to draw the loop once
    std::vector<Ref<RectTransform>> pathObjects;  // the points of the loop
    float textOpacity = 0.5f;                     // opacity to which the text fades before it comes back
    float textAnimationTime = 2;                  // seconds to fade, and as many to come back

    void Appear();
    void Hide();

    void OnEnabled() override { StartAnimation(); }
    void OnDisabled() override { StopAnimation(); }
    void OnFrame() override;

private:
    void StartAnimation();
    void StopAnimation();

    Sequence appearSequence_;
    // The finger's path is fixed when the animation begins, so it is restarted when the canvas changes.
    Vec2 canvasSizes_{0};
    float canvasScale_ = 0;
};

}  // namespace game
