#include "game/enemies/brain/alert_enabler.h"

#include <limits>

#include "game/core/play/gameplay.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/brain/enemy_collection.h"

namespace game {
namespace {
constexpr float kSirenFadesIn = 0.5f;  // seconds
}

void AlertEnabler::OnStarted() {
    Gameplay::EventFinished.Add<&AlertEnabler::EndAlerts>(this);
    Gameplay::EventLost.Add<&AlertEnabler::EndAlerts>(this);
}

// After the end of play guards still walk their rounds and may find corpses, but must not raise the alarm.
void AlertEnabler::EndAlerts() {
    DisableAlert();
    hasAlert = false;
}

float AlertEnabler::AlertTime() const {
    return isAlertInfinite_ ? std::numeric_limits<float>::infinity() : alertTime;
}

void AlertEnabler::AlertEveryoneExcept(Vec3 position, std::span<EnemyFSM* const> excluded) {
    if (!hasAlert) return;
    isEnabled_ = true;
    const std::vector<Ref<EnemyFSM>> enemies = EnemyCollection::AllEnemies();
    for (const Ref<EnemyFSM>& enemy : enemies)
        if (enemy && std::ranges::find(excluded, enemy.Get()) == excluded.end()) enemy->Alert(position);
    SwitchOn();
}

void AlertEnabler::SwitchOn() {
    EventAlertEnabled();
    if (!HasSound) return;
    if (!alertAudioEmitter_) {
        alertAudioEmitter_ = AudioManager::PlayEverywhere(AudioPlace::Alert, true);
        if (alertAudioEmitter_) alertAudioEmitter_->TransitionVolumeCoefficient(0, 1, kSirenFadesIn);
    }
    if (isAlertInfinite_) return;
    DisposeAlertDisableTimer();
    alertDisableTimer_ = SingletonTimer::AddTimer<&AlertEnabler::DisableAlert>(alertTime, this);
}

void AlertEnabler::DisableAlert() {
    DisposeAlertDisableTimer();
    if (std::exchange(isEnabled_, false)) EventAlertDisabled();
    if (alertAudioEmitter_) AudioManager::Stop(alertAudioEmitter_);
    alertAudioEmitter_ = nullptr;
}

void AlertEnabler::SetAlertInfinite() {
    isAlertInfinite_ = true;
    DisposeAlertDisableTimer();
}

void AlertEnabler::DisposeAlertDisableTimer() {
    if (alertDisableTimer_) alertDisableTimer_->Stop();
    alertDisableTimer_ = nullptr;
}

}  // namespace game
