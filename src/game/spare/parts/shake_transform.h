#pragma once
#include <vector>

#include "engine/animation/curve.h"
#include "game/base/singletons.h"

namespace game {

// How an object shakes: whether it moves or turns, how far, how fast and how long.
struct ShakeTransformEventData {
    enum class Target { Position = 0, Rotation = 1, Directional = 2 };

    Target target = Target::Position;
    float amplitude = 1;  // metres or degrees, from one side to the other
    float frequency = 1;  // changes of the noise a second
    float duration = 1;   // seconds
    bool hasFixedDirection = false;
    Vec3 fixedDirection = kUp;  // for Directional, in place of AddShakeEvent's direction
    // Strength over the duration: full after a fifth, then it fades.
    Curve blendOverLifetime{{0, 0, 0, 12.566371f}, {0.2f, 1, 0, 0}, {1, 0, 0, 0}};

    void ShakeUp() const;
};

// Shakes its object around its parent's origin, by the sum of all shakes that were added. Sits on an object
// between a camera and the object that carries the camera.
class ShakeTransform final : public SingletonMono<ShakeTransform> {
public:
    static void AddShakeEvent(const ShakeTransformEventData& data, Vec3 direction);

    void OnLateFrame() override;

private:
    struct ShakeEvent {
        ShakeTransformEventData data;
        Vec3 direction;
        float timeRemaining;  // seconds
        Vec3 noiseOffset;
        Vec3 Advance(float delta);
    };
    std::vector<ShakeEvent> shakeEvents_;
};

}  // namespace game
