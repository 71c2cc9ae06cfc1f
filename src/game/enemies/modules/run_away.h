#pragma once
#include "game/enemies/brain/module_kinds.h"

namespace engine {
class Animator;
class NavigationAgent;
}  // namespace engine

namespace game {

struct RunAwayModData : MovementModData {};

// Runs to a place and stays there. Who is interrupted on the way does not set out again.
class RunAwayModFSM final : public MovementModFSM {
public:
    Ref<SceneObject> target;  // where to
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
    bool waiting_ = true;  // to set out
    bool finished_ = false;
};

}  // namespace game
