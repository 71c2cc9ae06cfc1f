#include "engine/physics/ray_fan.h"

#include "engine/physics/bullet_math.h"
#include "engine/physics/checks.h"
#include "engine/physics/collider.h"
#include "engine/physics/shape_queries.h"
#include "engine/physics/simulation.h"

namespace engine {
namespace {

constexpr float kWholeTurn = 4;
constexpr float kCornerRounding = 1e-3f;

// Stands in for the yaw, since it is cheaper to calculate: it grows with the angle, by 4 for a whole turn.
float Bearing(float x, float z) {
    const float part = x / (std::abs(x) + std::abs(z));
    return z >= 0 ? (x >= 0 ? part : part + kWholeTurn) : 2 - part;
}

}  // namespace

void RayFan::LookAround(Vec3 origin, float reach, LayerMask mask) {
    obstacles_.clear();
    origin_ = origin;
    reach_ = 0;
    if (!AreNumbers("a fan of rays", origin, reach) || reach <= 0) return;
    reach_ = reach;
    Simulation& simulation = Simulation::Current();
    simulation.Sync();
    const btBoxShape slice(btVector3(reach, 0, reach));
    simulation.VisitNear(slice, {origin, kNoRotation}, [&](const btBroadphaseProxy& proxy) {
        Simulation::VisitSolids(proxy, mask, [&](const Collider& collider) {
            Obstacle obstacle{&Simulation::ShapeOf(collider), Simulation::PlaceOf(collider), 0, 0,
                              kWholeTurn};
            btVector3 low, high;
            obstacle.shape->getAabb(ToBullet(obstacle.place), low, high);
            const float left = low.x() - origin.x, right = high.x() - origin.x;
            const float near = low.z() - origin.z, far = high.z() - origin.z;
            obstacle.nearest = std::hypot(std::max({left, -right, 0.0f}), std::max({near, -far, 0.0f}));
            if (obstacle.nearest > reach || low.y() > origin.y || high.y() < origin.y) return;
            if (obstacle.nearest > kCornerRounding) {
                // Seen from outside, an obstacle covers less than half a turn, so the way from corner to
                // corner is the shorter one.
                const float first = Bearing(left, near);
                float least = 0, most = 0;
                for (const auto& [x, z] :
                     {std::pair(left, far), std::pair(right, near), std::pair(right, far)}) {
                    float turn = Bearing(x, z) - first;
                    if (turn > kWholeTurn / 2) turn -= kWholeTurn;
                    if (turn < -kWholeTurn / 2) turn += kWholeTurn;
                    least = std::min(least, turn);
                    most = std::max(most, turn);
                }
                obstacle.from = first + least - kCornerRounding;
                obstacle.width = most - least + 2 * kCornerRounding;
            }
            obstacles_.push_back(obstacle);
        });
    });
    std::ranges::sort(obstacles_, {}, &Obstacle::nearest);
}

std::optional<float> RayFan::Cast(float yaw) const {
    const Vec3 direction(std::sin(Radians(yaw)), 0, std::cos(Radians(yaw)));
    const float bearing = Bearing(direction.x, direction.z);
    float distance = reach_;
    bool hit = false;
    Vec3 normal;
    for (const Obstacle& obstacle : obstacles_) {
        if (obstacle.nearest > distance) break;
        float turn = bearing - obstacle.from;
        if (turn < 0) turn += kWholeTurn;
        if (turn >= kWholeTurn) turn -= kWholeTurn;
        if (turn > obstacle.width) continue;
        hit |= RayHits(*obstacle.shape, obstacle.place, origin_, direction, distance, normal);
    }
    if (!hit) return std::nullopt;
    return distance;
}

}  // namespace engine
