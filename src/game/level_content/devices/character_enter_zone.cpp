#include "game/level_content/devices/character_enter_zone.h"

#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"
#include "game/base/log.h"
#include "game/base/timer_service.h"
#include "game/character/character.h"
#include "game/character/joystick.h"
#include "game/character/player_controls.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/widgets/world/level_timer.h"

namespace game {
namespace {
constexpr float kRearmDelay = 1;     // seconds
constexpr float kStandTime = 0.23f;  // seconds that the hero must stand in a trigger
}  // namespace

void CharacterEnterZone::OnTriggerEnter(Collider& other) {
    if (!IsEnabled || entered_ || !triggerEnterListening_ || !other.GetComponent<Character>()) return;
    // A timer of the last visit would arm the zone again, which would then catch the hero as soon as he is
    // free.
    SingletonTimer::FinishMyTimers(this);
    Arm(false);
    EnterZone();
}

void CharacterEnterZone::OnTriggerExit(Collider& other) {
    if (!IsEnabled || triggerEnterListening_ || !other.GetComponent<Character>()) return;
    SingletonTimer::AddTimer(kRearmDelay, this, [this] {
        if (IsEnabled) ActivateZone();
    });
}

void CharacterEnterZone::EnterZone() {
    entered_ = true;
    StopControls();
    EventEntered();
}

void CharacterEnterZone::ExitZone() {
    if (!std::exchange(entered_, false)) return;
    StartControls();
    EventExited();
}

void CharacterEnterZone::ActivateZone() { Arm(true); }
void CharacterEnterZone::Disable() { Arm(false); }

void CharacterEnterZone::Arm(bool armed) {
    triggerEnterListening_ = armed;
    if (enterZoneVisual) enterZoneVisual->SetActive(armed);
}

void CharacterEnterZone::StopControls() {
    if (PlayerControls2::instance) PlayerControls2::instance->SetEnabled(false);
    if (PlayerStatsHandler::instance) PlayerStatsHandler::instance->HideBarAndFeedbackOnLevel(false);
    if (Joystick::instance) Joystick::instance->Appear(false);
    if (UITimerManager::instance) UITimerManager::instance->Object().SetActive(false);
    if (Character::instance) Character::instance->Stop();
    if (turnOffGameplayOnEnter) Gameplay::Stop();
    DLog::Log("stop controls ");
}

void CharacterEnterZone::StartControls() {
    DLog::Log("Start controls");
    if (PlayerControls2::instance) PlayerControls2::instance->SetEnabled(true);
    if (PlayerStatsHandler::instance) PlayerStatsHandler::instance->HideBarAndFeedbackOnLevel(true);
    if (Joystick::instance) Joystick::instance->Appear(true);
    if (UITimerManager::instance) UITimerManager::instance->Object().SetActive(true);
    if (turnOffGameplayOnEnter) Gameplay::Resume();
}

void PatientEntry::Stay(CharacterEnterZone& zone, Collider& other) {
    if (!other.GetComponent<Character>()) return;
    if (stood_ >= kStandTime) zone.TriggerStay(other);
    stood_ += Time::Delta();
}

void PatientEntry::Leave(CharacterEnterZone& zone, Collider& other) {
    if (!other.GetComponent<Character>()) return;
    stood_ = 0;
    zone.OnTriggerExit(other);
}

}  // namespace game
