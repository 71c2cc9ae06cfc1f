#include "game/base/routines.h"

#include "engine/core/time.h"

namespace game {
namespace {
void Call(const CommonCoroutines::Action& action) {
    if (action) action();
}
}  // namespace

Routine CommonCoroutines::WaitSecs(float secs, Action onFinished) {
    if (secs > 0.001f) co_await Seconds(secs);
    Call(onFinished);
}

Routine CommonCoroutines::WaitSecs(float duration, Action onSecondPassed, Action onFinished) {
    for (float passed = 0; passed < duration;) {
        const float next = passed + Time::Delta();
        if (static_cast<int>(passed) < static_cast<int>(next)) Call(onSecondPassed);
        passed = next;
        co_await NextTick();
    }
    Call(onFinished);
}

Routine CommonCoroutines::WaitOneFrame(Action onFinished) { return WaitNFrames(1, std::move(onFinished)); }

Routine CommonCoroutines::WaitNFrames(int n, Action onFinished) {
    while (n-- > 0) co_await NextTick();
    Call(onFinished);
}

Routine CommonCoroutines::WaitUntil(std::function<bool()> funcToCheck, Action onSuccess, Action onFail,
                                    float timeout) {
    for (float passed = 0; !funcToCheck(); co_await NextTick()) {
        passed += Time::Delta();
        if (passed > timeout) {
            Call(onFail);
            co_return;
        }
    }
    Call(onSuccess);
}

}  // namespace game
