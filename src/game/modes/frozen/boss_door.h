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

// The exit door of the frozen base. It has one lock for each robot, in the robot's colour.
class ElectricBossDoor final : public Component {
public:
    struct ColorScheme {
        game::LockColorType LockColorType{};
        Color LockColor = kClear;  // colour of the sign on the lock
        Color MainColor = kClear;  // colour of the lock's plate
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

    // The layout of the door for a certain number of locks.
    class LockScheme {
    public:
        std::vector<Lock> Locks;

        void ActivateScheme(std::span<const ColorScheme> colorSchemes);
        void SetLocksActive(bool isActive) const;
        void ActivateNextLock();

    private:
        size_t currentLock_ = 0;  // index of the next lock to be shown
    };

    Event<> AllLocksUnlocked;

    std::vector<Ref<SimpleDoor>> doors;
    std::vector<LockScheme> lockSchemes;
    std::vector<ColorScheme> colorSchemes;
    AudioPlace audioOpenDoor = AudioPlace::Elevator_Open;

    static LockColorType GetRandomLockColor();
    // The locks stay hidden until ActivateNextLock() shows them, one at each call.
    void SetLocks(const std::vector<LockColorType>& lockColors);
    void ActivateNextLock();
    void UpdateLocks(LockColorType lockColor);  // opens the lock whose robot has died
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

// A lock made of loose pieces, which burst apart when it opens.
class DoorLock final : public Component {
public:
    std::vector<Ref<Rigidbody>> lockParts;
    Ref<BlinkVisualisation> blinkVisualisation;
    float lockExplodeImpulse = 2;  // metres a second at which the pieces fly apart

    void OpenAnimation();
};

}  // namespace game
