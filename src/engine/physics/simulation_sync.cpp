#include "engine/physics/bullet_math.h"
#include "engine/physics/collider.h"
#include "engine/physics/joint.h"
#include "engine/physics/rigidbody.h"
#include "engine/physics/simulation.h"
#include "engine/scene/scene_object.h"

// Carries over to Bullet what changed in the scene.
namespace engine {
namespace {

constexpr float kRounding = 1e-4f;      // metres; smaller differences, also of the scale, are rounding errors
constexpr float kTurnRounding = 1e-6f;  // the same for turns: 1 minus the cosine of half the angle

btEmptyShape& NoShape() {
    static btEmptyShape shape;
    return shape;
}

}  // namespace

void Simulation::Sync() {
    if (syncing_ || (changedColliders_.empty() && changedBodies_.empty())) return;
    syncing_ = true;
    // Colliders first: they say which bodies need a new shape.
    for (size_t i = 0; i < changedColliders_.size(); ++i) {
        if (Collider* collider = changedColliders_[i]) {
            collider->queueIndex_ = -1;
            Update(*collider);
        }
    }
    changedColliders_.clear();
    for (size_t i = 0; i < changedBodies_.size(); ++i) {
        if (Rigidbody* body = changedBodies_[i]) {
            body->queueIndex_ = -1;
            Update(*body);
        }
    }
    changedBodies_.clear();
    oldShapes_.clear();
    syncing_ = false;
}

Pose Simulation::PlaceOf(const Collider& collider) {
    return collider.object_ || !collider.body_ ? collider.place_
                                               : ToWorld(collider.body_->now_, collider.place_);
}

const std::vector<Collider*>& Simulation::SolidsOf(const Rigidbody& body) { return body.solids_; }
const btCollisionShape& Simulation::ShapeOf(const Collider& collider) { return *collider.shape_; }
int Simulation::NumberOf(const Collider& collider) { return collider.number_; }

void Simulation::Update(Collider& collider) {
    const bool moved = std::exchange(collider.moved_, false);
    const Vec3 scale = collider.Object().WorldScale();
    const bool scaled = glm::any(glm::greaterThan(glm::abs(scale - collider.scale_), Vec3(kRounding)));
    if (!std::exchange(collider.rebuild_, false) && !scaled) {
        if (moved && collider.shape_) Follow(collider);
        return;
    }
    TakeOut(collider);
    FindBody(collider);
    collider.scale_ = scale;
    if (collider.body_ && !collider.body_->detects_) return;
    collider.shape_ = collider.MakeShape(scale);
    if (!collider.shape_) return;
    collider.shape_->setUserPointer(&collider);
    if (collider.trigger_ || !collider.body_) {
        Insert(collider);
        return;
    }
    Follow(collider);
    Rebuild(*collider.body_);
}

void Simulation::FindBody(Collider& collider) {
    Rigidbody* found = nullptr;
    for (SceneObject* object = &collider.Object(); object && !found; object = object->Parent()) {
        found = object->GetComponent<Rigidbody>();
        if (found && found->index_ < 0) found = nullptr;
    }
    if (found == collider.body_) return;
    LeaveBody(collider);
    collider.body_ = found;
    if (found) {
        found->colliders_.push_back(&collider);
        Rebuild(*found);
    }
}

void Simulation::LeaveBody(Collider& collider) {
    if (!collider.body_) return;
    std::erase(collider.body_->colliders_, &collider);
    std::erase(collider.body_->solids_, &collider);
    Rebuild(*collider.body_);
    collider.body_ = nullptr;
}

void Simulation::Insert(Collider& collider) {
    const bool trigger = collider.trigger_;
    collider.object_ = std::make_unique<btCollisionObject>();
    btCollisionObject& object = *collider.object_;
    object.setCollisionShape(collider.shape_.get());
    object.setFriction(collider.friction_);
    object.setUserPointer(&collider);
    object.setUserIndex2(collider.body_ ? collider.body_->number_ : 0);
    if (trigger) {
        object.setCollisionFlags(object.getCollisionFlags() | btCollisionObject::CF_NO_CONTACT_RESPONSE);
    } else {
        object.forceActivationState(ISLAND_SLEEPING);
    }
    const int layer = collider.Object().Layer();
    // Added to the broad phase alone, not to Bullet's world, which would go through it in every step.
    object.setBroadphaseHandle(broadphase_.createProxy(
        btVector3(0, 0, 0), btVector3(0, 0, 0), collider.shape_->getShapeType(), &object,
        static_cast<int>(LayerMask{1} << layer), static_cast<int>(collides_[layer]), &dispatcher_));
    Follow(collider);
}

// Moves the collider's shape to where its object is.
void Simulation::Follow(Collider& collider) {
    const Pose object = collider.Object().WorldPose();
    const Pose shape = ToWorld(object, {collider.center_ * collider.scale_, kNoRotation});
    if (!collider.object_) {
        const Pose place = ToLocal(collider.body_->Object().WorldPose(), shape);
        if (glm::distance(place.position, collider.place_.position) < kRounding &&
            std::abs(glm::dot(place.rotation, collider.place_.rotation)) > 1 - kTurnRounding)
            return;
        collider.place_ = place;
        Rebuild(*collider.body_);
        return;
    }
    collider.place_ = shape;
    collider.object_->setWorldTransform(ToBullet(shape));
    btVector3 low, high;
    collider.shape_->getAabb(collider.object_->getWorldTransform(), low, high);
    btBroadphaseProxy* proxy = collider.object_->getBroadphaseHandle();
    if (!collider.trigger_) {
        ++staticVersion_;
        WakeAround(proxy->m_aabbMin, proxy->m_aabbMax);
        WakeAround(low, high);
    }
    const btVector3 border(gContactBreakingThreshold, gContactBreakingThreshold, gContactBreakingThreshold);
    broadphase_.setAabb(proxy, low - border, high + border, &dispatcher_);
}

void Simulation::TakeOut(Collider& collider) {
    if (!collider.shape_) return;
    if (collider.object_) {
        btBroadphaseProxy* proxy = collider.object_->getBroadphaseHandle();
        if (!collider.trigger_) {
            ++staticVersion_;
            WakeAround(proxy->m_aabbMin, proxy->m_aabbMax);
        }
        broadphase_.getOverlappingPairCache()->cleanProxyFromPairs(proxy, &dispatcher_);
        broadphase_.destroyProxy(proxy, &dispatcher_);
        collider.object_ = nullptr;
    } else if (collider.body_) {
        Rebuild(*collider.body_);
    }
    if (collider.body_) oldShapes_.push_back(std::move(collider.shape_));
    collider.shape_ = nullptr;
}

void Simulation::WakeAround(const btVector3& low, const btVector3& high) {
    struct Waker final : btBroadphaseAabbCallback {
        bool process(const btBroadphaseProxy* proxy) override {
            auto* object = static_cast<btCollisionObject*>(proxy->m_clientObject);
            if (!object->isStaticOrKinematicObject()) object->activate();
            return true;
        }
    } waker;
    if (!dynamic_.Empty()) broadphase_.aabbTest(low, high, waker);
}

void Simulation::Update(Rigidbody& body) {
    if (std::exchange(body.rebuild_, false)) Reshape(body);
    if (std::exchange(body.moved_, false)) TakePlace(body);
}

void Simulation::TakeOut(Rigidbody& body) {
    if (!body.inWorld_) return;
    while (body.body_->getNumConstraintRefs() > 0)
        Rebuild(*static_cast<Joint*>(body.body_->getConstraintRef(0)->getUserConstraintPtr()));
    bullet_.removeRigidBody(body.body_.get());
    body.inWorld_ = false;
}

void Simulation::Reshape(Rigidbody& body) {
    TakeOut(body);
    if (body.kinematic_ && std::exchange(body.isShown_, false)) body.now_ = body.Object().WorldPose();
    body.solids_.clear();
    for (Collider* collider : body.colliders_)
        if (!collider->trigger_ && collider->shape_) body.solids_.push_back(collider);
    std::sort(body.solids_.begin(), body.solids_.end(),
              [](const Collider* a, const Collider* b) { return a->number_ < b->number_; });

    btRigidBody& bullet = *body.body_;
    std::unique_ptr<btCollisionShape> old = std::move(body.compound_);
    LayerMask group = 0, mask = 0;
    float friction = 1, volumes = 0;
    Vec3 middle(0);
    body.thickness_ = 0;
    const std::vector<Collider*>& visible = body.solids_.empty() ? body.colliders_ : body.solids_;
    for (const Collider* collider : visible) {
        if (!collider->shape_) continue;
        btVector3 low, high;
        collider->shape_->getAabb(btTransform::getIdentity(), low, high);
        const btVector3 size = high - low;
        const float volume = size.x() * size.y() * size.z();
        volumes += volume;
        middle += collider->place_.position * volume;
        body.thickness_ = std::max(body.thickness_, size[size.minAxis()] / 2);
        friction = std::min(friction, collider->friction_);
        group |= LayerMask{1} << collider->Object().Layer();
        mask |= collides_[collider->Object().Layer()];
    }
    btVector3 inertia(0.1f, 0.1f, 0.1f);
    inertia *= body.mass_;
    if (body.solids_.empty()) {
        body.center_ = Pose();
        bullet.setCollisionShape(&NoShape());
    } else if (body.solids_.size() == 1) {
        body.center_ = body.solids_[0]->place_;
        bullet.setCollisionShape(body.solids_[0]->shape_.get());
    } else {
        body.center_ = {middle / volumes, kNoRotation};
        auto compound = std::make_unique<btCompoundShape>(true, static_cast<int>(body.solids_.size()));
        for (const Collider* collider : body.solids_)
            compound->addChildShape(ToBullet(ToLocal(body.center_, collider->place_)),
                                    collider->shape_.get());
        bullet.setCollisionShape(compound.get());
        body.compound_ = std::move(compound);
    }
    if (!body.solids_.empty()) bullet.getCollisionShape()->calculateLocalInertia(body.mass_, inertia);

    bullet.setUserPointer(&body);
    bullet.setUserIndex2(body.number_);
    bullet.setFriction(friction);
    bullet.setFlags(body.gravity_ ? 0 : BT_DISABLE_WORLD_GRAVITY);
    bullet.setGravity(btVector3(0, 0, 0));
    bullet.setAngularFactor(ToBullet(body.turns_));
    // Bullet stops a body that is so fast that it would jump over something within a step.
    bullet.setCcdMotionThreshold(body.thickness_ / 5);
    bullet.setCcdSweptSphereRadius(body.thickness_ * 0.98f);
    const btTransform place = ToBullet(ToWorld(body.now_, body.center_));
    bullet.setCenterOfMassTransform(place);
    bullet.setInterpolationWorldTransform(place);

    if (body.kinematic_) {
        dynamic_.Remove(body);
        bullet.setMassProps(0, btVector3(0, 0, 0));
        bullet.setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT);
        bullet.setLinearVelocity(btVector3(0, 0, 0));
        bullet.setAngularVelocity(btVector3(0, 0, 0));
        if (body.solids_.empty()) return;
    } else {
        if (!dynamic_.Has(body)) dynamic_.Add(body);
        orderOld_ = true;
        bullet.setCollisionFlags(0);
        bullet.setMassProps(body.mass_, inertia);
    }
    bullet.updateInertiaTensor();
    if (body.solids_.empty()) group = mask = 0;
    bullet_.addRigidBody(&bullet, static_cast<int>(group), static_cast<int>(mask));
    bullet.forceActivationState(ACTIVE_TAG);
    bullet.setDeactivationTime(0);
    body.inWorld_ = true;
    jointsOld_ = true;
}

