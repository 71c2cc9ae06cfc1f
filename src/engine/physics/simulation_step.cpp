#include "engine/physics/bullet_math.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/physics/shape_queries.h"
#include "engine/physics/simulation.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"

// What happens in a tick: objects go back from where they were shown to where their bodies are, the physics
// steps move them and report contacts, and then they are shown on their way between the last two steps.
namespace engine {
namespace {

constexpr float kTouch = 0.01f;  // metres; solid surfaces nearer than this touch

// The collider at one side of a contact.
Collider& ColliderAt(const btCollisionObject& object, int part, const std::vector<Collider*>* solids) {
    if (!solids) return *static_cast<Collider*>(object.getUserPointer());
    return *(*solids)[part >= 0 && part < static_cast<int>(solids->size()) ? part : 0];
}

}  // namespace

void Simulation::BeginTick() {
    Sync();
    SortByDepth();
    for (Rigidbody* body : dynamic_)
        if (std::exchange(body->isShown_, false)) Place(*body, body->now_);
    fresh_.CloseGaps();
    for (Rigidbody* body : fresh_) {
        body->fresh_ = false;
        body->tested_ = ToWorld(body->now_, body->center_).position;
    }
    fresh_.Clear();
}

// Sorts the bodies so that a parent is placed before its children, which move along with it.
void Simulation::SortByDepth() {
    dynamic_.CloseGaps();
    if (!std::exchange(orderOld_, false)) return;
    for (Rigidbody* body : dynamic_) {
        body->depth_ = 0;
        for (const SceneObject* object = body->Object().Parent(); object; object = object->Parent())
            ++body->depth_;
    }
    dynamic_.Sort([](const Rigidbody* a, const Rigidbody* b) {
        return a->depth_ != b->depth_ ? a->depth_ < b->depth_ : a->number_ < b->number_;
    });
}

void Simulation::Step() {
    Sync();
    SortByDepth();
    // The time in which the game moved its bodies, from which Sweep gets their speed. Several steps can fall
    // into one tick, so it is kept above 0.
    sinceStep_ = std::max(static_cast<float>(Time::Now() - lastStep_), Time::kPhysicsStep / 2);
    lastStep_ = Time::Now();
    driven_.CloseGaps();
    resting_.CloseGaps();
    for (size_t i = 0; i < driven_.Size(); ++i) Sweep(driven_[i]);
    for (size_t i = 0; i < dynamic_.Size(); ++i)
        if (dynamic_[i].body_->isActive()) Sweep(dynamic_[i]);
    Sync();
    if (std::exchange(jointsOld_, false)) BuildJoints();

    for (Rigidbody* body : resting_) {
        if (body->byGame_ || !body->kinematic_) continue;  // moved again, or dynamic by now
        body->velocityBefore_ = kZero;
        body->body_->setLinearVelocity(btVector3(0, 0, 0));
        body->body_->setAngularVelocity(btVector3(0, 0, 0));
        body->body_->setInterpolationWorldTransform(body->body_->getWorldTransform());
        body->body_->forceActivationState(ISLAND_SLEEPING);
    }
    for (Rigidbody* body : dynamic_) {
        body->before_ = body->now_;
        body->velocityBefore_ = FromBullet(body->body_->getLinearVelocity());
    }
    bullet_.stepSimulation(Time::kPhysicsStep, 0);
    if (stepsTillSorted_ > 0 && --stepsTillSorted_ == 0) broadphase_.m_sets[1].optimizeTopDown(16);
    FindContacts();
    TakeResults();
    contacts_.Tell();
}

void Simulation::TakeResults() {
    for (Rigidbody* body : dynamic_) {
        body->byGame_ = false;
        if (!body->body_->isActive() && !body->dragged_) continue;
        const Pose bullet = FromBullet(body->body_->getWorldTransform());
        const Quat rotation = bullet.rotation * glm::conjugate(body->center_.rotation);
        const Pose now{bullet.position - rotation * body->center_.position, rotation};
        if (IsFinite(now.position) && IsFinite(now.rotation)) {
            body->now_ = now;
        } else {
            Log::Error("'" + body->Object().Name() + "' was thrown out of the world; it stays where it was");
            body->body_->setCenterOfMassTransform(ToBullet(ToWorld(body->now_, body->center_)));
            body->body_->setLinearVelocity(btVector3(0, 0, 0));
            body->body_->setAngularVelocity(btVector3(0, 0, 0));
        }
        Place(*body, body->now_);
    }
    resting_.Clear();
    for (Rigidbody* body : driven_) {
        body->byGame_ = false;
        resting_.Add(*body);
    }
    driven_.Clear();
}

void Simulation::ShowBetweenSteps() {
    Sync();
    SortByDepth();
    const float part = Clamp01(world_.PhysicsPart());
    for (Rigidbody* body : dynamic_) {
        const bool moves = body->interpolated_ && body->body_->isActive();
        if (!moves && !body->dragged_) continue;
        if (!moves) {
            Place(*body, body->now_);
            continue;
        }
        Place(*body, {glm::mix(body->before_.position, body->now_.position, part),
                      glm::slerp(body->before_.rotation, body->now_.rotation, part)});
        body->shown_ = body->Object().WorldPose();
        body->isShown_ = true;
    }
}

// --- fast movers

void Simulation::Sweep(Rigidbody& body) {
    const Vec3 from = std::exchange(body.tested_, ToWorld(body.now_, body.center_).position);
    const Vec3 to = body.tested_;
    const float length = glm::distance(from, to);
    if (body.byGame_ && body.kinematic_) body.velocityBefore_ = (to - from) / sinceStep_;
    const bool stops = body.byGame_ && (!body.kinematic_ || body.solids_.empty());
    if (body.fresh_ || body.thickness_ == 0 || length == 0 || (!stops && length <= body.thickness_)) return;
    if (length > Rigidbody::kLongestMove) {
        body.velocityBefore_ = kZero;
        if (body.kinematic_) body.body_->setInterpolationWorldTransform(body.body_->getWorldTransform());
        return;
    }
    if (stops) StopAtFirstHit(body, from, to);
    if (!body.solids_.empty()) MeetTriggers(body, from, body.tested_);
}

namespace {
bool Match(const btBroadphaseProxy& a, const btBroadphaseProxy& b) {
    return (a.m_collisionFilterGroup & b.m_collisionFilterMask) &&
           (b.m_collisionFilterGroup & a.m_collisionFilterMask);
}

}  // namespace

// The game has moved this body: stops it at the walls, or, if it is a projectile (has only triggers), at
// anything solid. The projectile's contact is added here, since Bullet rounds corners a little and might miss
// it. A collider that the projectile touches already no longer stops it.
void Simulation::StopAtFirstHit(Rigidbody& body, Vec3 from, Vec3 to) {
    const bool projectile = body.solids_.empty();
    Collider* trigger = nullptr;
    if (projectile) {
        for (Collider* collider : body.colliders_)
            if (collider->object_) trigger = collider;
        if (!trigger) return;
    }
    const btBroadphaseProxy* own =
        (trigger ? trigger->object_.get() : body.body_.get())->getBroadphaseHandle();
    if (!own) return;
    const float length = glm::distance(from, to);
    // Short moves may rub against a corner, as long as the middle does not get into the wall.
    const float radius = body.thickness_ * (length > body.thickness_ ? 0.9f : 0.3f);
    const Vec3 direction = (to - from) / length;
    float nearest = length;
    Collider* met = nullptr;
    const auto tell = [&](Collider& solid) {
        contacts_.Add({.first = trigger, .second = &solid, .trigger = true});
    };
    VisitAlong(from, direction, length, radius, [&](const btBroadphaseProxy& proxy) {
        const auto* object = static_cast<const btCollisionObject*>(proxy.m_clientObject);
        if (!object->hasContactResponse() || !Match(*own, proxy) || object->getUserIndex2() == body.number_)
            return nearest;
        const bool isBody = object->getUserIndex2() != 0;
        if (!projectile && isBody) return nearest;
        const auto test = [&](Collider& collider) {
            const bool known = projectile && std::ranges::any_of(body.colliders_, [&](const Collider* part) {
                                   return contacts_.AreTouching(*part, collider);
                               });
            float distance = known ? length : nearest;
            Vec3 point, normal;
            if (!SphereHits(*collider.shape_, PlaceOf(collider), from, radius, direction, distance, point,
                            normal))
                return;
            // A collider that the projectile touches already doesn't stop it. Otherwise two colliders that
            // meet in a corner would stop it in turns.
            if (known) return tell(collider);
            nearest = distance;
            met = &collider;
        };
        if (isBody) {
            for (Collider* collider : static_cast<Rigidbody*>(object->getUserPointer())->solids_)
                if (Collides(collider->Object().Layer(), trigger->Object().Layer())) test(*collider);
        } else {
            test(*static_cast<Collider*>(object->getUserPointer()));
        }
        return nearest;
    });
    if (!met) return;
    if (projectile)
        tell(*met);
    else
        nearest = std::max(nearest - kTouch, 0.0f);  // so that the next move does not start inside
    body.tested_ = from + direction * nearest;
    body.Object().SetPosition(body.now_.position + body.tested_ - to);
    Sync();
}

void Simulation::MeetTriggers(Rigidbody& body, Vec3 from, Vec3 to) {
    const btBroadphaseProxy* own = body.inWorld_ ? body.body_->getBroadphaseHandle() : nullptr;
    const float length = glm::distance(from, to);
    if (!own || length <= body.thickness_) return;
    const float radius = body.thickness_ * 0.9f;
    const Vec3 direction = (to - from) / length;
    VisitAlong(from, direction, length, radius, [&](const btBroadphaseProxy& proxy) {
        const auto* object = static_cast<const btCollisionObject*>(proxy.m_clientObject);
        if (object->hasContactResponse() || !Match(*own, proxy) || object->getUserIndex2() == body.number_)
            return length;
        auto* trigger = static_cast<Collider*>(object->getUserPointer());
        float distance = length;
        Vec3 point, normal;
        if (!SphereHits(*trigger->shape_, trigger->place_, from, radius, direction, distance, point, normal))
            return length;
        contacts_.Add({.first = trigger, .second = body.solids_[0], .trigger = true});
        return length;
    });
}

// --- contacts

void Simulation::FindContacts() {
    const auto solidsOf = [](const btCollisionObject& object) -> const std::vector<Collider*>* {
        if (object.getInternalType() != btCollisionObject::CO_RIGID_BODY) return nullptr;
        return &static_cast<const Rigidbody*>(object.getUserPointer())->solids_;
    };
    const auto velocityOf = [](const btCollisionObject& object) {
        if (object.getInternalType() != btCollisionObject::CO_RIGID_BODY) return kZero;
        return static_cast<const Rigidbody*>(object.getUserPointer())->velocityBefore_;
    };
    for (int i = 0; i < dispatcher_.getNumManifolds(); ++i) {
        btPersistentManifold& manifold = *dispatcher_.getManifoldByIndexInternal(i);
        if (manifold.getNumContacts() == 0) continue;
        const btCollisionObject& first = *manifold.getBody0();
        const btCollisionObject& second = *manifold.getBody1();
        ContactList::Contact contact;
        contact.trigger = !first.hasContactResponse() || !second.hasContactResponse();
        contact.awake = contact.trigger || first.isActive() || second.isActive();
        contact.velocity = velocityOf(second) - velocityOf(first);
        const bool foreseen = bullet_.IsForeseen(&manifold);
        for (int p = 0; p < manifold.getNumContacts(); ++p) {
            const btManifoldPoint& point = manifold.getContactPoint(p);
            const float reach = contact.trigger ? 0 : kTouch;
            if (point.getAppliedImpulse() <= 0 && (foreseen || point.getDistance() > reach)) continue;
            contact.first = &ColliderAt(first, point.m_index0, solidsOf(first));
            contact.second = &ColliderAt(second, point.m_index1, solidsOf(second));
            contact.point = FromBullet(point.getPositionWorldOnB());
            contact.normal = FromBullet(point.m_normalWorldOnB);
            // For a predicted contact Bullet gives the middle of the body, not its surface.
            if (foreseen) contact.point -= contact.normal * first.getCcdSweptSphereRadius();
            contact.depth = -point.getDistance();
            contact.impulse = point.getAppliedImpulse();
            contacts_.Add(contact);
        }
    }
}

}  // namespace engine
