#pragma once
#include "engine/canvas/pointer.h"
#include "engine/routines/routine.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Turns the hero's figure as the player drags it, and lets it spin on when he lets go.
class UIHeroRotator final : public Component, public DragHandler {
public:
    Ref<SceneObject> hero;
    float startRotation = 180;           // yaw at which the hero faces the player
    float fullScreenRotation = 400;      // degrees for a drag across the screen
    float maxInertiaRotation = 40;       // degrees a tick, when the player lets go
    float fadeInertiaMultiplier = 0.1f;  // fraction of the spin that is lost in each tick

    void ResetRotation();
    void StopRotation();
    void UpdateCurrentRotation();  // takes over the yaw after other code has turned the figure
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
    float targetRotation_ = 0;  // degrees by which the hero was last turned
    RoutineHandle inertia_;
};

}  // namespace game
