#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Collider;
class ParticleSystem;
}  // namespace engine

namespace game {

// A vial that cures one group of hostages. The hero picks it up by walking over it, and drops it when he
// fights.
class CurePickup final : public Component {
public:
    static inline Event<> EventCantPickupCure;  // the hero carries a cure already

    float dropDelay = 1.5f;            // seconds before a dropped cure can be taken again
    float dropOffset = 2;              // metres beside the hero that must be free; else it falls at his feet
    float cantPickupMessageDelay = 2;  // seconds between two messages
    Ref<ParticleSystem> pickupParticle, glowParticle, arrowParticle;
    Ref<SceneObject> cureTransform;  // the vial, which turns
    Ref<Collider> collider;

    void DropCure();
    void Hide();  // hides the cure for good
    void SetArrow(bool isActive);

    void OnStarted() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;

private:
    void Spin();
    void Taken(const Pose& seen);  // `seen`: where the player saw the vial last
    Vec3 FindDropPosition() const;
    void Land();

    Vec3 startPosition_{0};
    Quat startCureRotation_{1, 0, 0, 0};
    bool justDropped_ = false;
    bool isHiding_ = false;
    double lastPickupTime_ = -100;  // time of the last message, in seconds
};

}  // namespace game
