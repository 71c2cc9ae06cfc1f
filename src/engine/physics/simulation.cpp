#include "engine/physics/simulation.h"

#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>

#include "engine/physics/bullet_math.h"
#include "engine/physics/collider.h"
#include "engine/physics/joint.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

Simulation* current = nullptr;

template <typename T>
void Queue(std::vector<T*>& queue, T& item, int& index) {
    if (index >= 0) return;
    index = static_cast<int>(queue.size());
    queue.push_back(&item);
}

// Enough for a crowded level; Bullet takes more from the heap when it must.
btDefaultCollisionConstructionInfo ContactMemory() {
    btDefaultCollisionConstructionInfo info;
    info.m_defaultMaxPersistentManifoldPoolSize = 1024;
    info.m_defaultMaxCollisionAlgorithmPoolSize = 1024;
    info.m_customCollisionAlgorithmMaxElementSize = sizeof(CapsuleBoxAlgorithm);
    return info;
}

// Colliders of one body can lie on different layers, so Bullet asks this for each pair of colliders.
bool PartsCollide(const btCollisionShape* a, const btCollisionShape* b) {
    const auto* first = static_cast<const Collider*>(a->getUserPointer());
    const auto* second = static_cast<const Collider*>(b->getUserPointer());
    return !first || !second || current->Collides(first->Object().Layer(), second->Object().Layer());
}

}  // namespace

Simulation& Simulation::Current() {
    if (!current) World::Current().System<Physics>();
    return *current;
}

bool Simulation::PairFilter::needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const {
    if (!(a->m_collisionFilterGroup & b->m_collisionFilterMask) ||
        !(b->m_collisionFilterGroup & a->m_collisionFilterMask))
        return false;
    const auto* first = static_cast<const btCollisionObject*>(a->m_clientObject);
    const auto* second = static_cast<const btCollisionObject*>(b->m_clientObject);
    // The user index 2 is the number of the body that the collider belongs to, 0 for none.
    const int firstBody = first->getUserIndex2(), secondBody = second->getUserIndex2();
    const bool firstTrigger = !first->hasContactResponse(), secondTrigger = !second->hasContactResponse();
    if (firstTrigger || secondTrigger) return firstTrigger != secondTrigger && firstBody != secondBody;
    return !first->isStaticOrKinematicObject() || !second->isStaticOrKinematicObject();
}

Simulation::Simulation(World& world)
    : world_(world),
      configuration_(ContactMemory()),
      capsuleBox_(configuration_),
      dispatcher_(&configuration_),
      bullet_(&dispatcher_, &broadphase_, &solver_, &configuration_) {
    current = this;
    std::fill(std::begin(collides_), std::end(collides_), masks::kAll);
    broadphase_.getOverlappingPairCache()->setOverlapFilterCallback(&pairFilter_);
    dispatcher_.registerCollisionCreateFunc(CAPSULE_SHAPE_PROXYTYPE, BOX_SHAPE_PROXYTYPE, &capsuleBox_);
    dispatcher_.registerCollisionCreateFunc(BOX_SHAPE_PROXYTYPE, CAPSULE_SHAPE_PROXYTYPE, &capsuleBox_);
    bullet_.setForceUpdateAllAabbs(false);
    bullet_.setGravity(ToBullet(gravity_));
    gCompoundChildShapePairCallback = &PartsCollide;
    gCompoundCompoundChildShapePairCallback = &PartsCollide;
    gDeactivationTime = 0.5f;
    world.At(Phase::Input, [this] { BeginTick(); });
    world.At(Phase::PhysicsStep, [this] { Step(); });
    world.At(Phase::PhysicsDone, [this] { ShowBetweenSteps(); });
    world.EventSceneUnloading.Add(nullptr, [this](Scene& scene) { contacts_.Forget(scene); });
    world.EventSceneCleared.Add(nullptr, [this] { RestartBullet(); });
}

Simulation::~Simulation() { current = nullptr; }

// --- notes from the components

void Simulation::Add(Collider& collider) {
    collider.number_ = ++lastNumber_;
    collider.index_ = static_cast<int>(colliders_.size());
    colliders_.push_back(&collider);
    Rebuild(collider);
}

void Simulation::Remove(Collider& collider) {
    if (collider.index_ < 0) return;
    contacts_.Remove(collider);
    TakeOut(collider);
    LeaveBody(collider);
    if (collider.queueIndex_ >= 0) changedColliders_[collider.queueIndex_] = nullptr;
    collider.queueIndex_ = -1;
    TakeFrom(colliders_, collider);
}

void Simulation::Moved(Collider& collider) {
    if (placing_ && !collider.trigger_ && collider.body_) return;  // it moves along with its body
    collider.moved_ = true;
    Queue(changedColliders_, collider, collider.queueIndex_);
}

void Simulation::Rebuild(Collider& collider) {
    collider.rebuild_ = true;
    Queue(changedColliders_, collider, collider.queueIndex_);
}

void Simulation::Add(Rigidbody& body) {
    body.number_ = ++lastNumber_;
    body.index_ = static_cast<int>(bodies_.size());
    bodies_.push_back(&body);
    body.fresh_ = true;
    fresh_.Add(body);
    body.before_ = body.now_ = body.Object().WorldPose();
    body.moved_ = body.isShown_ = false;
    Rebuild(body);
    for (Collider* collider : body.Object().GetComponentsInChildren<Collider>(true))
        if (collider->index_ >= 0) Rebuild(*collider);
}

void Simulation::Remove(Rigidbody& body) {
    if (body.index_ < 0) return;
    TakeOut(body);
    body.body_->setLinearVelocity(btVector3(0, 0, 0));
    body.body_->setAngularVelocity(btVector3(0, 0, 0));
    for (Collider* collider : body.colliders_) {
        collider->body_ = nullptr;
        Rebuild(*collider);
    }
    body.colliders_.clear();
    body.solids_.clear();
    for (BodyList* list : {&dynamic_, &driven_, &resting_, &fresh_}) list->Remove(body);
    if (body.queueIndex_ >= 0) changedBodies_[body.queueIndex_] = nullptr;
    body.queueIndex_ = -1;
    TakeFrom(bodies_, body);
}

void Simulation::Moved(Rigidbody& body) {
    if (placing_ && !body.kinematic_) {
        body.dragged_ = true;
        return;
    }
    body.moved_ = true;
    Queue(changedBodies_, body, body.queueIndex_);
}

void Simulation::Rebuild(Rigidbody& body) {
    body.rebuild_ = true;
    Queue(changedBodies_, body, body.queueIndex_);
}

void Simulation::SetGravity(Vec3 gravity) {
    gravity_ = gravity;
    bullet_.setGravity(ToBullet(gravity));
    for (Rigidbody* body : bodies_) Rebuild(*body);
}

void Simulation::SetCollides(int layer, int other, bool collides) {
    if (Collides(layer, other) == collides) return;
    collides_[layer] ^= LayerMask{1} << other;
    if (layer != other) collides_[other] ^= LayerMask{1} << layer;
    for (Collider* collider : colliders_) Rebuild(*collider);
}

}  // namespace engine
