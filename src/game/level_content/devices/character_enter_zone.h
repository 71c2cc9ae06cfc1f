#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// A place where the hero stops because something else has the player's hands: a puzzle, a gun that is fixed
// to the floor. It works again a second after he has walked off.
class CharacterEnterZone final : public Component {
public:
    Event<> EventEntered, EventExited;

    Ref<SceneObject> enterZoneVisual;    // shown while it waits for him
    bool turnOffGameplayOnEnter = true;  // enemies and devices stop too
    bool IsEnabled = true;               // false: he can walk over it

    void EnterZone();
    void ExitZone();
    void ActivateZone();
    void Disable();
    void StartControls();
    void StopControls();

    // Others may pass on what touches their own triggers.
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void TriggerStay(Collider& other) { OnTriggerEnter(other); }

private:
    void Arm(bool armed);

    bool triggerEnterListening_ = true;
    bool entered_ = false;
};

// Lets somebody in who has stood in a trigger for a moment, and not who runs through it.
class PatientEntry {
public:
    // Tell it of each physics step in which something stays in the trigger, and when it leaves.
    void Stay(CharacterEnterZone& zone, Collider& other);
    void Leave(CharacterEnterZone& zone, Collider& other);

private:
    float stood_ = 0;  // seconds
};

}  // namespace game
