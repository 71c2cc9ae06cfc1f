#pragma once
#include <vector>

#include "engine/animation/bones.h"
#include "engine/math/math.h"
#include "engine/scene/component.h"

namespace engine {

class Collider;
class Rigidbody;
class Skeleton;

// Physical bodies on the bones of a skeleton, joined like a body. While the character is animated they are
// kinematic and touch nothing; limp, they fall and the bones follow them.
class Ragdoll final : public Component {
public:
    // Adds bodies, colliders and joints to the bones, animated at first. The component sits on the hips.
    static Ragdoll& Build(Skeleton& skeleton, float mass = 70);

    // From the pose of the moment, all bodies with this velocity.
    void GoLimp(Vec3 velocity = kZero);
    // Back to kinematic bodies without contacts; who animates the bones takes over from where they lie.
    void Stiffen();
    bool IsLimp() const { return limp_; }

    Rigidbody* Body(Bone bone) const;  // null for a bone that moves with its parent
    const std::vector<Ref<Rigidbody>>& Bodies() const { return bodies_; }

private:
    std::vector<Ref<Rigidbody>> bodies_;  // the hips first
    bool limp_ = false;
};

}  // namespace engine
