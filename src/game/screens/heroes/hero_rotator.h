#pragma once
#include "engine/canvas/pointer.h"
#include "engine/routines/routine.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Turns a figure under the finger, and lets it spin out.
class UIHeroRotator final : public Component, public DragHandler {
public:
    Ref<SceneObject> hero;
    float startRotation = 180;           // yaw at which he faces the player
    float fullScreenRotation = 400;      // degrees for a drag across the screen
    float maxInertiaRotation = 40;       // degrees a tick, when let go
    float fadeInertiaMultiplier = 0.1f;  // part of it that is lost in each tick

    void ResetRotation();
    void StopRotation();
    void UpdateCurrentRotation();  // to where somebody else turned him
    void Enable() { canDrag_ = true; }
    void Disable() { canDrag_ = false; }
    void RotateHero(float delta);

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnEnabled() override;

private:
    Routine Inertia();

    bool canDrag_ = true;
    bool isDragged_ = false;
    float currentRotation_ = 180;
    float targetRotation_ = 0;  // degrees of the last turn
    RoutineHandle inertia_;
};

}  // namespace game
