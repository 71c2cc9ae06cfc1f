#pragma once
#include <btBulletDynamicsCommon.h>

#include <memory>
#include <vector>

#include "engine/physics/bullet_math.h"
#include "engine/physics/contact_list.h"
#include "engine/physics/layers.h"
#include "engine/scene/component.h"

namespace engine {

class Joint;
class Rigidbody;
class World;

// What Physics is made of: keeps Bullet's world and the scene alike. The scene only notes what changed; Sync
// carries it over when somebody needs to know, so that nothing that stands still costs anything.
class Simulation {
public:
    explicit Simulation(World& world);
    ~Simulation();
    static Simulation& Current();

    // --- notes from the components
    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Moved(Collider& collider);
    void Rebuild(Collider& collider);
    void Add(Rigidbody& body);
    void Remove(Rigidbody& body);
    void Moved(Rigidbody& body);
    void Rebuild(Rigidbody& body);
    void Add(Joint& joint);
    void Remove(Joint& joint);
    void Rebuild(Joint& joint);

    void Sync();
    void Teleport(Rigidbody& body, const Pose& pose);
    // Of the collider's shape, in the world.
    static Pose PlaceOf(const Collider& collider);

    Vec3 Gravity() const { return gravity_; }
    void SetGravity(Vec3 gravity);
    bool Collides(int layer, int other) const { return (collides_[layer] >> other) & 1; }
    void SetCollides(int layer, int other, bool collides);

    // Calls `visit` with the proxy of everything near the way of a ball. It returns how far it is still
    // interested in the way.
    template <typename Visit>
    void VisitAlong(Vec3 origin, Vec3 direction, float length, float radius, Visit visit);
    template <typename Visit>
    void VisitNear(const btConvexShape& shape, const Pose& place, Visit visit);

    static const std::vector<Collider*>& SolidsOf(const Rigidbody& body);
    static const btCollisionShape& ShapeOf(const Collider& collider);
    static int NumberOf(const Collider& collider);
    const std::vector<Collider*>& Colliders() const { return colliders_; }
    int StaticVersion() const { return staticVersion_; }

private:
    // Which pairs Bullet needs to look at.
    struct PairFilter final : btOverlapFilterCallback {
        bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override;
    };

    struct BulletWorld final : btDiscreteDynamicsWorld {
        using btDiscreteDynamicsWorld::btDiscreteDynamicsWorld;
        // Contacts that a fast body would have had before the end of the step.
        bool IsForeseen(btPersistentManifold* contact) const {
            return m_predictiveManifolds.findLinearSearch(contact) < m_predictiveManifolds.size();
        }
    };

    // --- keeping both worlds alike
    template <typename T>
    static void TakeFrom(std::vector<T*>& list, T& item) {
        list[item.index_] = list.back();
        list[item.index_]->index_ = item.index_;
        list.pop_back();
        item.index_ = -1;
    }
    void Update(Collider& collider);
    void Update(Rigidbody& body);
    void Reshape(Rigidbody& body);
    void TakePlace(Rigidbody& body);  // what the game wrote
    void Place(Rigidbody& body, const Pose& pose);
    void Insert(Collider& collider);
    void TakeOut(Collider& collider);
    void TakeOut(Rigidbody& body);
    void Follow(Collider& collider);
    void FindBody(Collider& collider);
    void LeaveBody(Collider& collider);
    void WakeAround(const btVector3& low, const btVector3& high);
    void SortByDepth();
    void BuildJoints();
    void Build(Joint& joint);
    void RestartBullet();

    // --- the tick
    void BeginTick();
    void Step();
    void ShowBetweenSteps();
    // What moved further than its own size since contacts were last looked for.
    void Sweep(Rigidbody& body);
    void StopAtFirstHit(Rigidbody& body, Vec3 from, Vec3 to);
    void MeetTriggers(Rigidbody& body, Vec3 from, Vec3 to);
    void FindContacts();
    void TakeResults();

    World& world_;
    PairFilter pairFilter_;
    btDefaultCollisionConfiguration configuration_;
    btCollisionDispatcher dispatcher_;
    btDbvtBroadphase broadphase_;
    btSequentialImpulseConstraintSolver solver_;
    BulletWorld bullet_;
    Vec3 gravity_{0, -9.81f, 0};
    LayerMask collides_[32];

    std::vector<Collider*> colliders_;
    std::vector<Rigidbody*> bodies_;
    std::vector<Joint*> joints_;
    std::vector<Collider*> changedColliders_;  // with gaps where one was removed
    std::vector<Rigidbody*> changedBodies_;
    std::vector<Rigidbody*> dynamic_;  // parents before their children
    std::vector<Rigidbody*> driven_;   // kinematic, and moved since the last step
    std::vector<Rigidbody*> resting_;  // kinematic, and moved before the last step
    std::vector<Rigidbody*> fresh_;    // came since the last tick
    std::vector<std::unique_ptr<btCollisionShape>>
        oldShapes_;  // that a body may still hold until it is rebuilt
    std::vector<const btDbvtNode*> toVisit_;
    ContactList contacts_;
    double lastStep_ = 0;  // when
    float sinceStep_ = 0;
    int lastNumber_ = 0;
    int staticVersion_ = 0;
    bool placing_ = false;
    bool syncing_ = false;
    bool orderOld_ = false;
    bool jointsOld_ = false;
};

// Walks through Bullet's trees itself, so that nothing behind the nearest hit is looked at.
template <typename Visit>
void Simulation::VisitAlong(Vec3 origin, Vec3 direction, float length, float radius, Visit visit) {
    Vec3 inverse;
    for (int i = 0; i < 3; ++i) inverse[i] = direction[i] == 0 ? BT_LARGE_FLOAT : 1 / direction[i];
    const Vec3 lowShift = (-radius - origin) * inverse, highShift = (radius - origin) * inverse;
    const auto isOnWay = [&](const btDbvtNode& node) {
        float entry = 0, exit = length;
        for (int i = 0; i < 3; ++i) {
            const float a = node.volume.Mins()[i] * inverse[i] + lowShift[i];
            const float b = node.volume.Maxs()[i] * inverse[i] + highShift[i];
            entry = std::max(entry, std::min(a, b));
            exit = std::min(exit, std::max(a, b));
        }
        return entry <= exit;
    };
    for (const btDbvt& tree : broadphase_.m_sets) {
        if (!tree.m_root) continue;
        toVisit_.assign(1, tree.m_root);
        while (!toVisit_.empty()) {
            const btDbvtNode& node = *toVisit_.back();
            toVisit_.pop_back();
            if (!isOnWay(node)) continue;
            if (node.isleaf()) {
                length = visit(*static_cast<const btBroadphaseProxy*>(node.data));
            } else {
                toVisit_.push_back(node.childs[0]);
                toVisit_.push_back(node.childs[1]);
            }
        }
    }
}

template <typename Visit>
void Simulation::VisitNear(const btConvexShape& shape, const Pose& place, Visit visit) {
    struct Visitor final : btBroadphaseAabbCallback {
        explicit Visitor(Visit& visit) : visit(visit) {}
        bool process(const btBroadphaseProxy* proxy) override {
            visit(*proxy);
            return true;
        }
        Visit& visit;
    } visitor(visit);
    btVector3 low, high;
    shape.getAabb(ToBullet(place), low, high);
    broadphase_.aabbTest(low, high, visitor);
}

}  // namespace engine
