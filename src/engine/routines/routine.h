#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <type_traits>

#include "engine/core/ref.h"

namespace engine {

class Component;
class RoutineScheduler;
class RoutineTask;

// What a routine waits for. It lives in the coroutine frame; the scheduler calls Done once a tick.
class Wait {
public:
    virtual bool Done() = 0;
    virtual void Stopped() {}  // the routine was stopped while it waited

    bool await_ready() const noexcept { return false; }
    template <typename Promise>
    void await_suspend(std::coroutine_handle<Promise> routine) {
        routine.promise().BeginWait(*this);
    }
    void await_resume() const noexcept {}

protected:
    ~Wait() = default;
};

// Staged behaviour, written as a member function that returns Routine and waits with co_await:
//
//     Routine Door::OpenSlowly() {
//         co_await Seconds(0.5f);
//         co_await Until([this] { return free_; });
//         co_await Slide();        // another routine, step by step within this one
//     }
//
// Start it with Component::StartRoutine. The component whose member function it is stays in memory while it
// runs.
class [[nodiscard]] Routine {
public:
    class promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    class promise_type {
    public:
        promise_type() = default;
        template <typename Self, typename... Args>
            requires std::is_base_of_v<Tracked, Self>
        explicit promise_type(Self& self, Args&...) : self_(&self) {}

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        struct Final {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(Handle ended) noexcept;
            void await_resume() noexcept {}
        };
        Final final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception();
        void BeginWait(Wait& wait);

    private:
        friend class Routine;
        friend class RoutineTask;
        Pinned self_;
        RoutineTask* task_ = nullptr;
        Handle caller_;  // the routine that waits for this one inside the same task
    };

    Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle_, other.handle_);
        return *this;
    }
    ~Routine() {
        if (handle_) handle_.destroy();
    }

    bool await_ready() const noexcept { return !handle_ || handle_.done(); }
    std::coroutine_handle<> await_suspend(Handle caller) noexcept;
    void await_resume() const noexcept {}

private:
    friend class RoutineTask;
    friend class RoutineScheduler;
    explicit Routine(Handle handle) : handle_(handle) {}
    Handle handle_;
};

// A started routine. Copies refer to the same one; dropping the handle does not stop it.
class RoutineHandle {
public:
    RoutineHandle() = default;
    bool Running() const;
    // Stops the routine, and also the routine that it waits for, unless a third one waits for that, too. A
    // routine that stops itself ends at its next wait.
    void Stop();

    // Waits until the routine ends, however it ends.
    auto operator co_await() const;

private:
    friend class RoutineScheduler;
    friend class WaitForRoutine;
    explicit RoutineHandle(std::shared_ptr<RoutineTask> task) : task_(std::move(task)) {}
    std::shared_ptr<RoutineTask> task_;
};

class WaitForRoutine final : public Wait {
public:
    explicit WaitForRoutine(RoutineHandle routine);
    ~WaitForRoutine();
    bool await_ready() const noexcept { return !routine_.Running(); }
    bool Done() override { return !routine_.Running(); }
    void Stopped() override;

private:
    RoutineHandle routine_;
};
inline auto RoutineHandle::operator co_await() const { return WaitForRoutine(*this); }

class NextTick final : public Wait {
public:
    bool Done() override { return true; }
};

// Scaled seconds; at least one tick.
class Seconds final : public Wait {
public:
    explicit Seconds(float seconds);
    bool Done() override;

private:
    double end_;
};

// Real seconds: they pass while the game is paused or slow.
class RealSeconds final : public Wait {
public:
    explicit RealSeconds(float seconds);
    bool Done() override;

private:
    double end_;
};

// Goes on at once when the condition holds already.
template <typename Condition>
class Until final : public Wait {
public:
    explicit Until(Condition condition) : condition_(std::move(condition)) {}
    bool await_ready() { return condition_(); }
    bool Done() override { return condition_(); }

private:
    Condition condition_;
};

}  // namespace engine
