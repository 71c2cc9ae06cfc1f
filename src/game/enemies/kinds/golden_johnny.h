#pragma once
#include "game/enemies/brain/enemy_fsm.h"

namespace game {

class StepsTrail;

// An enemy who waits a moment, then runs away and leaves golden footprints.
class GoldenJohnnyFSM final : public EnemyFSM {
public:
    static constexpr float StartDelay = 3;  // seconds

    Ref<StepsTrail> trail;

    bool CanPlayDeathSound() const override { return false; }

    void OnCreated() override;
    void OnFrame() override;  // runs also before play begins

protected:
    void Cycle(float delta) override;

private:
    float waitTimer_ = 0;
};

}  // namespace game
