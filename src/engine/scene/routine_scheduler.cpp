#include "engine/scene/routine_scheduler.h"

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

namespace engine {

// --- the coroutine's side

std::coroutine_handle<> Routine::promise_type::Final::await_suspend(Handle ended) noexcept {
    const promise_type& promise = ended.promise();
    if (!promise.caller_) return std::noop_coroutine();
    promise.task_->leaf_ = promise.caller_;
    return promise.caller_;
}

void Routine::promise_type::unhandled_exception() { LogCurrentException("in a routine"); }

void Routine::promise_type::BeginWait(Wait& wait) {
    task_->wait_ = &wait;
    task_->waitBegan_ = Time::Tick();
}

std::coroutine_handle<> Routine::await_suspend(Handle caller) noexcept {
    promise_type& promise = handle_.promise();
    promise.task_ = caller.promise().task_;
    promise.caller_ = caller;
    promise.task_->leaf_ = handle_;
    return handle_;
}

// --- a started routine

RoutineTask::RoutineTask(Component& host, Routine routine)
    : host_(&host), root_(std::move(routine)), leaf_(root_.handle_) {
    leaf_.promise().task_ = this;
    JoinHost(host);
}

void RoutineTask::JoinHost(Component& host) {
    before_ = host.lastRoutine_;
    (before_ ? before_->after_ : host.firstRoutine_) = this;
    host.lastRoutine_ = this;
}

// Leaves this task's own links as they are, since StopAllOn goes on from here to the next task.
void RoutineTask::LeaveHost() {
    Component* host = host_.Get();
    if (!host) return;
    (before_ ? before_->after_ : host->firstRoutine_) = after_;
    (after_ ? after_->before_ : host->lastRoutine_) = before_;
}

void RoutineTask::Step() {
    if (finished_ || running_ || waitBegan_ == Time::Tick()) return;
    bool ready = false;
    const bool sound = Guarded([&] { ready = wait_->Done(); }, [] { return "in what a routine waits for"; });
    if (!sound) {
        Stop();
    } else if (ready) {
        Resume();
    }
}

void RoutineTask::Resume() {
    running_ = true;
    wait_ = nullptr;
    leaf_.resume();
    running_ = false;
    if (stopRequested_ || root_.handle_.done()) Finish();
}

void RoutineTask::Stop() {
    if (running_) {
        stopRequested_ = true;
    } else if (!finished_) {
        Finish();
    }
}

void RoutineTask::Finish() {
    if (finished_) return;
    finished_ = true;
    LeaveHost();
    if (Wait* wait = std::exchange(wait_, nullptr)) wait->Stopped();
    // Frees the coroutine frames now: they keep components in memory, and a handle may outlive the routine.
    const Routine ended = std::move(root_);
}

// --- handles

bool RoutineHandle::Running() const { return task_ && !task_->Finished(); }

void RoutineHandle::Stop() {
    if (const std::shared_ptr<RoutineTask> task = task_) task->Stop();
}

WaitForRoutine::WaitForRoutine(RoutineHandle routine) : routine_(std::move(routine)) {
    if (routine_.task_) ++routine_.task_->waiters_;
}

WaitForRoutine::~WaitForRoutine() {
    if (routine_.task_) --routine_.task_->waiters_;
}

void WaitForRoutine::Stopped() {
    if (routine_.task_ && routine_.task_->waiters_ == 1) routine_.Stop();
}

Seconds::Seconds(float seconds) : end_(Time::Now() + seconds) {}
bool Seconds::Done() { return Time::Now() >= end_; }
RealSeconds::RealSeconds(float seconds) : end_(Time::UnscaledNow() + seconds) {}
bool RealSeconds::Done() { return Time::UnscaledNow() >= end_; }

// --- the scheduler

RoutineHandle RoutineScheduler::Start(Component& host, Routine routine) {
    if (!host.HasObject() || !host.Object().ActiveInHierarchy()) {
        Log::Error("a routine was started on an inactive object: " + TypeName(typeid(host)));
        return {};
    }
    auto task = std::make_shared<RoutineTask>(host, std::move(routine));
    tasks_.push_back(task);
    task->Resume();
    return RoutineHandle(std::move(task));
}

void RoutineScheduler::StopAllOn(Component& host) {
    // The scheduler keeps ended tasks until the end of its step, so each still leads to the next.
    for (RoutineTask* task = host.firstRoutine_; task; task = task->after_) task->Stop();
}

void RoutineScheduler::Step() {
    const size_t count = tasks_.size();
    for (size_t i = 0; i < count; ++i) {
        const std::shared_ptr<RoutineTask> task = tasks_[i];  // the list may grow during the step
        task->Step();
    }
    std::erase_if(tasks_, [](const auto& task) { return task->Finished(); });
}

}  // namespace engine
