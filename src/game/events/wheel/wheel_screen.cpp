#include "game/events/wheel/wheel_screen.h"

#include "engine/render/effects/particle_system.h"
#include "game/ui/transition/ui_tween_factory.h"

namespace game {

void UIWheelRouletteFx::InitParticleSystem(ParticleSystem& effect) {
    effect.playsWhenEnabled = false;
    effect.StopAndClear();
}

void UIWheelRouletteFx::Init() {
    InitParticleSystem(*idle);
    InitParticleSystem(*spin);
}
void UIWheelRouletteFx::PlayIdle() { idle->Play(); }
void UIWheelRouletteFx::StopIdle() { idle->Stop(); }
void UIWheelRouletteFx::PlaySpin() { spin->Play(); }
void UIWheelRouletteFx::StopSpin() { spin->Stop(); }

void UIWheelRouletteScreen::InitEventProgressBar(const UIEventProgressBar::Model& model) {
    eventProgressBar->Object().SetActive(true);
    eventProgressBar->Init(model);
}
void UIWheelRouletteScreen::HideEventProgressBar() { eventProgressBar->Object().SetActive(false); }

void UIWheelRouletteScreen::Init() {
    mainCanvasGroup->alpha = 0;
    Buttons->Init();
    Fx->Init();
}

Routine UIWheelRouletteScreen::ShowAnimation() {
    Object().SetActive(true);
    Buttons->Hide();
    tween::Kill(mainCanvasGroup.Get());
    mainCanvasGroup->alpha = 0;
    const Tween fade = UiTweenFactory::FadeCanvasGroup(*mainCanvasGroup, true);
    co_await SlotContainer->ShowRoutine();
    co_await fade;
    co_await Buttons->ShowRoutine();
    Fx->PlayIdle();
}

Routine UIWheelRouletteScreen::HideAnimation() {
    Fx->StopIdle();
    tween::Kill(mainCanvasGroup.Get());
    co_await UiTweenFactory::FadeCanvasGroup(*mainCanvasGroup, false);
    Object().SetActive(false);
    mainCanvasGroup->alpha = 1;
}

}  // namespace game
