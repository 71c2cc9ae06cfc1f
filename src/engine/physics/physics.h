#pragma once
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/core/ref.h"
#include "engine/physics/collision.h"
#include "engine/physics/layers.h"

class btConvexShape;

namespace engine {

class Collider;
class Joint;
class Rigidbody;
class Simulation;
class World;

struct RayHit {
    Vec3 point{0};
    Vec3 normal{0};
    float distance = 0;  // from the origin
    Ref<Collider> collider;
};

// The bodies and colliders of the world: moves them, tells their contacts, and answers what is where.
//
// Queries see everything where the game last put it. They ignore triggers, and colliders in which they start.
class Physics {
public:
    static constexpr float kFar = 1000;  // metres that a query looks when it names no distance

    explicit Physics(World& world);
    ~Physics();
    Physics(const Physics&) = delete;
    Physics& operator=(const Physics&) = delete;
    static Physics& Current();  // World::System<Physics>()

    Vec3 Gravity() const;
    void SetGravity(Vec3 metresPerSecondSquared);
    // Whether colliders on the two layers touch, triggers too. All do at first.
    void SetCollides(int layer, int other, bool collides);

    // --- rays. The direction may have any length; one of length 0 hits nothing.
    bool Raycast(Vec3 origin, Vec3 direction, RayHit& nearest, float maxDistance = kFar,
                 LayerMask mask = masks::kUnlessIgnored);
    bool Raycast(Vec3 origin, Vec3 direction, float maxDistance = kFar,
                 LayerMask mask = masks::kUnlessIgnored);
    // Every collider on the way, nearest first. The second form fills the caller's buffer with the nearest
    // ones and returns how many they are.
    std::vector<RayHit> RaycastAll(Vec3 origin, Vec3 direction, float maxDistance = kFar,
                                   LayerMask mask = masks::kUnlessIgnored);
    int RaycastAll(Vec3 origin, Vec3 direction, std::span<RayHit> into, float maxDistance = kFar,
                   LayerMask mask = masks::kUnlessIgnored);
    // Moves a ball along the ray. The distance is how far its middle came.
    bool SphereCast(Vec3 origin, float radius, Vec3 direction, RayHit& nearest, float maxDistance = kFar,
                    LayerMask mask = masks::kUnlessIgnored);

    // --- what touches a shape, in the order in which the colliders came to the world. The second
    // OverlapSphere fills the caller's buffer and returns how many there are in it.
    std::vector<Collider*> OverlapSphere(Vec3 center, float radius, LayerMask mask = masks::kUnlessIgnored);
    int OverlapSphere(Vec3 center, float radius, std::span<Collider*> into,
                      LayerMask mask = masks::kUnlessIgnored);
    std::vector<Collider*> OverlapBox(Vec3 center, Vec3 halfSize, Quat rotation = kNoRotation,
                                      LayerMask mask = masks::kUnlessIgnored);

    // --- for navigation: the solid colliders without a body, in the order in which they came to the world
    std::vector<Collider*> StaticColliders(LayerMask mask);
    // Grows when such a collider is added, removed or moved.
    int StaticVersion();

private:
    template <typename Hit>
    void VisitHits(Vec3 origin, Vec3 direction, float radius, float maxDistance, LayerMask mask, Hit hit);
    template <typename Found>
    void VisitOverlaps(const btConvexShape& shape, const Pose& place, LayerMask mask, Found found);
    std::vector<Collider*> Overlaps(const btConvexShape& shape, const Pose& place, LayerMask mask);
    int Overlaps(const btConvexShape& shape, const Pose& place, std::span<Collider*> into, LayerMask mask);

    std::unique_ptr<Simulation> simulation_;
};

}  // namespace engine
