#include "game/modes/frozen/boss_door.h"

#include "engine/core/random.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/core/sound/audio_manager.h"
#include "game/level_content/devices/blink_visualisation.h"
#include "game/level_content/props/doors.h"

namespace game {

// --- a lock

void ElectricBossDoor::Lock::Init(const ColorScheme& colorScheme) {
    colorType_ = colorScheme.LockColorType;
    const std::shared_ptr<Material> plate = lockBackground->OwnMaterial();
    plate->SetColor("_Color", colorScheme.MainColor);
    plate->SetColor("_EdgeColor", colorScheme.EdgeColor);
    for (const Ref<ParticleSystem>& particles : fxParticlesColorized)
        particles->startColor = colorScheme.MainColor;
    lockImage->color = colorScheme.LockColor;
}

void ElectricBossDoor::Lock::SetActive(bool isActive) const { lockObj->SetActive(isActive); }

void ElectricBossDoor::Lock::ActivateWithFx() {
    SetActive(true);
    fxAppear->Play();
}

void ElectricBossDoor::Lock::Unlock() {
    isOpened_ = true;
    fxUnlock->Object().SetParent(nullptr);  // the effect goes on after the lock is hidden
    fxUnlock->Play();
    SetActive(false);
}

// --- a layout of locks

void ElectricBossDoor::LockScheme::ActivateScheme(std::span<const ColorScheme> colorSchemes) {
    for (size_t i = 0; i < Locks.size(); ++i) Locks[i].Init(colorSchemes[i]);
}

void ElectricBossDoor::LockScheme::SetLocksActive(bool isActive) const {
    for (const Lock& lock : Locks) lock.SetActive(isActive);
}

void ElectricBossDoor::LockScheme::ActivateNextLock() {
    if (currentLock_ < Locks.size()) Locks[currentLock_++].ActivateWithFx();
}

// --- the door

LockColorType ElectricBossDoor::GetRandomLockColor() {
    return static_cast<LockColorType>(
        Random::Range(static_cast<int>(LockColorType::Red), static_cast<int>(LockColorType::Purple) + 1));
}

std::vector<ElectricBossDoor::ColorScheme> ElectricBossDoor::GetColorSchemes(
    const std::vector<game::LockColorType>& lockColors) const {
    std::vector<ColorScheme> schemes;
    for (const game::LockColorType color : lockColors) {
        const auto found = std::ranges::find(colorSchemes, color, &ColorScheme::LockColorType);
        schemes.push_back(found == colorSchemes.end() ? ColorScheme{} : *found);
    }
    return schemes;
}

void ElectricBossDoor::SetLocks(const std::vector<game::LockColorType>& lockColors) {
    activeLocks_ = static_cast<int>(lockColors.size());
    for (LockScheme& scheme : lockSchemes) {
        if (scheme.Locks.size() == lockColors.size()) {
            curLockScheme_ = &scheme;
            scheme.ActivateScheme(GetColorSchemes(lockColors));
        }
        scheme.SetLocksActive(false);
    }
    if (!curLockScheme_) throw Error("the door has no layout of " + std::to_string(activeLocks_) + " locks");
}

void ElectricBossDoor::ActivateNextLock() { curLockScheme_->ActivateNextLock(); }

void ElectricBossDoor::UpdateLocks(game::LockColorType lockColor) {
    if (activeLocks_ <= 0) return;
    const auto lock = std::ranges::find_if(curLockScheme_->Locks, [=](const Lock& held) {
        return !held.IsOpened() && held.IsSameColorScheme(lockColor);
    });
    if (lock == curLockScheme_->Locks.end()) return;
    lock->Unlock();
    if (--activeLocks_ == 0) AllLocksUnlocked();
}

void ElectricBossDoor::TrySetOpenedDoor(bool isOpened) {
    if (std::exchange(isOpened_, isOpened) == isOpened) return;
    AudioManager::PlayAtPosition(audioOpenDoor, Object().Position());
    for (const Ref<SimpleDoor>& door : doors) isOpened ? door->OpenDoor() : door->CloseDoor();
}

// --- a lock of loose pieces

void DoorLock::OpenAnimation() {
    BurstApart(lockParts, lockExplodeImpulse);
    blinkVisualisation->SetEnabled(false);
}

}  // namespace game
