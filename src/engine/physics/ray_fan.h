#pragma once
#include <optional>
#include <vector>

#include "engine/math/math.h"
#include "engine/physics/layers.h"

class btCollisionShape;

namespace engine {

// Horizontal rays from one point in many directions, for example for a guard's field of view. LookAround
// finds the obstacles once, so that each ray is cheap; call it again whenever something may have moved.
class RayFan {
public:
    void LookAround(Vec3 origin, float reach, LayerMask mask = masks::kUnlessIgnored);
    // Metres to the first collider in that direction, as Physics::Raycast finds it; nothing if none is within
    // reach. The yaw is in degrees.
    std::optional<float> Cast(float yaw) const;

private:
    struct Obstacle {
        const btCollisionShape* shape;
        Pose place;
        float nearest;      // metres from the origin; no part is nearer
        float from, width;  // where its bearings begin and how far they reach; a whole turn is 4
    };
    Vec3 origin_{0};
    float reach_ = 0;
    std::vector<Obstacle> obstacles_;  // nearest first
};

}  // namespace engine
