#pragma once
#include <vector>

#include "engine/animation/bones.h"
#include "engine/math/math.h"
#include "engine/scene/component.h"

namespace engine {

class Collider;
class Joint;
class Rigidbody;
class Skeleton;

// Physical bodies on the bones of a skeleton, joined as in a real body. The component sits on the hips, as
// the skeleton does.
//
// While the character is animated the bodies are switched off and cost nothing, unless SetSolid is on. After
// GoLimp they fall and the bones follow them; after StandUp the animation takes over from where they lie.
class Ragdoll final : public Component {
public:
    // The bones get bodies, colliders and joints, and the layer of corpses. `mass` is that of the whole body,
    // in kilograms.
    static Ragdoll& Build(Skeleton& skeleton, float mass = 60);

    // Switches the character's animator off and lets go of the bones; the hips fly off with this velocity.
    void GoLimp(Vec3 velocity = kZero);
    // Stops the bodies where they are; they touch nothing any more.
    void Freeze();
    // Freezes the bodies and switches the animator on.
    void StandUp();
    bool IsLimp() const { return limp_; }

    // Whether a character that is not limp can be touched at its bones: kinematic bodies, moved by the
    // animation.
    void SetSolid(bool solid);

    Rigidbody* Body(Bone bone) const;  // null for a bone that moves with its parent
    // The hips first.
    const std::vector<Ref<Rigidbody>>& Bodies() const { return bodies_; }
    const std::vector<Ref<Collider>>& Colliders() const { return colliders_; }

private:
    void Switch(bool bodies, bool kinematic);

    std::vector<Ref<Rigidbody>> bodies_;
    std::vector<Ref<Collider>> colliders_;
    std::vector<Ref<Joint>> joints_;
    bool limp_ = false;
};

}  // namespace engine
