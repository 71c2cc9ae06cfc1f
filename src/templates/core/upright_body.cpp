#include "templates/core/upright_body.h"

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"

namespace game {

Rigidbody& AddUprightBody(SceneObject& object, float radius, float height, float mass) {
    object.AddComponent<CapsuleCollider>([=](CapsuleCollider& capsule) {
        capsule.SetRadius(radius);
        capsule.SetHeight(height);
        capsule.SetCenter({0, height / 2, 0});
        capsule.SetFriction(0);
    });
    return object.AddComponent<Rigidbody>([=](Rigidbody& body) {
        body.SetMass(mass);
        body.FreezeRotation();
    });
}

}  // namespace game
