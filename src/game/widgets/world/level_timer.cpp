#include "game/widgets/world/level_timer.h"

#include "engine/canvas/image.h"
#include "game/widgets/world/world_widget.h"

namespace game {

void UITimer::Setup(Vec3 worldPosition, TimerHandle timer) {
    ingameTransform_ = nullptr;
    ingamePosition_ = worldPosition;
    timer_ = std::move(timer);
}

void UITimer::Setup(SceneObject& ingameTransform, Vec3 localPosition, TimerHandle timer) {
    ingameTransform_ = &ingameTransform;
    ingamePosition_ = localPosition;
    timer_ = std::move(timer);
}

void UITimer::SetupVisual(bool reversed, bool clockwise, bool blinking, Color timerColor) {
    reversed_ = reversed;
    blinking_ = blinking;
    fillImage->fillClockwise = clockwise;
    fillImage->color = timerColor;
}

void UITimer::OnStarted() { SpringUp(Object()); }

void UITimer::OnWidgetFrame() {
    PlaceOver(Object(), (ingameTransform_ ? ingameTransform_->Position() : kZero) + ingamePosition_);
    // The clock shrinks with its target, as when the hero goes down a hatch.
    if (ingameTransform_) backImage->Object().Parent()->SetLocalScale(ingameTransform_->LocalScale());
    const float progress = timer_->Progress();
    fillImage->fillAmount = reversed_ ? 1 - progress : progress;
    if (blinking_ && timer_->TimeLeft() < TimeOfBlinkStart) Blink();
    if (timer_->finished) Destroy(Object());
}

void UITimer::Blink() {
    const int phase = static_cast<int>(timer_->TimeLeft() / BlinkPeriod);  // 0 is the last one
    for (const Ref<Image>& image : {backImage, fillImage}) {
        image->SetEnabled(phase % 2 == 0);
        image->SetAlpha(phase == 0 ? 0.5f : 1);
    }
}

void UITimerHostageGroup::PlayBounce() {
    if (!std::exchange(isBounced_, true)) bounceEvent();
}

void UITimerHostageGroup::ActivateArrow(bool isActive) {
    if (arrow->ActiveSelf() != isActive) arrow->SetActive(isActive);
}

}  // namespace game
