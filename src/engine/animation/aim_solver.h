#pragma once
#include <vector>

#include "engine/animation/bones.h"
#include "engine/core/event.h"
#include "engine/scene/component.h"

namespace engine {

class Skeleton;

// Turns a part of a body, after the animation, until something on it points at a target: a weapon in the
// hand, or the face. Sits on an object of its own, a child of the character at shoulder height.
class AimSolver final : public Component {
public:
    // A bone that takes part.
    struct Link {
        Bone bone;
        // The fraction that this bone takes of the turn that the bones before it have left.
        float share;
    };
    // Turns the chest with both arms, so that two hands keep their hold on a weapon.
    static std::vector<Link> ChestLinks() { return {{Bone::Spine1, 0.45f}, {Bone::Spine2, 1}}; }
    static std::vector<Link> HeadLinks() { return {{Bone::Neck, 0.4f}, {Bone::Head, 1}}; }

    std::vector<Link> links = ChestLinks();
    // The object whose forward shall point at the target, such as a weapon. While it hangs down, nothing is
    // aimed. Null: the last bone of the links.
    Ref<SceneObject> aimed;
    float weight = 1;     // 0 leaves the animation as it is
    float maxYaw = 120;   // degrees from the character's front; the aim stops there when the target is beyond
    float maxPitch = 50;  // degrees up and down
    float turnSpeed = 900;      // degrees a second at which the aim follows
    float fadeSeconds = 0.12f;  // for taking and leaving the aim when this is switched on and off

    // The point that is aimed at, a child of this object. Move it, or make it a child of the object that the
    // aim shall follow.
    SceneObject& Target();

    Event<> EventSolved;  // in each tick in which it aimed, once the bones are in place

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    friend class AnimationSystem;
    void Solve(float delta);
    void Follow(float delta);
    void TurnLinks(Skeleton& skeleton, SceneObject& pointer, Vec3 goal);

    Ref<SceneObject> target_;
    Ref<Skeleton> skeleton_;
    std::vector<Quat> before_;   // rotations of the links as the animation left them
    float fade_ = 0;             // 0 to 1: how much of the aim is taken
    float yaw_ = 0, pitch_ = 0;  // degrees between the aim now and the character's front
    int32_t place_ = -1;         // in the system's list
};

}  // namespace engine
