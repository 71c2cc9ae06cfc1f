#pragma once
#include <btBulletDynamicsCommon.h>

#include <memory>
#include <vector>

#include "engine/physics/body_list.h"
#include "engine/physics/bullet_math.h"
#include "engine/physics/capsule_box.h"
#include "engine/physics/collider.h"
#include "engine/physics/contact_list.h"
#include "engine/physics/layers.h"
#include "engine/scene/scene_object.h"

namespace engine {

class Joint;
class World;

// The inside of Physics: keeps Bullet's world in step with the scene. Components only report that they
// changed; Sync carries that over to Bullet when it is needed, so objects at rest cost nothing.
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
    // The pose of the collider's shape in the world.
    static Pose PlaceOf(const Collider& collider);

    Vec3 Gravity() const { return gravity_; }
    void SetGravity(Vec3 gravity);
    bool Collides(int layer, int other) const { return (collides_[layer] >> other) & 1; }
    void SetCollides(int layer, int other, bool collides);

    // Calls `visit` with Bullet's proxy of everything near the path of a moving ball. `visit` returns the
    // distance up to which it still wants to hear of more.
    template <typename Visit>
    void VisitAlong(Vec3 origin, Vec3 direction, float length, float radius, Visit visit);
    template <typename Visit>
    void VisitNear(const btConvexShape& shape, const Pose& place, Visit visit);
    // Calls `test` for every solid collider on these layers that the proxy stands for.
    template <typename Test>
    static void VisitSolids(const btBroadphaseProxy& proxy, LayerMask mask, Test test);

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
        // Whether Bullet only predicted the contact, for a body that is fast enough to jump over things.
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
    void TakePlace(Rigidbody& body);  // takes over the pose that the game gave the object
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
    // Looks for what the body met on its way since contacts were last looked for: it may have jumped over it.
    void Sweep(Rigidbody& body);
    void StopAtFirstHit(Rigidbody& body, Vec3 from, Vec3 to);
    void MeetTriggers(Rigidbody& body, Vec3 from, Vec3 to);
    void FindContacts();
    void TakeResults();

    World& world_;
    PairFilter pairFilter_;
    btDefaultCollisionConfiguration configuration_;
    CapsuleBoxAlgorithm::Maker capsuleBox_;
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
    BodyList dynamic_{&Rigidbody::dynamicPlace_};  // parents before their children
    BodyList driven_{&Rigidbody::drivenPlace_};    // kinematic, and moved since the last step
    BodyList resting_{&Rigidbody::restingPlace_};  // kinematic, and moved before the last step
    BodyList fresh_{&Rigidbody::freshPlace_};      // came since the last tick
    // Shapes of removed colliders, which a body may still use until it is rebuilt.
    std::vector<std::unique_ptr<btCollisionShape>> oldShapes_;
    // Nodes that VisitAlong still has to visit, with the distance at which each begins.
    std::vector<std::pair<const btDbvtNode*, float>> toVisit_;
    ContactList contacts_;
    double lastStep_ = 0;  // its time, in scaled seconds
    float sinceStep_ = 0;
    int lastNumber_ = 0;
    int staticVersion_ = 0;
    bool placing_ = false;
    bool syncing_ = false;
    bool orderOld_ = false;
    bool jointsOld_ = false;
    // After so many steps the search tree of the static level is built again, to be balanced. Bullet needs a
    // few steps to see what stands still.
    static constexpr int kStepsTillSorted = 8;
    int stepsTillSorted_ = kStepsTillSorted;
};

// Walks through Bullet's trees itself, the nearer branch first, to look at little of what lies behind the
// nearest hit.
template <typename Visit>
void Simulation::VisitAlong(Vec3 origin, Vec3 direction, float length, float radius, Visit visit) {
    using Lanes = float __attribute__((ext_vector_type(4)));
    constexpr float kBeside = BT_LARGE_FLOAT;
    Lanes inverse, lowShift, highShift;
    for (int i = 0; i < 4; ++i) {
        const int axis = i % 3;  // the last lane repeats the first
        inverse[i] = direction[axis] == 0 ? BT_LARGE_FLOAT : 1 / direction[axis];
        lowShift[i] = (-radius - origin[axis]) * inverse[i];
        highShift[i] = (radius - origin[axis]) * inverse[i];
    }
    // How far along the ray the node begins; kBeside if the ray misses it.
    const auto entryOf = [&](const btDbvtNode& node) {
        const Lanes low = *reinterpret_cast<const Lanes*>(&node.volume.Mins());
        const Lanes high = *reinterpret_cast<const Lanes*>(&node.volume.Maxs());
        const Lanes a = low.xyzx * inverse + lowShift, b = high.xyzx * inverse + highShift;
        const Lanes in = a < b ? a : b, out = a < b ? b : a;
        const float entry = std::max(std::max(in.x, in.y), std::max(in.z, 0.0f));
        const float exit = std::min(std::min(out.x, out.y), std::min(out.z, length));
        return entry <= exit ? entry : kBeside;
    };
    for (const btDbvt& tree : broadphase_.m_sets) {
        if (!tree.m_root || entryOf(*tree.m_root) == kBeside) continue;
        toVisit_.assign(1, {tree.m_root, 0});
        while (!toVisit_.empty()) {
            auto [node, entry] = toVisit_.back();
            toVisit_.pop_back();
            if (entry > length) continue;
            while (!node->isleaf()) {
                const btDbvtNode *near = node->childs[0], *far = node->childs[1];
                float nearEntry = entryOf(*near), farEntry = entryOf(*far);
                if (farEntry < nearEntry) std::swap(near, far), std::swap(nearEntry, farEntry);
                node = nearEntry == kBeside ? nullptr : near;
                if (!node) break;
                if (farEntry != kBeside) toVisit_.emplace_back(far, farEntry);
            }
            if (node) length = visit(*static_cast<const btBroadphaseProxy*>(node->data));
        }
    }
}

template <typename Test>
void Simulation::VisitSolids(const btBroadphaseProxy& proxy, LayerMask mask, Test test) {
    if (!(static_cast<LayerMask>(proxy.m_collisionFilterGroup) & mask)) return;
    const auto& object = *static_cast<const btCollisionObject*>(proxy.m_clientObject);
    if (!object.hasContactResponse()) return;
    if (object.getInternalType() != btCollisionObject::CO_RIGID_BODY) {
        test(*static_cast<Collider*>(object.getUserPointer()));
        return;
    }
    for (Collider* collider : SolidsOf(*static_cast<const Rigidbody*>(object.getUserPointer())))
        if (MaskOf(collider->Object().Layer()) & mask) test(*collider);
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
