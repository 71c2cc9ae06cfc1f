#pragma once
#include "game/level/flow/level_end_node.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class HelicopterAnim;

// The helicopter that takes the hero away. Hero and hostages don't fly along: TeleportOnEndNode makes them
// vanish inside.
class HelicopterResque final : public LevelEndNode {
public:
    Ref<HelicopterAnim> helicopter;
    Ref<ParticleSystem> endWinEffect;  // played when the helicopter flies off

    void RiseManually() override;
    bool IsHelicopter() const override { return true; }

protected:
    void SetupAfterEnterEvent() override;

private:
    void FlyOff();
};

}  // namespace game
