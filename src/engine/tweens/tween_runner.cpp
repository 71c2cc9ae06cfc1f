#include "engine/tweens/tween_runner.h"

#include "engine/core/time.h"
#include "engine/scene/world.h"

namespace engine {

TweenRunner::TweenRunner(World& world) {
    world.At(Phase::Tweens, [this] { Tick(); });
}

void TweenRunner::Tick() {
    const float delta = Time::Delta();
    const size_t count = tweens_.size();  // those made meanwhile begin with the next tick
    for (size_t i = 0; i < count; ++i) {
        TweenState& tween = *tweens_[i];
        if (tween.inSequence_ || tween.Over()) continue;
        tween.GoTo(tween.time_ + (tween.realTime_ ? Time::kTick : delta));
        if (tween.completed_) tween.End();
    }
    std::erase_if(tweens_, [](const auto& tween) { return tween->inSequence_ || tween->over_; });
}

void TweenRunner::Kill(const Tracked& thing, bool complete) {
    const size_t count = tweens_.size();
    for (size_t i = 0; i < count; ++i) {
        TweenState& tween = *tweens_[i];
        if (tween.inSequence_ || tween.Over()) continue;
        if (tween.IsFor(thing)) {
            tween.Kill(complete);
        } else {
            tween.KillParts(thing, complete);
        }
    }
}

bool TweenRunner::IsRunning(const Tracked& thing) const {
    return std::ranges::any_of(tweens_, [&](const auto& tween) {
        return !tween->inSequence_ && !tween->Over() && (tween->IsFor(thing) || tween->HasPart(thing));
    });
}

// --- what tweens are made and found with

namespace detail {
std::pmr::memory_resource* TweenMemory() {
    static auto* memory = new std::pmr::unsynchronized_pool_resource;  // outlives every handle
    return memory;
}

Tween StartTween(const Tracked* target, std::shared_ptr<TweenState> state) {
    state->BindTo(target);
    World::Current().System<TweenRunner>().Add(state);
    return Tween(std::move(state));
}
}  // namespace detail

void tween::Kill(const Tracked* targetOrId, bool complete) {
    if (targetOrId && World::Exists()) World::Current().System<TweenRunner>().Kill(*targetOrId, complete);
}

bool tween::IsRunning(const Tracked* targetOrId) {
    return targetOrId && World::Exists() && World::Current().System<TweenRunner>().IsRunning(*targetOrId);
}

}  // namespace engine
