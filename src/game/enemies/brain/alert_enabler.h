#pragma once
#include <span>

#include "game/base/singletons.h"
#include "game/base/timer_service.h"

namespace game {

class AudioEmitter;
class EnemyFSM;

// The alarm of the level. It sends the enemies to look around, and goes out some time after the last alert.
// In a level without an alarm nothing happens.
class AlertEnabler final : public SingletonMono<AlertEnabler> {
public:
    bool hasAlert = true;  // whether this level has an alarm
    float alertTime = 8;   // seconds that the alarm goes on after the last alert
    bool HasSound = true;  // false: the alarm is silent, and never goes out by itself

    static inline Event<> EventAlertEnabled;  // raised by every alert, also while the alarm is on
    static inline Event<> EventAlertDisabled;

    static bool IsEnabled() { return instance && instance->isEnabled_; }
    float AlertTime() const;  // seconds; infinite after SetAlertInfinite

    void Alert(Vec3 position) { AlertEveryoneExcept(position, {}); }
    void AlertEveryoneExcept(Vec3 position, std::span<EnemyFSM* const> excluded);
    void DisableAlert();
    void SetAlertInfinite();  // the alarm then ends only with DisableAlert
    void DisposeAlertDisableTimer();

    void OnStarted() override;
    void OnDestroyed() override { DisableAlert(); }

private:
    void SwitchOn();
    void EndAlerts();

    TimerHandle alertDisableTimer_;
    Ref<AudioEmitter> alertAudioEmitter_;
    bool isEnabled_ = false;
    bool isAlertInfinite_ = false;
};

}  // namespace game