void Simulation::TakePlace(Rigidbody& body) {
    Pose written = body.Object().WorldPose();
    bool placed = true;
    if (body.isShown_) {
        // The object stands between two steps: only what the game itself changed since then counts.
        const Pose seen = written;
        placed = written.position != body.shown_.position;
        if (!placed) written.position = body.now_.position;
        if (written.rotation == body.shown_.rotation) written.rotation = body.now_.rotation;
        body.shown_ = seen;
    }
    if (placed) body.before_.position = written.position;
    if (written.rotation != body.now_.rotation) body.before_.rotation = written.rotation;
    body.now_ = written;
    const btTransform place = ToBullet(ToWorld(written, body.center_));
    if (body.kinematic_) {
        body.body_->setWorldTransform(place);
        if (!driven_.Has(body)) driven_.Add(body);
    } else {
        body.body_->setCenterOfMassTransform(place);
        body.body_->setInterpolationWorldTransform(place);
    }
    body.byGame_ = true;
    if (!body.inWorld_) return;
    body.body_->activate(true);
    bullet_.updateSingleAabb(body.body_.get());
}

void Simulation::Place(Rigidbody& body, const Pose& pose) {
    placing_ = true;
    body.Object().SetPose(pose);
    placing_ = false;
    body.dragged_ = false;
}

void Simulation::Teleport(Rigidbody& body, const Pose& pose) {
    body.Object().SetPose(pose);
    if (body.index_ < 0) return;
    Sync();
    // Bullet keeps the body's old contacts for some steps, and would push it back.
    if (btBroadphaseProxy* proxy = body.inWorld_ ? body.body_->getBroadphaseHandle() : nullptr)
        broadphase_.getOverlappingPairCache()->cleanProxyFromPairs(proxy, &dispatcher_);
    body.tested_ = ToWorld(body.now_, body.center_).position;
    body.body_->setInterpolationWorldTransform(body.body_->getWorldTransform());
}

// A new scene must not feel anything of the last one, or the same level would run differently the second
// time.
void Simulation::RestartBullet() {
    Sync();
    for (Rigidbody* body : bodies_) {
        TakeOut(*body);
        Rebuild(*body);
    }
    for (Collider* collider : colliders_) {
        TakeOut(*collider);
        Rebuild(*collider);
    }
    broadphase_.resetPool(&dispatcher_);
    solver_.reset();
    stepsTillSorted_ = kStepsTillSorted;
}

}  // namespace engine
