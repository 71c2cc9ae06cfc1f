#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace engine {
class WorldText;
}

namespace game {

// A word that jumps out of the hero when he reflects a shot, and floats away.
class ReflectionText final : public Component {
public:
    static inline Event<ReflectionText&> EventReleased;  // the text is gone and can be used again

    Ref<WorldText> text;
    Ease scalingEase = Ease::OutBounce;
    float scalingTime = 0.2f;         // seconds
    float delayBeforeFadeOut = 0.1f;  // seconds
    Ease moveUpEase = Ease::InOutQuart;
    float moveUp = 1;  // metres
    Ease alfaFadingEase = Ease::InQuad;
    float animationTime = 0.4f;  // seconds in which the word rises and fades

    void AppearWithAnimation(Vec3 localPosition);

    void OnCreated() override;
    void OnCameraFrame() override;

private:
    void SetAlpha(float alpha);
    Sequence flight_;
    Vec3 scale_{1};
};

}  // namespace game
