#include "game/widgets/timer_widget.h"

#include "engine/scene/scene_object.h"

namespace game {

std::string UITimerWidget::DefaultTimeFormat(std::chrono::milliseconds span) {
    return PairTimeFormatter::Format(span, PairTimeFormatFlags::AppendZeroSecondaryValue);
}

void UITimerWidget::SetTimer(LocalTimer& timer, std::string prefix, std::string postfix, TimeFormat format) {
    prefix_ = std::move(prefix);
    postfix_ = std::move(postfix);
    format_ = format ? std::move(format) : DefaultTimeFormat;
    if (timer_) timer_->Ticked.Remove<&UITimerWidget::Redraw>(this);
    timer_ = &timer;
    timer.Ticked.Add<&UITimerWidget::Redraw>(this);
    Redraw();
}

// While the player was away, more time may have passed than was left, so the text stops at 0.
std::string UITimerWidget::FormatRemainingTime() const {
    return format_(std::max(timer_->RemainsTime(), std::chrono::milliseconds(0)));
}
void UITimerWidget::Redraw() { timerText->text = prefix_ + FormatRemainingTime() + postfix_; }
void UITimerWidget::Show() { timerText->Object().SetActive(true); }
void UITimerWidget::Hide() { timerText->Object().SetActive(false); }

}  // namespace game
