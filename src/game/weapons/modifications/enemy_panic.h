#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Animator;
}

namespace game {

class EnemyFSM;
class WanderingModFSM;

// Lets a stunned enemy panic.
class EnemyPanic final : public Component {
public:
    // Returns the enemy's component, and adds it at the first call.
    static EnemyPanic& Of(EnemyFSM& enemy);

    void SetPanic(bool targeted);  // the enemy runs away; with `targeted`, to another enemy
    void SetPanicAnimation();      // lasts until the enemy's stun ends

    void OnCreated() override;
    void OnFrame() override;

private:
    bool looksPanicked_ = false;
    Ref<EnemyFSM> enemy_;
    Ref<Animator> animator_;
    Ref<WanderingModFSM> wandering_;
};

}  // namespace game
