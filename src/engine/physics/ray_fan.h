#pragma once
#include <optional>
#include <vector>

#include "engine/math/math.h"
#include "engine/physics/layers.h"

class btCollisionShape;

namespace engine {

// Level rays from one point to many sides, such as what somebody sees. What stands around is looked for once,
// so that each ray costs next to nothing. Keep one and look around anew whenever something may have moved.
class RayFan {
public:
    void LookAround(Vec3 origin, float reach, LayerMask mask = masks::kUnlessIgnored);
    // Metres to the first thing that way, as Physics::Raycast finds it; none within the reach. The yaw is in
    // degrees.
    std::optional<float> Cast(float yaw) const;

private:
    struct Obstacle {
        const btCollisionShape* shape;
        Pose place;
        float nearest;      // metres, no part of it is nearer
        float from, width;  // the bearings it covers
    };
    Vec3 origin_{0};
    float reach_ = 0;
    std::vector<Obstacle> obstacles_;  // nearest first
};

}  // namespace engine
