#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Animator;
}

namespace game {

class EnemyFSM;
class WanderingModFSM;

// Lets an enemy lose his head.
class EnemyPanic final : public Component {
public:
    // He has one once he panicked, and keeps it.
    static EnemyPanic& Of(EnemyFSM& enemy);

    void SetPanic(bool targeted);  // runs off, or, targeted, to another enemy
    void SetPanicAnimation();      // until his stun ends

    void OnCreated() override;
    void OnFrame() override;

private:
    bool looksPanicked_ = false;
    Ref<EnemyFSM> enemy_;
    Ref<Animator> animator_;
    Ref<WanderingModFSM> wandering_;
};

}  // namespace game
