#pragma once
#include <functional>
#include <initializer_list>
#include <memory>
#include <memory_resource>
#include <type_traits>

#include "engine/core/ref.h"
#include "engine/math/math.h"
#include "engine/routines/routine.h"
#include "engine/tweens/ease.h"

// A change that takes its time: a door slides, a picture fades, a number counts up.
//
//     tween::Move(door, open, 0.5f).SetEase(Ease::OutBack).OnComplete([this] { Unlock(); });
//     tween::Value(this, 0, 100, 1.0f, [this](float percent) { ShowPercent(percent); });
//     co_await tween::Scale(icon, 1.2f, 0.1f);
//     tween::Kill(&icon);
//
// Ready-made ones for scene objects are in object_tweens.h; several in a row or side by side are a Sequence.
namespace engine {

class TweenState;

enum class Loop : uint8_t { Restart, BackAndForth };
inline constexpr int kEndless = -1;

// A started tween; copies refer to the same one, and dropping the handle does not stop it. It first moves in
// the tween phase after it was made, so it can still be set up until then. It runs on while its target is
// inactive. When the target is destroyed, it ends without any callback.
class Tween {
public:
    using Action = std::function<void()>;

    Tween() = default;  // no tween: calls to it do nothing
    explicit Tween(std::shared_ptr<TweenState> state) : state_(std::move(state)) {}

    Tween& SetDelay(float seconds);
    Tween& SetEase(Ease ease);                                 // Ease::OutQuad if this is never called
    Tween& SetEase(Ease ease, float overshoot);                // for the Back eases
    Tween& SetEase(Ease ease, float amplitude, float period);  // for the Elastic eases
    Tween& SetEase(std::function<float(float)> curve);         // from fraction of time to fraction of change
    Tween& SetLoops(int count, Loop loop = Loop::Restart);     // or kEndless; the delay is waited for once
    Tween& SetRealTime(bool realTime = true);                  // runs on while the game is paused or slow
    Tween& SetId(const Tracked* id);  // lets tween::Kill and IsRunning find it by this, as by its target

    // Each call replaces the last callback. One with an owner isn't called once the owner is destroyed.
    Tween& OnStart(Action action);  // after the delay, before the first value is read
    Tween& OnUpdate(Action action);
    Tween& OnComplete(Action action);
    Tween& OnKill(Action action);  // when it ends, completed or killed
    Tween& OnStart(const Tracked* owner, Action action) { return OnStart(Owned(owner, std::move(action))); }
    Tween& OnUpdate(const Tracked* owner, Action action) { return OnUpdate(Owned(owner, std::move(action))); }
    Tween& OnComplete(const Tracked* owner, Action action) {
        return OnComplete(Owned(owner, std::move(action)));
    }
    Tween& OnKill(const Tracked* owner, Action action) { return OnKill(Owned(owner, std::move(action))); }

    bool Running() const;
    float Duration() const;  // seconds with delay and loops; infinite for an endless one
    // `complete` first takes the tween to its end, with the callbacks on the way; an endless one ends where
    // it is.
    void Kill(bool complete = false);
    // Puts everything back to where the tween found it; from there it runs again, delay included.
    void Rewind();

    // Waits until the tween ends, completed or killed.
    auto operator co_await() const;

protected:
    static Action Owned(const Tracked* owner, Action action);
    std::shared_ptr<TweenState> state_;
    friend class Sequence;
};

class WaitForTween final : public Wait {
public:
    explicit WaitForTween(Tween tween) : tween_(std::move(tween)) {}
    bool await_ready() const { return !tween_.Running(); }
    bool Done() override { return !tween_.Running(); }

private:
    Tween tween_;
};
inline auto Tween::operator co_await() const { return WaitForTween(*this); }

// Plays tweens one after another and side by side. A tween that was added no longer runs by itself. The
// sequence as a whole has no ease.
//
//     Sequence pulse(this);
//     pulse.Append(tween::Scale(heart, 1.2f, 0.2f)).Append(tween::Scale(heart, 1, 0.1f)).AppendInterval(1);
//     pulse.SetLoops(kEndless);
class Sequence : public Tween {
public:
    Sequence() = default;
    explicit Sequence(const Tracked* target);  // ends with the target; null for none

    Sequence& Append(const Tween& tween);                 // at the end
    Sequence& Join(const Tween& tween);                   // beside the one added last
    Sequence& Insert(float seconds, const Tween& tween);  // at a time since the start
    Sequence& AppendInterval(float seconds);
    Sequence& AppendCallback(Action action);
    Sequence& InsertCallback(float seconds, Action action);
};

// The running tween behind the handles. Subclasses say what it changes.
class TweenState {
public:
    explicit TweenState(float seconds) : length_(seconds > 0 ? seconds : 0) {}
    virtual ~TweenState() = default;
    TweenState(const TweenState&) = delete;
    TweenState& operator=(const TweenState&) = delete;
    void BindTo(const Tracked* target);

protected:
    friend class Tween;
    friend class TweenRunner;
    friend class SequenceState;

    virtual void Begin() = 0;            // reads where things stand, once
    virtual void Show(double time) = 0;  // puts things where they are at this time within a loop
    float EasedPart(double time) const;  // fraction of the change done at this time within a loop
    static void Call(const Tween::Action& action);

