#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "game/base/singletons.h"

namespace game {

// Runs the delayed calls of the whole game, once a tick. They end with the scene that this component is in.
//
//     SingletonTimer::AddTimer(0.6f, this, [this] { Explode(); });
class SingletonTimer final : public SingletonMono<SingletonTimer> {
public:
    using Action = std::function<void()>;

    // A delayed call, and the handle to it. Its owner can read it for a countdown, and stop or pause it.
    class Timer {
    public:
        Ref<Tracked> owner;
        Action callBackAction;
        bool enabled = true;  // false: paused
        bool loop = false;
        float timer = 0;  // seconds since the start or the last call
        float time = 0;   // the delay in seconds; the call comes when more than that has passed
        bool finished = false;

        float Progress() const;  // 0 to 1
        float TimeLeft() const { return time - timer; }
        bool Fired() const { return fired_; }  // whether the call came since it was added or reset
        void Stop() { finished = true; }
        void Reset();

    private:
        friend class SingletonTimer;
        void Advance(float delta);
        bool owned_ = false;
        bool fired_ = false;
    };
    using TimerHandle = std::shared_ptr<Timer>;

    bool unscaled = false;  // true: the delays run on while the game is paused or slow

    // Calls the action once after `timeDelay` seconds, or every `timeDelay` seconds. The action may be empty,
    // for a timer that is only read. Once the owner is destroyed the timer ends without a call: name an owner
    // whenever the action uses an object that may be destroyed.
    static TimerHandle AddTimer(float timeDelay, Tracked* owner, Action action, bool looped = false,
                                float startTimer = 0);
    static TimerHandle AddTimer(float timeDelay, Action action, bool looped = false, float startTimer = 0) {
        return AddTimer(timeDelay, nullptr, std::move(action), looped, startTimer);
    }
    // The same for a method: AddTimer<&Mine::Explode>(0.6f, this)
    template <auto Method, typename Owner>
    static TimerHandle AddTimer(float timeDelay, Owner* owner, bool looped = false, float startTimer = 0) {
        return AddTimer(timeDelay, owner, [owner] { (owner->*Method)(); }, looped, startTimer);
    }
    static void FinishMyTimers(const Tracked* owner);
    // Whether the service still holds this timer. It holds a finished one until a new timer takes its place.
    static bool FindTimer(const TimerHandle& timer);

    void OnFrame() override;

private:
    std::vector<TimerHandle> timers_;
};
using TimerHandle = SingletonTimer::TimerHandle;

// A gate that is either ready or waiting for its time to pass.
class Cooldown {
public:
    float time = 0;  // seconds

    Cooldown() = default;
    explicit Cooldown(Tracked* owner) : owner_(owner) {}
    Cooldown(float time, Tracked* owner, bool ready = true);

    bool Ready() const;
    void Set();     // waits from now on, also when it was waiting already
    void Cancel();  // not ready before a later Set() has run its time
    void Stop();    // pauses the waiting
    void Unstop();
    bool IsSet() const;
    float GetReadiness() const;  // 0 to 1

private:
    bool Waiting() const { return timer_ && !timer_->Fired(); }

    Ref<Tracked> owner_;
    TimerHandle timer_;
    bool ready_ = true;
};

}  // namespace game
