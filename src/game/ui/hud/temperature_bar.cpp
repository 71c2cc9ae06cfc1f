#include "game/ui/hud/temperature_bar.h"

#include "engine/canvas/canvas_tweens.h"

namespace game {

void UITemperatureBar::OnStarted() { canvasGroup->alpha = 0; }

void UITemperatureBar::UpdateBar(float percent) {
    const float warmth = Clamp01(percent);
    progressBar->fillAmount = warmth;
    vignette->alpha = 1 - warmth;
}

void UITemperatureBar::Appear() { tween::Fade(*canvasGroup, 1, 0.5f); }
void UITemperatureBar::Disappear() { tween::Fade(*canvasGroup, 0, 0.3f); }

}  // namespace game
