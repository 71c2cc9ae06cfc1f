#pragma once
#include <vector>

#include "engine/routines/routine.h"

namespace engine {

// One started routine with the routines it runs inside itself.
class RoutineTask {
public:
    RoutineTask(Component& host, Routine routine);

    void Step();  // goes on if what it waits for has come
    void Resume();
    void Stop();
    bool Finished() const { return finished_; }
    Component* Host() const { return host_.Get(); }

private:
    friend class Routine;
    friend class WaitForRoutine;
    void Finish();

    Ref<Component> host_;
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
    void StopAllOn(Component& host);
    void Step();

private:
    std::vector<std::shared_ptr<RoutineTask>> tasks_;
};

}  // namespace engine
