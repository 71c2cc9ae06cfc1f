#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/play/power.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// A fan that blows the hero along its forward axis, with pauses.
class FanController final : public Component, public IPowered {
public:
    Ref<SceneObject> blades;  // turn while it runs
    Ref<ParticleSystem> particles;
    float force = 260;              // newtons on each kilogram of the hero
    float startDelay = 0;           // seconds before the first cycle
    float delay = 2, workTime = 3;  // seconds off and on

    bool IsRunning() const { return isEnabled_; }
    void PowerOn() override;
    void PowerOff() override;
    void TurnOn();
    void TurnOff();

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnTriggerStay(Collider& other) override;

private:
    Routine WorkCycle();
    void EnableForce() { isActive_ = true; }
    void DisableForce() { isActive_ = false; }

    bool isEnabled_ = false;  // the fan runs
    bool isActive_ = false;   // play has begun and has not ended
    float speed_ = 0;         // of the blades, 0 to 1
};

}  // namespace game
