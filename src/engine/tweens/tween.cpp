#include "engine/tweens/tween.h"

#include <limits>

#include "engine/core/log.h"

namespace engine {
namespace {
// Ticks do not add up to round seconds: this much before its time a tween counts as done.
constexpr double kSlack = 1e-5;
}  // namespace

// --- the engine's side

void TweenState::BindTo(const Tracked* target) {
    target_ = target;
    bound_ = target != nullptr;
}

double TweenState::TotalLength() const {
    return Endless() ? std::numeric_limits<double>::infinity() : delay_ + length_ * loops_;
}

float TweenState::EasedPart(double time) const {
    const float part = length_ > 0 ? static_cast<float>(time / length_) : 1;
    return curve_ ? curve_(part) : Eased(ease_, part, easeTuning_);
}

void TweenState::Call(const Tween::Action& action) {
    if (action) Guarded(action, [] { return "in a callback of a tween"; });
}

bool TweenState::Over() {
    if (!over_ && bound_ && !target_) End(true);
    return over_;
}

void TweenState::End(bool silently) {
    if (over_) return;
    over_ = true;
    EndParts(silently);
    if (!silently) Call(onKill_);
}

void TweenState::Kill(bool complete) {
    if (Over()) return;
    if (complete && !Endless()) GoTo(TotalLength());
    End();
}

void TweenState::ShowAt(double time) {
    const bool backwards = backAndForth_ && loop_ % 2 == 1;
    Guarded([&] { Show(backwards ? length_ - time : time); }, [] { return "in a tween"; });
}

void TweenState::GoTo(double time) {
    if (completed_) return;
    time_ = time;
    if (time_ < delay_) return;
    if (!started_) {
        started_ = true;
        loop_ = 0;
        Call(onStart_);
        if (over_) return;
    }
    if (!begun_) {
        begun_ = true;
        if (Endless() && length_ < kSlack) {
            Log::Error("an endless tween without any length runs only once");
            loops_ = 1;
        }
        Guarded([this] { Begin(); }, [] { return "at the start of a tween"; });
    }
    const double played = time_ - delay_;
    const bool done = !Endless() && played + kSlack >= length_ * loops_;
    const int loop = done ? loops_ - 1 : static_cast<int>(played / length_);
    while (loop_ < loop) {
        ShowAt(length_);
        if (over_) return;
        ++loop_;
        if (!backAndForth_) BeginNextLoop();
    }
    ShowAt(done ? length_ : played - length_ * loop);
    if (over_) return;
    Call(onUpdate_);
    if (over_ || !done) return;
    completed_ = true;
    Call(onComplete_);
}

void TweenState::GoBackTo(double time) {
    completed_ = false;
    time_ = time;
    if (!started_) return;
    const double played = std::max(0.0, time_ - delay_);
    started_ = played > 0;
    loop_ = started_ ? static_cast<int>(played / length_) : 0;
    ShowAt(played - length_ * loop_);
}

// --- the handle

Tween::Action Tween::Owned(const Tracked* owner, Action action) {
    if (!owner) return action;
    return [owner = Ref(owner), action = std::move(action)] {
        if (owner) action();
    };
}

Tween& Tween::SetDelay(float seconds) {
    if (state_) state_->delay_ = std::max(0.0f, seconds);
    return *this;
}

Tween& Tween::SetEase(Ease ease) {
    if (state_) state_->ease_ = ease;
    return *this;
}

Tween& Tween::SetEase(Ease ease, float overshoot) {
    if (state_) state_->easeTuning_.overshoot = overshoot;
    return SetEase(ease);
}

Tween& Tween::SetEase(Ease ease, float amplitude, float period) {
    if (state_) {
        state_->easeTuning_.amplitude = amplitude;
        state_->easeTuning_.period = period;
    }
    return SetEase(ease);
}

Tween& Tween::SetEase(std::function<float(float)> curve) {
    if (state_) state_->curve_ = std::move(curve);
    return *this;
}

Tween& Tween::SetLoops(int count, Loop loop) {
    if (!state_) return *this;
    if (count == 0 || count < kEndless) throw OutOfRangeError("count", "a tween's loops");
    state_->loops_ = count;
    state_->backAndForth_ = loop == Loop::BackAndForth;
    return *this;
}

Tween& Tween::SetRealTime(bool realTime) {
    if (state_) state_->realTime_ = realTime;
    return *this;
}

Tween& Tween::SetId(const Tracked* id) {
    if (state_) state_->id_ = id;
    return *this;
}

Tween& Tween::OnStart(Action action) {
    if (state_) state_->onStart_ = std::move(action);
    return *this;
}

Tween& Tween::OnUpdate(Action action) {
    if (state_) state_->onUpdate_ = std::move(action);
    return *this;
}

Tween& Tween::OnComplete(Action action) {
    if (state_) state_->onComplete_ = std::move(action);
    return *this;
}

Tween& Tween::OnKill(Action action) {
    if (state_) state_->onKill_ = std::move(action);
    return *this;
}

bool Tween::Running() const { return state_ && !state_->Over(); }

float Tween::Duration() const { return state_ ? static_cast<float>(state_->TotalLength()) : 0; }

void Tween::Kill(bool complete) {
    if (const std::shared_ptr<TweenState> state = state_) state->Kill(complete);
}

void Tween::Rewind() {
    if (Running()) state_->GoBackTo(0);
}

}  // namespace engine
