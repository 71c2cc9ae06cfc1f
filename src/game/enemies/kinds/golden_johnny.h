#pragma once
#include "game/enemies/brain/enemy_fsm.h"

namespace game {

class StepsTrail;

// Waits a moment, then runs for his life and leaves golden footprints.
class GoldenJohnnyFSM final : public EnemyFSM {
public:
    static constexpr float StartDelay = 3;  // seconds

    Ref<StepsTrail> trail;

    bool CanPlayDeathSound() const override { return false; }

    void OnCreated() override;
    void OnFrame() override;  // does not wait for play to begin

protected:
    void Cycle(float delta) override;

private:
    float waitTimer_ = 0;
};

}  // namespace game
