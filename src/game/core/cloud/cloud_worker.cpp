#include "game/core/cloud/cloud_worker.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace game {
namespace {
constexpr std::chrono::seconds kFarewell{2};
}

struct CloudWorker::Queue {
    std::mutex lock;
    std::condition_variable changed;
    std::deque<std::function<void()>> calls;
    bool closed = false, ended = false;

    void Run() {
        std::unique_lock guard(lock);
        while (true) {
            changed.wait(guard, [this] { return closed || !calls.empty(); });
            if (calls.empty()) break;
            std::function<void()> call = std::move(calls.front());
            calls.pop_front();
            guard.unlock();
            call();
            call = nullptr;
            guard.lock();
        }
        ended = true;
        changed.notify_all();
    }
};

CloudWorker::CloudWorker() : queue_(std::make_shared<Queue>()) {
    std::thread([queue = queue_] { queue->Run(); }).detach();
}

CloudWorker::~CloudWorker() {
    std::unique_lock guard(queue_->lock);
    queue_->closed = true;
    queue_->changed.notify_all();
    queue_->changed.wait_for(guard, kFarewell, [this] { return queue_->ended; });
}

void CloudWorker::Add(std::function<void()> call) {
    const std::lock_guard guard(queue_->lock);
    queue_->calls.push_back(std::move(call));
    queue_->changed.notify_all();
}

}  // namespace game
