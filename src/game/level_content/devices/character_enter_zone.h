#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// A place where the hero stops while the player does something else, such as solving a puzzle or firing a
// fixed gun. The zone works again a second after the hero has walked off.
class CharacterEnterZone final : public Component {
public:
    Event<> EventEntered, EventExited;

    Ref<SceneObject> enterZoneVisual;    // shown while the zone waits for the hero
    bool turnOffGameplayOnEnter = true;  // enemies and devices stop too
    bool IsEnabled = true;               // false: the hero can walk over the zone

    void EnterZone();
    void ExitZone();
    void ActivateZone();
    void Disable();
    void StartControls();
    void StopControls();

    // Other components may call these for contacts of their own triggers.
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void TriggerStay(Collider& other) { OnTriggerEnter(other); }

private:
    void Arm(bool armed);

    bool triggerEnterListening_ = true;
    bool entered_ = false;
};

// Lets the hero into a zone once he has stood in a trigger for a moment, but not when he only runs through
// it.
class PatientEntry {
public:
    // To be called in each physics step in which something stays in the trigger, and when it leaves.
    void Stay(CharacterEnterZone& zone, Collider& other);
    void Leave(CharacterEnterZone& zone, Collider& other);

private:
    float stood_ = 0;  // seconds
};

}  // namespace game
