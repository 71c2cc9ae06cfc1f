#pragma once
#include <functional>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class CageBreaker;
class ElectricDoor;
class ZombieFSM;

// A group of zombies who sleep until something wakes them. They are children of this object.
class ZombiesActivator final : public Component {
public:
    // Wakes the zombies or puts them to sleep; the callback is called for each.
    void MakeZombiesActive(bool isActive, const std::function<void(ZombieFSM&)>& callback = nullptr);

    void OnCreated() override;
    void OnStarted() override;

private:
    std::vector<Ref<ZombieFSM>> zombies_;
};

// A door with a group of sleeping zombies behind it.
class ZombieDoorBase : public Component {
public:
    Ref<ElectricDoor> electricDoor;
    Ref<ZombiesActivator> zombiesActivator;
    float activationRange = 12;  // metres from the hero

    bool IsPlayerInRange() const;
    void ActivateZombies();  // wakes the zombies, only once

protected:
    virtual void OnActivate() = 0;
    bool isActivated_ = false;
};

// A door that opens when the alarm is on and the hero is near.
class ZombieDoor final : public ZombieDoorBase {
public:
    void OnStarted() override;

protected:
    void OnActivate() override;

private:
    Routine WaitForAlarm();
};

// A door that other code opens, which wakes the zombies.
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
    Ref<SceneObject> lock;  // solid until the cage opens
    Ref<ZombieFSM> zombieFsm;

    void OpenCage();
    bool IsOpened() const { return isOpened_; }

    void OnStarted() override;

private:
    void FreeZombie();

    bool isOpened_ = false;
};

}  // namespace game