    // Overridden by sequences, which hold other tweens.
    virtual void BeginNextLoop() {}
    virtual void KillParts(const Tracked& thing, bool complete) {}
    virtual bool HasPart(const Tracked& thing) const { return false; }
    virtual void EndParts(bool silently) {}

    bool Endless() const { return loops_ < 0; }
    double TotalLength() const;
    bool IsFor(const Tracked& thing) const { return target_ == &thing || id_ == &thing; }
    bool Over();  // also when the target is gone
    void GoTo(double time);
    void GoBackTo(double time);  // without callbacks
    void Kill(bool complete);
    void End(bool silently = false);

    Ref<const Tracked> target_, id_;
    double length_;  // of one loop, seconds
    double delay_ = 0;
    double time_ = 0;  // since the beginning of the delay
    int loops_ = 1;
    int loop_ = 0;  // the one that is running
    Ease ease_ = Ease::OutQuad;
    EaseTuning easeTuning_;
    bool backAndForth_ = false;
    bool realTime_ = false;
    bool inSequence_ = false;
    bool bound_ = false;    // has, or had, a target
    bool started_ = false;  // the delay is over
    bool begun_ = false;    // has read where things stood
    bool completed_ = false;
    bool over_ = false;

private:
    void ShowAt(double time);

    std::function<float(float)> curve_;
    Tween::Action onStart_, onUpdate_, onComplete_, onKill_;
};

namespace detail {
// Hands a new tween to the world's runner.
Tween StartTween(const Tracked* target, std::shared_ptr<TweenState> state);
std::pmr::memory_resource* TweenMemory();

template <typename Motion>
class MotionTween final : public TweenState {
public:
    MotionTween(float seconds, Motion motion) : TweenState(seconds), motion_(std::move(motion)) {}

private:
    void Begin() override { motion_.Begin(); }
    void Show(double time) override { motion_.Show(EasedPart(time)); }
    Motion motion_;
};

// Interpolates between two values, and beyond them for eases that overshoot.
template <typename T>
T Between(const T& from, const T& to, float part) {
    return from + (to - from) * part;
}
inline Quat Between(const Quat& from, const Quat& to, float part) { return glm::slerp(from, to, part); }
inline Color Between(const Color& from, const Color& to, float part) {
    return {Between(from.r, to.r, part), Between(from.g, to.g, part), Between(from.b, to.b, part),
            Between(from.a, to.a, part)};
}

template <typename T, typename Set>
struct FromTo {
    T from, to;
    Set set;
    void Begin() {}
    void Show(float part) { set(part == 1 ? to : Between(from, to, part)); }
};
template <typename T, typename Get, typename Set>
struct Towards {
    T to;
    Get get;
    Set set;
    T from{};
    void Begin() { from = get(); }
    void Show(float part) { set(part == 1 ? to : Between(from, to, part)); }
};
template <typename T, typename Get, typename Set>
struct Further {
    T by;
    Get get;
    Set set;
    T from{};
    void Begin() { from = get(); }
    void Show(float part) { set(from + by * part); }
};
// Integers are tweened as floats, so that `set` gets fractions and has to round them.
template <typename T>
using TweenedType = std::conditional_t<std::is_integral_v<T>, float, T>;
}  // namespace detail

// Functions that make and find tweens; object_tweens.h and canvas_tweens.h add more to this namespace. A
// tween ends when its target is destroyed, and can be found and killed by it. The target may be null.
namespace tween {

// A tween of any kind. After the delay `motion.Begin()` is called once, then `motion.Show(part)` in every
// tick: `part` is the eased progress from 0 to 1, and beyond for eases that overshoot.
template <typename Motion>
Tween Run(const Tracked* target, float seconds, Motion motion) {
    using State = detail::MotionTween<Motion>;
    return detail::StartTween(
        target, std::allocate_shared<State>(std::pmr::polymorphic_allocator<State>(detail::TweenMemory()),
                                            seconds, std::move(motion)));
}

// From one value to another: `set(value)` in every tick.
template <typename T, typename Set>
Tween Value(const Tracked* target, T from, std::type_identity_t<T> to, float seconds, Set set) {
    using Value = detail::TweenedType<T>;
    return Run(target, seconds, detail::FromTo<Value, Set>{Value(from), Value(to), std::move(set)});
}

// From what `get()` returns when the tween starts to the value `to`.
template <typename Get, typename Set>
Tween To(const Tracked* target, Get get, Set set,
         detail::TweenedType<std::decay_t<std::invoke_result_t<Get>>> to, float seconds) {
    return Run(target, seconds, detail::Towards<decltype(to), Get, Set>{to, std::move(get), std::move(set)});
}

// Adds `by`, little by little, to what `get()` returned when the tween started.
template <typename Get, typename Set>
Tween By(const Tracked* target, Get get, Set set,
         detail::TweenedType<std::decay_t<std::invoke_result_t<Get>>> by, float seconds) {
    return Run(target, seconds, detail::Further<decltype(by), Get, Set>{by, std::move(get), std::move(set)});
}

// Ends all tweens made for this target or carrying it as id, also those inside sequences.
void Kill(const Tracked* targetOrId, bool complete = false);
bool IsRunning(const Tracked* targetOrId);

}  // namespace tween
}  // namespace engine
