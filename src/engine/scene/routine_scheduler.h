#pragma once
#include <vector>

#include "engine/routines/routine.h"

namespace engine {

// One started routine, together with the routines that it calls by co_await.
class RoutineTask {
public:
    RoutineTask(Component& host, Routine routine);

    void Step();  // resumes the routine if what it waits for has come
    void Resume();
    void Stop();
    bool Finished() const { return finished_; }

private:
    friend class Routine;
    friend class RoutineScheduler;
    friend class WaitForRoutine;
    void Finish();
    void JoinHost(Component& host);
    void LeaveHost();

    Ref<Component> host_;
    RoutineTask* before_ = nullptr;  // neighbours in the list of routines on the same host
    RoutineTask* after_ = nullptr;
    Routine root_;
    Routine::Handle leaf_;  // the innermost routine, which goes on next
    Wait* wait_ = nullptr;
    int64_t waitBegan_ = 0;
    int waiters_ = 0;  // other routines that wait for this one
    bool running_ = false;
    bool stopRequested_ = false;
    bool finished_ = false;
};

// Steps all routines of the world once a tick, in the order in which they were started.
class RoutineScheduler {
public:
    RoutineHandle Start(Component& host, Routine routine);
    static void StopAllOn(Component& host);
    void Step();

private:
    std::vector<std::shared_ptr<RoutineTask>> tasks_;
};

}  // namespace engine
