#include "game/widgets/warning_fx.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
constexpr float kWarningTime = 2, kFlashTime = 0.25f;  // seconds of a pulse; of a flash, each way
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

// Begins at the present alpha, so that the edges stay lit under constant fire: fast flashes can harm people.
void UIWarningFX::PlayOnce() {
    Object().SetActive(true);
    tween::Kill(image.Get());
    tween::Fade(*image, 1, kFlashTime).OnComplete(this, [this] { isPlaying_ ? Pulse() : FadeOut(); });
}

void UIWarningFX::Stop() {
    if (!std::exchange(isPlaying_, false)) return;
    tween::Kill(image.Get());
    FadeOut();
}

void UIWarningFX::FadeOut() {
    tween::Fade(*image, 0, kFlashTime).SetEase(Ease::InQuad).OnComplete(this, [this] {
        Object().SetActive(false);
    });
}

}  // namespace game
