#pragma once
#include "engine/core/ref.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Animator;
}

namespace game {

// Tells the animator how fast the character really moves over the ground, so that its feet do not slide. The
// animator's parameter "Ground" gets the speed, in hip heights a second.
class Gait final : public Component {
public:
    void OnStarted() override;
    void OnFrame() override;

private:
    Ref<Animator> animator_;
    Vec3 last_{0};
};

}  // namespace game
