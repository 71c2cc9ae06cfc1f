#include "game/base/timer_service.h"

#include "engine/core/log.h"
#include "engine/core/time.h"

namespace game {

// --- one timer

float SingletonTimer::Timer::Progress() const { return time > 0 ? Clamp01(timer / time) : 1; }

void SingletonTimer::Timer::Reset() {
    timer = 0;
    enabled = true;
    finished = false;
    fired_ = false;
}

void SingletonTimer::Timer::Advance(float delta) {
    if (!enabled || finished) return;
    if (owned_ && !owner) {
        finished = true;
        return;
    }
    timer += delta;
    if (timer <= time) return;
    finished = !loop;
    fired_ = true;
    if (callBackAction) Guarded(callBackAction, [] { return "in a delayed call"; });
    timer = 0;
}

// --- all of them

TimerHandle SingletonTimer::AddTimer(float timeDelay, Tracked* owner, Action action, bool looped,
                                     float startTimer) {
    auto timer = std::make_shared<Timer>();
    timer->owner = owner;
    timer->owned_ = owner != nullptr;
    timer->callBackAction = std::move(action);
    timer->loop = looped;
    timer->timer = startTimer;
    timer->time = timeDelay;
    if (!instance) {
        Log::Warning("a delayed call was asked for where no SingletonTimer is; it will never come");
        return timer;
    }
    std::vector<TimerHandle>& timers = instance->timers_;
    const auto place = std::find_if(timers.begin(), timers.end(), [](const auto& t) { return t->finished; });
    if (place != timers.end()) {
        *place = timer;
    } else {
        timers.push_back(timer);
    }
    return timer;
}

void SingletonTimer::FinishMyTimers(const Tracked* owner) {
    if (!owner || owner->Expired() || !instance) return;
    for (const TimerHandle& timer : instance->timers_)
        if (timer->owner == owner) timer->Stop();
}

bool SingletonTimer::FindTimer(const TimerHandle& timer) {
    return instance && std::ranges::find(instance->timers_, timer) != instance->timers_.end();
}

void SingletonTimer::OnFrame() {
    const float delta = unscaled ? Time::UnscaledDelta() : Time::Delta();
    // Goes by index, since a call may add timers; those added at the end are advanced in this tick, too.
    for (size_t i = 0; i < timers_.size(); ++i) {
        const TimerHandle timer = timers_[i];
        timer->Advance(delta);
    }
}

// --- cooldown

Cooldown::Cooldown(float time, Tracked* owner, bool ready) : time(time), owner_(owner) {
    if (!ready) Set();
}

bool Cooldown::Ready() const { return timer_ ? timer_->Fired() : ready_; }

void Cooldown::Set() {
    ready_ = false;
    if (timer_ && SingletonTimer::FindTimer(timer_)) {
        timer_->Reset();
        timer_->time = time;
    } else {
        timer_ = SingletonTimer::AddTimer(time, owner_.Get(), nullptr);
    }
}

void Cooldown::Cancel() {
    if (timer_) timer_->Stop();
    timer_ = nullptr;
    ready_ = false;
}

void Cooldown::Stop() {
    if (Waiting()) timer_->enabled = false;
}

void Cooldown::Unstop() {
    if (Waiting()) timer_->enabled = true;
}

bool Cooldown::IsSet() const { return Waiting() && timer_->enabled && timer_->time > 0; }

float Cooldown::GetReadiness() const { return Waiting() ? timer_->Progress() : 1; }

}  // namespace game
