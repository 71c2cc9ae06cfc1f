#pragma once
#include <functional>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class CageBreaker;
class ElectricDoor;
class ZombieFSM;

// Zombies who sleep until something wakes them. They are found below it.
class ZombiesActivator final : public Component {
public:
    // Wakes them or puts them to sleep; the callback is told of each.
    void MakeZombiesActive(bool isActive, const std::function<void(ZombieFSM&)>& callback = nullptr);

    void OnCreated() override;
    void OnStarted() override;

private:
    std::vector<Ref<ZombieFSM>> zombies_;
};

// A door with a group of them behind it.
class ZombieDoorBase : public Component {
public:
    Ref<ElectricDoor> electricDoor;
    Ref<ZombiesActivator> zombiesActivator;
    float activationRange = 12;  // metres from the hero

    bool IsPlayerInRange() const;
    void ActivateZombies();  // once

protected:
    virtual void OnActivate() = 0;
    bool isActivated_ = false;
};

// Opens when the alarm is on and the hero is near.
class ZombieDoor final : public ZombieDoorBase {
public:
    void OnStarted() override;

protected:
    void OnActivate() override;

private:
    Routine WaitForAlarm();
};

// Somebody else opens the door, and with it wakes them.
class ZombieDoorBoss final : public ZombieDoorBase {
public:
    void OnEnabled() override;

protected:
    void OnActivate() override {}
};

// One zombie behind bars, which he breaks at the first alarm.
class ZombieCage final : public Component {
public:
    Ref<CageBreaker> cageBreaker;
    Ref<SceneObject> lock;  // is solid until it opens
    Ref<ZombieFSM> zombieFsm;

    void OpenCage();
    bool IsOpened() const { return isOpened_; }

    void OnStarted() override;

private:
    void FreeZombie();

    bool isOpened_ = false;
};

}  // namespace game
