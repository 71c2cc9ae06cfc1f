#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// A key that lies on the floor and turns, until the hero takes it along.
class KeyPickup final : public Component {
public:
    float rotationSpeed = 80;  // degrees a second
    Ref<ParticleSystem> pickupAnim, keyGlow;
    Ref<SceneObject> keyTransform;        // what is seen of it
    Ref<SceneObject> keyPickUpTransform;  // where that goes when it is carried

    void OnStarted() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void OnTaken(SceneObject& key);

    Pose seen_;  // of what is seen of it, when it was last shown
    float ang_ = 0;
    bool isSwitchRotation_ = false;  // carried, it turns about the other axis
};

}  // namespace game
