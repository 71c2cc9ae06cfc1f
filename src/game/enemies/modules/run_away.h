#pragma once
#include "game/enemies/brain/module_kinds.h"

namespace engine {
class Animator;
class NavigationAgent;
}  // namespace engine

namespace game {

struct RunAwayModData : MovementModData {};

// The enemy runs to a place and stays there. If he is interrupted on the way, he does not set out again.
class RunAwayModFSM final : public MovementModFSM {
public:
    Ref<SceneObject> target;  // where the enemy runs to
    float runSpeed = 5;       // metres a second

    std::shared_ptr<DataProvider> MakeRecord() const override { return std::make_shared<RunAwayModData>(); }
    void Act(float delta) override;
    void Interrupt() override;
    bool IsFinished() const override { return finished_; }
    void Enable() override {}
    void Disable() override;
    float GetPrevAng() const override;

    void OnCreated() override;

private:
    Routine Run();
    void SetRunningAnimation(bool running, float speed);

    Ref<NavigationAgent> agent_;
    Ref<Animator> animator_;
    bool waiting_ = true;  // the run has not begun
    bool finished_ = false;
};

}  // namespace game
