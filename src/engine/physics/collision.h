#pragma once
#include "engine/math/math.h"

namespace engine {

class Collider;
class Rigidbody;

// A solid contact, as one of the two colliders is told of it; "this one" is the collider that is told.
struct Collision {
    Collider& collider;  // the other one
    Rigidbody* body;     // of the other; null for the static level
    Vec3 point;          // the deepest point of contact, in the world
    Vec3 normal;         // out of the other collider, towards this one
    Vec3 impulse;        // what this one gave to the other in the step, in newton seconds
    Vec3 velocity;       // of the other relative to this one, before they met
};

}  // namespace engine
