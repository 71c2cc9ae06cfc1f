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
    Ref<SceneObject> keyTransform;        // the key's model
    Ref<SceneObject> keyPickUpTransform;  // where the model goes when the key is carried

    void OnStarted() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void OnTaken(SceneObject& key);

    Pose seen_;  // of the key's model, when it was last shown
    float ang_ = 0;
    bool isSwitchRotation_ = false;  // a carried key turns about another axis
};

}  // namespace game
