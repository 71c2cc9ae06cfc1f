#pragma once
#include "engine/core/ref.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Animator;
}

namespace game {

// Tells the animator how fast the character really moves over the ground, so that its feet do not slide: in
// "Pace" units a second, and in "Stride" how much faster than usual the steps follow each other.
class Gait final : public Component {
public:
    // Speeds over the ground that the clips were made for.
    static constexpr float kWalk = 1.7f;
    static constexpr float kRun = 6.7f;

    void OnStarted() override;
    void OnFrame() override;

private:
    Ref<Animator> animator_;
    Vec3 last_{0};
    float pace_ = 0;
};

}  // namespace game
