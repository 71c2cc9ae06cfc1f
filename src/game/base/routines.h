#pragma once
#include <functional>

#include "game/base/singletons.h"

namespace game {

// Sits on the persistent object: routines started on it go on even when the object that started them is
// destroyed.
//
//     CoroutineHost::instance->StartRoutine(GiveReward(amount));
class CoroutineHost final : public SingletonMono<CoroutineHost> {};

// Ready-made routines that wait, then call back. Empty callbacks are skipped.
class CommonCoroutines {
public:
    using Action = std::function<void()>;

    // Times are scaled seconds. The first calls back at once for a wait of up to 0.001 s; the second also
    // calls back every second.
    static Routine WaitSecs(float secs, Action onFinished);
    static Routine WaitSecs(float duration, Action onSecondPassed, Action onFinished);
    static Routine WaitOneFrame(Action onFinished);
    static Routine WaitNFrames(int n, Action onFinished);
    // Tests the condition at once and then every tick, until more than `timeout` scaled seconds have passed.
    static Routine WaitUntil(std::function<bool()> funcToCheck, Action onSuccess, Action onFail,
                             float timeout);
};

}  // namespace game
