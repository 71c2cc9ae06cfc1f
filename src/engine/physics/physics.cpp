#include "engine/physics/physics.h"

#include "engine/physics/bullet_math.h"
#include "engine/physics/checks.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/physics/shape_queries.h"
#include "engine/physics/simulation.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

constexpr float kLongest = 1e5f;  // metres; rays without end lose their precision

bool Nearer(const RayHit& a, const RayHit& b) { return a.distance < b.distance; }

// Puts the item in its place among the first `count` of a buffer; the last drops out when the buffer is full.
template <typename T, typename Before>
void Insert(std::span<T> into, size_t& count, std::type_identity_t<T> item, Before before) {
    const auto place = std::upper_bound(into.begin(), into.begin() + count, item, before);
    if (place == into.end()) return;
    if (count < into.size()) ++count;
    std::move_backward(place, into.begin() + count - 1, into.begin() + count);
    *place = item;
}

}  // namespace

Physics::Physics(World& world) : simulation_(std::make_unique<Simulation>(world)) {}
Physics::~Physics() = default;
Physics& Physics::Current() { return World::Current().System<Physics>(); }

Vec3 Physics::Gravity() const { return simulation_->Gravity(); }
void Physics::SetGravity(Vec3 gravity) {
    if (AreNumbers("a gravity", gravity)) simulation_->SetGravity(gravity);
}

namespace {
void CheckLayer(int layer) {
    if (layer < 0 || layer > 31) throw OutOfRangeError(std::to_string(layer), "there are 32 layers");
}
}  // namespace

void Physics::SetCollides(int layer, int other, bool collides) {
    CheckLayer(layer), CheckLayer(other);
    simulation_->SetCollides(layer, other, collides);
}

// --- rays

template <typename Hit>
void Physics::VisitHits(Vec3 origin, Vec3 direction, float radius, float maxDistance, LayerMask mask,
                        Hit hit) {
    if (!AreNumbers("a ray", origin, direction, radius) || std::isnan(maxDistance)) return;
    direction = Normalized(direction);
    maxDistance = std::min(maxDistance, kLongest);
    if (direction == kZero || maxDistance <= 0) return;
    simulation_->Sync();
    simulation_->VisitAlong(origin, direction, maxDistance, radius, [&](const btBroadphaseProxy& proxy) {
        Simulation::VisitSolids(proxy, mask, [&](Collider& collider) {
            RayHit found;
            found.distance = maxDistance;
            const btCollisionShape& shape = Simulation::ShapeOf(collider);
            const Pose place = Simulation::PlaceOf(collider);
            if (radius > 0) {
                if (!SphereHits(shape, place, origin, radius, direction, found.distance, found.point,
                                found.normal))
                    return;
            } else {
                if (!RayHits(shape, place, origin, direction, found.distance, found.normal)) return;
                found.point = origin + direction * found.distance;
            }
            found.collider = &collider;
            maxDistance = hit(found);
        });
        return maxDistance;
    });
}

bool Physics::Raycast(Vec3 origin, Vec3 direction, RayHit& nearest, float maxDistance, LayerMask mask) {
    return SphereCast(origin, 0, direction, nearest, maxDistance, mask);
}

bool Physics::Raycast(Vec3 origin, Vec3 direction, float maxDistance, LayerMask mask) {
    RayHit hit;
    return Raycast(origin, direction, hit, maxDistance, mask);
}

bool Physics::SphereCast(Vec3 origin, float radius, Vec3 direction, RayHit& nearest, float maxDistance,
                         LayerMask mask) {
    bool any = false;
    VisitHits(origin, direction, radius, maxDistance, mask, [&](const RayHit& hit) {
        any = true;
        nearest = hit;
        return hit.distance;
    });
    return any;
}

std::vector<RayHit> Physics::RaycastAll(Vec3 origin, Vec3 direction, float maxDistance, LayerMask mask) {
    std::vector<RayHit> hits;
    VisitHits(origin, direction, 0, maxDistance, mask, [&](const RayHit& hit) {
        hits.push_back(hit);
        return maxDistance;
    });
    std::sort(hits.begin(), hits.end(), Nearer);
    return hits;
}

int Physics::RaycastAll(Vec3 origin, Vec3 direction, std::span<RayHit> into, float maxDistance,
                        LayerMask mask) {
    size_t count = 0;
    if (into.empty()) return 0;
    VisitHits(origin, direction, 0, maxDistance, mask, [&](const RayHit& hit) {
        Insert(into, count, hit, Nearer);
        return count < into.size() ? maxDistance : into.back().distance;
    });
    return static_cast<int>(count);
}

// --- overlaps

template <typename Found>
void Physics::VisitOverlaps(const btConvexShape& shape, const Pose& place, LayerMask mask, Found found) {
    simulation_->Sync();
    simulation_->VisitNear(shape, place, [&](const btBroadphaseProxy& proxy) {
        Simulation::VisitSolids(proxy, mask, [&](Collider& collider) {
            if (Overlap(Simulation::ShapeOf(collider), Simulation::PlaceOf(collider), shape, place))
                found(collider);
        });
    });
}

namespace {
// Sorts by when the colliders were added, so that a query gives the same result in every run.
bool CameBefore(const Collider* a, const Collider* b) {
    return Simulation::NumberOf(*a) < Simulation::NumberOf(*b);
}
}  // namespace

std::vector<Collider*> Physics::Overlaps(const btConvexShape& shape, const Pose& place, LayerMask mask) {
    std::vector<Collider*> found;
    VisitOverlaps(shape, place, mask, [&](Collider& collider) { found.push_back(&collider); });
    std::sort(found.begin(), found.end(), CameBefore);
    return found;
}

int Physics::Overlaps(const btConvexShape& shape, const Pose& place, std::span<Collider*> into,
                      LayerMask mask) {
    size_t count = 0;
    VisitOverlaps(shape, place, mask,
                  [&](Collider& collider) { Insert(into, count, &collider, CameBefore); });
    return static_cast<int>(count);
}

std::vector<Collider*> Physics::OverlapSphere(Vec3 center, float radius, LayerMask mask) {
    if (!AreNumbers("a sphere", center, radius)) return {};
    return Overlaps(btSphereShape(radius), {center, kNoRotation}, mask);
}

int Physics::OverlapSphere(Vec3 center, float radius, std::span<Collider*> into, LayerMask mask) {
    if (!AreNumbers("a sphere", center, radius)) return 0;
    return Overlaps(btSphereShape(radius), {center, kNoRotation}, into, mask);
}

std::vector<Collider*> Physics::OverlapBox(Vec3 center, Vec3 halfSize, Quat rotation, LayerMask mask) {
    if (!AreNumbers("a box", center, halfSize, rotation)) return {};
    return Overlaps(btBoxShape(ToBullet(halfSize)), {center, rotation}, mask);
}

// --- for navigation

std::vector<Collider*> Physics::StaticColliders(LayerMask mask) {
    simulation_->Sync();
    std::vector<Collider*> found;
    for (Collider* collider : simulation_->Colliders())
        if (!collider->IsTrigger() && !collider->Body() && (MaskOf(collider->Object().Layer()) & mask))
            found.push_back(collider);
    std::sort(found.begin(), found.end(), CameBefore);
    return found;
}

int Physics::StaticVersion() {
    simulation_->Sync();
    return simulation_->StaticVersion();
}

}  // namespace engine
