#include "game/level_content/hazards/zombie_doors.h"

#include "engine/scene/scene_object.h"
#include "game/base/timer_service.h"
#include "game/character/character.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/kinds/zombies.h"
#include "game/level_content/hostages/cage_breaker.h"
#include "game/level_content/props/doors.h"

namespace game {
namespace {
constexpr float kSleepDelay = 0.1f;  // seconds in which other components of the level find the zombies awake
constexpr float kLookEvery = 0.5f;   // seconds
constexpr float kCageTime = 0.45f;   // seconds until the zombie comes out of his cage
}  // namespace

// --- the group

void ZombiesActivator::OnCreated() {
    for (ZombieFSM* zombie : Object().GetComponentsInChildren<ZombieFSM>()) zombies_.push_back(zombie);
}

void ZombiesActivator::OnStarted() {
    SingletonTimer::AddTimer(kSleepDelay, this, [this] { MakeZombiesActive(false); });
}

void ZombiesActivator::MakeZombiesActive(bool isActive, const std::function<void(ZombieFSM&)>& callback) {
    std::vector<EnemyFSM*> changed;
    for (const Ref<ZombieFSM>& zombie : zombies_) {
        if (!zombie || zombie->Died()) continue;
        zombie->SetEnabled(isActive);
        zombie->Object().SetParent(isActive ? nullptr : &Object());
        if (callback) callback(*zombie);
        changed.push_back(zombie.Get());
    }
    if (isActive) {
        EnemyCollection::AddEnemies(changed);
    } else {
        EnemyCollection::RemoveEnemies(changed);
    }
}

// --- doors

bool ZombieDoorBase::IsPlayerInRange() const {
    return Character::instance && glm::distance(HeroPlace(), Object().Position()) <= activationRange;
}

void ZombieDoorBase::ActivateZombies() {
    if (std::exchange(isActivated_, true)) return;
    zombiesActivator->MakeZombiesActive(true);
    OnActivate();
}

void ZombieDoor::OnStarted() { StartRoutine(WaitForAlarm()); }
void ZombieDoor::OnActivate() { electricDoor->PowerOff(); }

Routine ZombieDoor::WaitForAlarm() {
    while (!isActivated_) {
        co_await Seconds(kLookEvery);
        if (AlertEnabler::IsEnabled() && IsPlayerInRange()) ActivateZombies();
    }
}

void ZombieDoorBoss::OnEnabled() { Listen<&ZombieDoorBase::ActivateZombies>(electricDoor->EventDoorOpened); }

// --- cages

void ZombieCage::OnStarted() {
    EnemyFSM* const caged[] = {zombieFsm.Get()};
    EnemyCollection::RemoveEnemies(caged);
    zombieFsm->SetEnabled(false);
    AlertEnabler::EventAlertEnabled.Add<&ZombieCage::OpenCage>(this);
}

void ZombieCage::OpenCage() {
    if (std::exchange(isOpened_, true)) return;
    AlertEnabler::EventAlertEnabled.Remove<&ZombieCage::OpenCage>(this);
    lock->SetActive(false);
    if (cageBreaker) cageBreaker->BreakOpen(kCageTime);
    AudioManager::PlayAtPosition(AudioPlace::Unlock_Door, Object().Position());
    SingletonTimer::AddTimer<&ZombieCage::FreeZombie>(kCageTime, this);
}

void ZombieCage::FreeZombie() {
    if (!zombieFsm || zombieFsm->Died()) return;  // the zombie can be killed through the bars
    zombieFsm->Object().SetParent(nullptr);
    zombieFsm->SetEnabled(true);
    EnemyFSM* const freed[] = {zombieFsm.Get()};
    EnemyCollection::AddEnemies(freed);
}

}  // namespace game
