#pragma once
#include <vector>

#include "game/enemies/brain/module_kinds.h"

namespace engine {
class Animator;
class MeshRenderer;
class NavigationAgent;
class Rigidbody;
}  // namespace engine

namespace game {

struct BossRunnerModData : BossPhasesModData {
    bool alignToPlayer = true;
    float pushForceToPlayer = 0;  // metres a second
    float pushForceToBoss = 0;    // metres a second
    float hitStunTime = 0;        // seconds
    float agentSpeed = 0;         // metres a second
    void Read(const TuningRow& row) override;
};

// A hit knocks the boss back, and he runs to the next of his places. When he has none left, hits no longer
// move him. The heavy guard and the gem hoarder have this module, too.
class BossRunnerModFSM final : public BossPhasesModFSM {
public:
    bool pushAwayFromPlayer = true;  // false: in the direction of the hit
    std::vector<Pose> bossPoints;    // in the world; without any place the boss only staggers
    Ref<MeshRenderer> coneRenderer;  // hidden while the boss staggers and runs

    std::shared_ptr<DataProvider> MakeRecord() const override {
        return std::make_shared<BossRunnerModData>();
    }
    void Setup(IDataProvider& data) override;
    void Act(float delta) override;
    bool IsFinished() const override { return finished_; }
    void Hit(Vec3 hitImpulse) override;
    void Disable() override;

    void OnCreated() override;
    void OnLateFrame() override;

private:
    void StartRun();
    void ShoveHeroAside() const;
    void SetRunning(bool running);
    void Arrive();

    BossRunnerModData data_;
    Ref<Animator> animator_;
    Ref<NavigationAgent> agent_;
    Ref<Rigidbody> body_;
    Vec3 pushVelocity_{0};
    float walkingSpeed_ = 0;  // metres a second; restored after each run
    float stunTimer_ = 0;
    int bossPointN_ = -1;
    bool finished_ = true;
    bool running_ = false;  // the boss is running to his next place
};

}  // namespace game
