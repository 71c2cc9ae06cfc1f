#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Rigidbody;
class SceneObject;
}  // namespace engine

namespace game {

// The rescue helicopter hangs in the air, its rope blown about, until it flies off.
class HelicopterAnim final : public Component {
public:
    float floatAmplitude = 0.15f;  // metres
    float floatFrequency = 0.6f;   // half waves a second
    float rotorSpeed = 900;        // degrees a second
    Ref<SceneObject> rotorTransform;
    std::vector<Ref<Rigidbody>> ropeForces;  // parts of the rope, from the top
    float forcePow = 2, forcePowI = 0.3f;    // at most forcePow + forcePowI * i * i newtons on part i
    bool idle = true;

    void FlyOff();

    void OnStarted() override;
    void OnFrame() override;

private:
    float x0_ = 0, y0_ = 0;
};

}  // namespace game
