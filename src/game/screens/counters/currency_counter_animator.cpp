#include "game/screens/counters/currency_counter_animator.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/screens/counters/currency_counter.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {
constexpr float kSlideTime = 0.6f;  // seconds
constexpr float kGlide = 12;        // speed towards a new place: times the remaining distance, per second
}  // namespace

void UICurrencyCounterAnimator::OnCreated() {
    rewardType_ = GetComponent<UICurrencyCounterBase>()->type;
    UISystem::UpdateCounters.Add<&UICurrencyCounterAnimator::UpdateCounter>(this);
}

void UICurrencyCounterAnimator::UpdateCounter(const UIWindow::CounterStates& counterStates) {
    const auto state = std::ranges::find(counterStates, rewardType_, &UIWindow::CounterState::rewardType);
    const bool wanted = state != counterStates.end();
    shouldBeActive_ = wanted && state->IsActive;
    if (wanted) {
        Object().SetSiblingIndex(static_cast<int>(state - counterStates.begin()));
        isAutoHideEnabled_ = state->IsAutoHide;
    }
    if (wanted && state->IsActive && state->IsShowed) {
        if (button) InitButton(*button, *state);
        Object().SetActive(true);
        StartRoutine(Show());
    } else if (isShowing_) {
        Hide();
    } else {
        Object().SetActive(false);
    }
}

void UICurrencyCounterAnimator::InitButton(Button& button, const UIWindow::CounterState& state) {
    button.Clicked.Clear();
    if (state.OnClick) button.Clicked.Add(&button, state.OnClick);
    button.Object().SetActive(state.OnClick != nullptr);
}

Routine UICurrencyCounterAnimator::Show() {
    if (isShowing_) {
        if (autoHide_.Running()) timeBeforeAutoHide_ = std::max(timeBeforeAutoHide_, autoHideDelay);
        co_return;
    }
    isShowing_ = true;
    seenX_.reset();
    Object().SetActive(true);
    const Tween slide = TweenShowingStateSwitch(true);
    co_await slide;
    if (!isShowing_ || IsToStay()) co_return;
    timeBeforeAutoHide_ = autoHideDelay;
    autoHide_.Stop();
    autoHide_ = StartRoutine(ScheduleAutoHide());
}

void UICurrencyCounterAnimator::Hide() {
    autoHide_.Stop();
    isShowing_ = false;
    TweenShowingStateSwitch(false).OnComplete(this, [this] { Object().SetActive(shouldBeActive_); });
}

// When other counters come or go, this one's place in the row jumps, and the panel glides after it.
void UICurrencyCounterAnimator::OnWidgetFrame() {
    const float place = Object().Rectangle()->AnchoredPosition().x;
    if (!seenX_) seenX_ = place;
    *seenX_ += (place - *seenX_) * Clamp01(kGlide * Time::UnscaledDelta());
    counter->SetAnchoredPosition({*seenX_ - place, counter->AnchoredPosition().y});
}

Tween UICurrencyCounterAnimator::TweenShowingStateSwitch(bool isShowing) {
    tween::Kill(counter.Get());
    return tween::MoveAnchored(*counter, 1, isShowing ? 0 : hidePositionY, kSlideTime)
        .SetEase(isShowing ? Ease::OutBack : Ease::InBack);
}

Routine UICurrencyCounterAnimator::ScheduleAutoHide() {
    for (; timeBeforeAutoHide_ > 0; timeBeforeAutoHide_ -= Time::Delta()) co_await NextTick();
    if (!IsToStay()) Hide();  // meanwhile a window that wants the counter may have opened
}

}  // namespace game
