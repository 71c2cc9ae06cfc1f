#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Collider;
class ParticleSystem;
}  // namespace engine

namespace game {

// A vial that heals one group. The hero picks it up by walking over it, and loses it in a fight.
class CurePickup final : public Component {
public:
    static inline Event<> EventCantPickupCure;  // he carries one already

    float dropDelay = 1.5f;            // seconds before a dropped one can be taken again
    float dropOffset = 2;              // metres that must be free of walls where it falls
    float cantPickupMessageDelay = 2;  // seconds between two messages
    Ref<ParticleSystem> pickupParticle, glowParticle, arrowParticle;
    Ref<SceneObject> cureTransform;  // the vial, which turns
    Ref<Collider> collider;

    void DropCure();
    void Hide();  // for good
    void SetArrow(bool isActive);

    void OnStarted() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;

private:
    void Spin();
    void Taken(const Pose& seen);  // where the vial was
    Vec3 FindDropPosition() const;
    void Land();

    Vec3 startPosition_{0};
    Quat startCureRotation_{1, 0, 0, 0};
    bool justDropped_ = false;
    bool isHiding_ = false;
    double lastPickupTime_ = -100;  // seconds; of the last message
};

}  // namespace game
