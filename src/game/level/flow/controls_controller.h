#pragma once
#include "engine/core/ref.h"
#include "game/base/game.h"

namespace game {

class FloatingJoystick;

// Switches the stick, the reading of the finger and the hero's movement on and off. Where a level has no
// stick or no hero, there is nothing to switch.
class ControlsController : public Tracked {
public:
    bool JoystickAppeared() const { return joystickAppeared_; }

    void AllowControls();  // the stick can be touched, the hero stays where he is
    void AllowMovement();
    void StopControlsAndMovement();
    void EndControls();

private:
    void OnJoystickAppeared() { joystickAppeared_ = true; }
    void MoveHero();

    bool joystickAppeared_ = false;
};

}  // namespace game
