#include "game/widgets/warning_fx.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
constexpr float kWarningTime = 2, kFlashTime = 0.25f, kWarningFade = 0.25f;  // seconds
}

void UIWarningFX::OnStarted() { Object().SetActive(false); }

void UIWarningFX::Play() {
    if (std::exchange(isPlaying_, true)) return;
    Pulse();
}

void UIWarningFX::Pulse() {
    Object().SetActive(true);
    tween::Kill(image.Get());
    image->SetAlpha(1);
    tween::Fade(*image, 0, kWarningTime).SetEase(Ease::InCubic).SetLoops(kEndless);
}

void UIWarningFX::PlayOnce() {
    Object().SetActive(true);
    tween::Kill(image.Get());
    image->SetAlpha(0);
    tween::Fade(*image, 1, kFlashTime).SetLoops(2, Loop::BackAndForth).OnComplete(this, [this] {
        if (isPlaying_) {
            Pulse();
        } else {
            Object().SetActive(false);
        }
    });
}

void UIWarningFX::Stop() {
    if (!std::exchange(isPlaying_, false)) return;
    tween::Kill(image.Get());
    tween::Fade(*image, 0, kWarningFade).OnComplete(this, [this] { Object().SetActive(false); });
}

}  // namespace game
