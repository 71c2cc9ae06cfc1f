#pragma once
#include <vector>

#include "engine/animation/bones.h"
#include "engine/core/event.h"
#include "engine/scene/component.h"

namespace engine {

class Skeleton;

// Turns a part of a body, after the animation, until something on it points at a target: a weapon in the
// hand, or the face. Sits on an object of its own below the character.
class AimSolver final : public Component {
public:
    // A bone that takes part, and how much of the way it may take on itself.
    struct Link {
        Bone bone;
        float share = 1;         // of the turn that is left when it is this bone's time
        float maxDegrees = 180;  // away from where the animation has it
    };

    float weight = 1;           // 0 leaves the animation as it is
    float maxDegrees = 130;     // how far from the front of the character it follows; beyond, it stays there
    float turnSpeed = 900;      // degrees a second at which the aim moves to a new target
    float fadeSeconds = 0.12f;  // for taking and leaving the aim when the component is switched
    std::vector<Link> links;
    // What points at the target with its forward. None: the last link's bone.
    Ref<SceneObject> aimed;

    // Chest and arm, for what is held in the right hand.
    static std::vector<Link> WeaponLinks();
    static std::vector<Link> HeadLinks();

    // The point aimed at: an object to move, or to hang below what shall be followed. A child of this one.
    SceneObject& Target();

    Event<> EventSolved;  // each tick in which it aimed, when the bones stand

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class AnimationSystem;
    void Solve(float delta);

    Ref<SceneObject> target_;
    Ref<Skeleton> skeleton_;
    float fade_ = 0;
    float yaw_ = 0, pitch_ = 0;  // of the aim now, against the character's front
    int32_t place_ = -1;
};

}  // namespace engine
