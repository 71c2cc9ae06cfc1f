#include "game/events/icebase/icebase_screen.h"

#include "game/core/text/localized_constants.h"
#include "game/ui/transition/ui_tween_factory.h"
#include "game/widgets/timer_widget.h"

namespace game {

// --- the next level

void UIIceBaseLevelView::SetPackPosition(int levelIndex, int levelCount) {
    header->text = LocalizedConstants::IceBaseLevelHeader.Format(levelIndex + 1, levelCount);
}

void UIIceBaseLevelView::SetGameMode(game::GameModeType gameModeType, std::shared_ptr<Sprite> bannerSprite) {
    for (const GameModeRootsBinding& binding : gameModeRootsBindings)
        for (const Ref<SceneObject>& root : binding.Roots)
            root->SetActive(binding.GameModeType == gameModeType);
    bannerImage->sprite = std::move(bannerSprite);
}

// --- the screen

void UIIceBaseScreen::Init() {
    screenCanvasGroup->alpha = 0;
    Buttons->Init();
}

void UIIceBaseScreen::SetEventTimer(LocalTimer& timer) { eventTimerWidget->SetTimer(timer); }
void UIIceBaseScreen::SetEventTimerActive(bool isActive) { eventTimerWidget->Object().SetActive(isActive); }

Routine UIIceBaseScreen::ShowAnimation() {
    Object().SetActive(true);
    co_return;
}
Routine UIIceBaseScreen::HideAnimation() {
    // While the wheel's screen fades in over this one, this one stays. Otherwise the level behind them would
    // show for a moment.
    if (screenCanvasGroup->alpha > 0) co_await Seconds(UiTweenFactory::Duration);
    Object().SetActive(false);
}

Routine UIIceBaseScreen::FadeIn(bool animated) {
    tween::Kill(screenCanvasGroup.Get());
    if (animated) {
        co_await UiTweenFactory::FadeCanvasGroup(*screenCanvasGroup, true);
    } else {
        screenCanvasGroup->alpha = 1;
    }
}

Routine UIIceBaseScreen::ShowControlsRoutine() {
    co_await LevelsProgressView->ShowSegmentsRoutine();
    co_await Buttons->ShowRoutine();
}

Routine UIIceBaseScreen::DisappearRoutine() {
    tween::Kill(screenCanvasGroup.Get());
    co_await UiTweenFactory::FadeCanvasGroup(*screenCanvasGroup, false);
}

// --- the explanation

void UIIceBaseOnboardingPopup::SetEventTimer(LocalTimer& timer) { eventTimerWidget->SetTimer(timer); }
void UIIceBaseOnboardingPopup::SetEventTimerActive(bool isActive) {
    eventTimerWidget->Object().SetActive(isActive);
}
Routine UIIceBaseOnboardingPopup::WaitForPlayButtonClickRoutine() { co_await ClickOn(*playButton); }

Routine UIIceBaseOnboardingPopup::ShowAnimation() {
    Object().SetActive(true);
    for (const Ref<CanvasGroup>& part : descriptionCanvasGroups) part->alpha = 0;
    tween::Kill(mainCanvasGroup.Get());
    UiTweenFactory::FadeCanvasGroup(*mainCanvasGroup, true);
    co_await NextTick();
    for (const Ref<CanvasGroup>& part : descriptionCanvasGroups) {
        UiTweenFactory::ScaleFadeActivation(*part, true);
        co_await NextTick();
    }
}

Routine UIIceBaseOnboardingPopup::HideAnimation() {
    for (const Ref<CanvasGroup>& part : descriptionCanvasGroups) tween::Kill(part.Get());
    tween::Kill(mainCanvasGroup.Get());
    co_await UiTweenFactory::FadeCanvasGroup(*mainCanvasGroup, false);
}

}  // namespace game
