#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/core/sound/audio_places.h"
#include "game/modes/frozen/robots_collection.h"

namespace engine {
class MeshRenderer;
class ParticleSystem;
class Rigidbody;
class SpriteRenderer;
}  // namespace engine

namespace game {

class BlinkVisualisation;
class SimpleDoor;

// The way out of the frozen base, behind a lock of each robot's colour.
class ElectricBossDoor final : public Component {
public:
    struct ColorScheme {
        game::LockColorType LockColorType{};
        Color LockColor = kClear;  // of the sign on it
        Color MainColor = kClear;  // of the plate
        Color EdgeColor = kClear;
    };

    class Lock {
    public:
        Ref<SceneObject> lockObj;
        Ref<SpriteRenderer> lockImage;
        Ref<MeshRenderer> lockBackground;
        Ref<ParticleSystem> fxAppear, fxUnlock;
        std::vector<Ref<ParticleSystem>> fxParticlesColorized;

        void Init(const ColorScheme& colorScheme);
        void SetActive(bool isActive) const;
        void ActivateWithFx();
        void Unlock();
        bool IsOpened() const { return isOpened_; }
        bool IsSameColorScheme(LockColorType colorType) const { return colorType_ == colorType; }

    private:
        LockColorType colorType_{};
        bool isOpened_ = false;
    };

    // How a number of locks is laid out on the door.
    class LockScheme {
    public:
        std::vector<Lock> Locks;

        void ActivateScheme(std::span<const ColorScheme> colorSchemes);
        void SetLocksActive(bool isActive) const;
        void ActivateNextLock();

    private:
        size_t currentLock_ = 0;  // the next to be shown
    };

    Event<> AllLocksUnlocked;

    std::vector<Ref<SimpleDoor>> doors;
    std::vector<LockScheme> lockSchemes;
    std::vector<ColorScheme> colorSchemes;
    AudioPlace audioOpenDoor = AudioPlace::Elevator_Open;

    static LockColorType GetRandomLockColor();
    void SetLocks(const std::vector<LockColorType>& lockColors);  // none of them is seen yet
    void ActivateNextLock();
    void UpdateLocks(LockColorType lockColor);  // its robot is dead
    void OpenDoor() { TrySetOpenedDoor(true); }
    void TrySetOpenedDoor(bool isOpened);
    int ActiveLocks() const { return activeLocks_; }
    bool IsLastLock() const { return activeLocks_ < 2; }
    bool IsOpened() const { return isOpened_; }

private:
    std::vector<ColorScheme> GetColorSchemes(const std::vector<LockColorType>& lockColors) const;

    LockScheme* curLockScheme_ = nullptr;
    int activeLocks_ = 0;
    bool isOpened_ = false;
};

// A lock of loose pieces that burst apart.
class DoorLock final : public Component {
public:
    std::vector<Ref<Rigidbody>> lockParts;
    Ref<BlinkVisualisation> blinkVisualisation;
    float lockExplodeImpulse = 2;  // units a second

    void OpenAnimation();
};

}  // namespace game
