#pragma once
#include "game/base/singletons.h"
#include "game/core/play/enter_end_node.h"

namespace game {

// Takes the hero through the two scripted ways of a level: up in the elevator, and into the exit.
class PlayerTransitionsHandler final : public SingletonMono<PlayerTransitionsHandler>, public IEnterEndNode {
public:
    void StartAnimation();
    // Make loose parts of the hero, such as a cape, stiff while he is moved, and let them swing again.
    void FreezeAdditionalBones();
    void UnfreezeAdditionalBones();

    SceneObject& Transform() const override { return Object(); }
    void SetAnimationRunSpeed(float speed) override;
    void Disappear() override;

private:
    void LeaveElevator();
    void EnterExit();
    void StepAside();
};

}  // namespace game
