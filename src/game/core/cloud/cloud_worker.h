#pragma once
#include <chrono>
#include <functional>
#include <future>
#include <memory>

#include "engine/core/error.h"
#include "engine/core/time.h"
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace game {

// The pending result of a call in CloudWorker's thread: in a routine, `co_await` returns it, or raises the
// error of the call. A result that takes too long is an error, too.
template <typename T>
class CloudAnswer final : public Wait {
public:
    static constexpr double kLongest = 10;  // seconds

    explicit CloudAnswer(std::future<T> answer, std::chrono::microseconds patience)
        : answer_(std::move(answer)), patience_(patience), end_(Time::UnscaledNow() + kLongest) {}

    bool Done() override { return IsThere() || Time::UnscaledNow() >= end_; }
    T await_resume() {
        if (answer_.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
            throw engine::Error("no answer came in time");
        return answer_.get();
    }

private:
    bool IsThere() { return answer_.wait_for(patience_) == std::future_status::ready; }

    std::future<T> answer_;
    std::chrono::microseconds patience_;
    double end_;
};

// A thread that runs calls one after another.
class CloudWorker {
public:
    CloudWorker();
    // Waits for the thread to finish, but only briefly: a disk that does not answer must not keep the game
    // from ending.
    ~CloudWorker();

    // How long each tick waits for a pending result. It is 0 in normal play, and set where ticks pass faster
    // than real time, so that a result doesn't come too late.
    static inline std::chrono::microseconds patience{0};

    template <typename Call>
    auto Do(Call call) {
        using Result = std::invoke_result_t<Call>;
        auto task = std::make_shared<std::packaged_task<Result()>>(std::move(call));
        CloudAnswer<Result> answer(task->get_future(), patience);
        Add([task] { (*task)(); });
        return answer;
    }

private:
    struct Queue;
    void Add(std::function<void()> call);

    std::shared_ptr<Queue> queue_;  // shared with the thread
};

}  // namespace game
