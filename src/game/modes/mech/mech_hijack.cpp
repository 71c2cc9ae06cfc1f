#include "game/modes/mech/mech_hijack.h"

#include "engine/core/time.h"
#include "game/character/character.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/modes/mech/mech.h"
#include "game/modes/mech/mech_cage.h"
#include "game/modes/mech/mech_hijack_config.h"
#include "game/widgets/warning_fx.h"

namespace game {

float MechHijack::IncreaseProgress(float oldProgress, float increaseDuration, float deltaTime) {
    return std::min(oldProgress + deltaTime / increaseDuration, 1.0f);
}
float MechHijack::DecreaseProgress(float oldProgress, float decreaseDuration, float deltaTime) {
    return std::max(oldProgress - deltaTime / decreaseDuration, 0.0f);
}

bool MechHijack::IsPlayerHijacking() const {
    return player_.Enabled() &&
           glm::distance(mech_.Object().Position(), player_.Object().Position()) <= config_.Radius;
}

float MechHijack::UpdateHijackStartProgress(bool isPlayerHijacking, float progress, float deltaTime) {
    const float now = isPlayerHijacking
                          ? IncreaseProgress(progress, config_.StartDelay, deltaTime)
                          : DecreaseProgress(progress, config_.StartDelayReleaseDuration, deltaTime);
    cage_.SetHijackStartProgress(now, config_.Radius);
    return now;
}

Routine MechHijack::RunRoutine() {
    cage_.SetLocked(true);
    co_await FillStartRing();
    CallEverybody();
    co_await FillProgress();
    cage_.SetLocked(false);
    cage_.HideHijackAreaAnimated();
}

Routine MechHijack::FillStartRing() {
    float progress = 0;
    while (progress < 1) {
        co_await NextTick();
        const bool inside = IsPlayerHijacking();
        progress = UpdateHijackStartProgress(inside, progress, Time::Delta());
        cage_.SetInteractingWithPlayer(inside);
    }
}

void MechHijack::CallEverybody() {
    constexpr float kHaste = 2;  // factor on the enemies' speed
    for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies()) {
        auto* hearing = dynamic_cast<HearingEnemyFSM*>(enemy.Get());
        if (!hearing || hearing->Died()) continue;
        hearing->SpeedUp(kHaste);
        hearing->SetChasingTargets();
    }
    AlertEnabler::instance->SetAlertInfinite();
    AlertEnabler::instance->Alert(player_.Object().Position());
    if (UIWarningFX::instance) UIWarningFX::instance->Play();
    AudioManager::PlayAtPosition(AudioPlace::Mech_HijackStarted, mech_.Object().Position());
    cage_.PlayHijackStartedFx();
}

Routine MechHijack::FillProgress() {
    float start = 1, progress = 0;
    while (progress < 1) {
        co_await NextTick();
        const float delta = Time::Delta();
        const bool inside = IsPlayerHijacking();
        start = UpdateHijackStartProgress(inside, start, delta);
        const bool fills = inside && start >= 1;
        progress = fills ? IncreaseProgress(progress, config_.RetainDuration, delta)
                         : DecreaseProgress(progress, config_.ReleaseDuration, delta);
        cage_.SetHijackProgress(progress);
        cage_.SetInteractingWithPlayer(inside);
        PlayProgressSound(fills          ? AudioPlace::Mech_HijackProgressIncrease
                          : progress > 0 ? AudioPlace::Mech_HijackProgressDecrease
                                         : AudioPlace::None);
    }
    for (const auto& [place, emitter] : emitters_) AudioManager::Stop(emitter);
}

void MechHijack::PlayProgressSound(AudioPlace wanted) {
    if (wanted != AudioPlace::None && !emitters_.contains(wanted))
        emitters_[wanted] = AudioManager::PlayAtTransform(wanted, mech_.Object(), kZero, true);
    for (const auto& [place, emitter] : emitters_)
        if (emitter) emitter->SetMuted(place != wanted);
}

}  // namespace game
