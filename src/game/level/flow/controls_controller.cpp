#include "game/level/flow/controls_controller.h"

#include "game/character/character.h"
#include "game/character/joystick.h"
#include "game/character/player_controls.h"

namespace game {
namespace {
FloatingJoystick* Stick() { return dynamic_cast<FloatingJoystick*>(Joystick::instance.Get()); }

void EnableControls(bool enabled) {
    if (PlayerControls2::instance) PlayerControls2::instance->SetEnabled(enabled);
}
void EnableHero(bool enabled) {
    if (Character::instance) Character::instance->SetEnabled(enabled);
}
}  // namespace

void ControlsController::AllowControls() {
    if (FloatingJoystick* stick = Stick()) {
        stick->Object().SetActive(true);
        stick->autoAppear = false;
        stick->AddAppearListener<&ControlsController::OnJoystickAppeared>(this);
    }
    EnableControls(true);
    EnableHero(false);
}

void ControlsController::AllowMovement() {
    EnableControls(true);
    FloatingJoystick* stick = Stick();
    if (!stick) return MoveHero();
    stick->Object().SetActive(true);
    stick->RemoveAppearListener<&ControlsController::MoveHero>(this);
    stick->AddAppearListener<&ControlsController::MoveHero>(this);
    stick->RefreshAppearance();
}

void ControlsController::MoveHero() { EnableHero(true); }

void ControlsController::StopControlsAndMovement() {
    if (FloatingJoystick* stick = Stick()) {
        stick->Object().SetActive(false);
        stick->autoAppear = false;
    }
    EnableControls(false);
    EnableHero(false);
}

void ControlsController::EndControls() {
    EnableControls(false);
    if (Joystick::instance) Joystick::instance->Appear(false);
}

}  // namespace game
