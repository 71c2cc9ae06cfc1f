#include "game/level/flow/player_transitions_handler.h"

#include "engine/physics/rigidbody.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/character_animations.h"
#include "game/character/visual_disabler.h"
#include "game/level/flow/elevators.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/road/progression/level_manager.h"

namespace game {
namespace {
constexpr float kAfterHostages = 1, kAfterLastHostages = 2;  // seconds from the last hostage to the hero
}  // namespace

void PlayerTransitionsHandler::StartAnimation() {
    if (ElevatorStart* elevator = ElevatorStart::instance.Get()) {
        Object().SetPosition(SetY(elevator->Object().Position(), Object().Position().y));
        Character::instance->SetKinematic();  // the hero rises through the floor with the cabin
        Character::instance->SkinHost().ShowThroughWalls(false);
        elevator->RaiseTransform(Object());
        FreezeAdditionalBones();
        elevator->EventArrived.Add<&PlayerTransitionsHandler::LeaveElevator>(this);
    }
    if (LevelEndNode* exit = LevelEndNode::instance.Get()) {
        exit->EventPlayerEnterStarted.Add<&PlayerTransitionsHandler::EnterExit>(this);
        exit->EventPlayerRiseEnded.Add<&CharacterVisualDisabler::DisableShadows>(
            GetComponent<CharacterVisualDisabler>());
    }
}

void PlayerTransitionsHandler::LeaveElevator() {
    Character::instance->Body().SetKinematic(false);
    Character::instance->SkinHost().ShowThroughWalls(true);
    UnfreezeAdditionalBones();
}

void PlayerTransitionsHandler::FreezeAdditionalBones() {
    Character::instance->SkinHost().ActivateAdditionalBones(false);
}
void PlayerTransitionsHandler::UnfreezeAdditionalBones() {
    Character::instance->SkinHost().ActivateAdditionalBones(true);
}

void PlayerTransitionsHandler::EnterExit() {
    FreezeAdditionalBones();
    Character::instance->Animations().ForceRunAnimation();
    SetEnabled(false);
    float delay = 0;
    if (GameModeController::instance->GetActiveModeType() == GameModeType::Hostages)
        delay = LevelManager::instance->IsLastLevel() ? kAfterLastHostages : kAfterHostages;
    LevelEndNode::instance->TakeUnitInside(*this, 1, delay);
    if (delay > 0) StepAside();
}

// The hostages go first, and would run through the hero if he stayed in the middle. He looks back towards
// them until it is his turn, since facing the middle he would hold his sword across their way.
void PlayerTransitionsHandler::StepAside() {
    constexpr float kAside = 0.8f, kStepTime = 0.3f;  // metres from the middle of the way in; seconds
    const LevelEndNode& exit = *LevelEndNode::instance;
    const float middle = exit.Object().Position().x;
    const float side = Object().Position().x < middle ? 1.0f : -1.0f;
    const float wait = exit.UsersByDelay().back().delay;
    Object().SetRotation(Yaw(90 * side));
    SetAnimationRunSpeed(1);
    Sequence aside(&Object());
    aside.Append(tween::Move(Object(), tween::Axis::X, middle + kAside * side, kStepTime));
    aside.AppendCallback([this] { SetAnimationRunSpeed(0); });
    aside.Append(tween::RotateYaw(Object(), 180, kStepTime));
    aside.Insert(wait - kStepTime, tween::RotateYaw(Object(), -90 * side, kStepTime));
}

void PlayerTransitionsHandler::SetAnimationRunSpeed(float speed) {
    Character::instance->Animations().SetRunSpeed(speed);
}

void PlayerTransitionsHandler::Disappear() { Character::instance->SkinHost().ToggleRenderers(false); }

}  // namespace game
