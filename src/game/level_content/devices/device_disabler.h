#pragma once
#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Material;
class MeshRenderer;
class ParticleSystem;
}  // namespace engine

namespace game {

// Switches devices off.
class DeviceDisablerGeneral : public Component {
public:
    std::vector<Ref<SceneObject>> targetsToDisable;

    // Switches off everything powered on each of the targets.
    virtual void DisableTargets();
    bool IsTarget(const SceneObject& object) const;
    // Called when a location exchanges a target.
    void ReplaceTarget(SceneObject& old, SceneObject& replacement);
};

// Also shows, by the cables to its targets, whether they have power.
class DeviceDisablerWithTubes : public DeviceDisablerGeneral {
public:
    bool reverseVisual = false;                 // the cables light up when the targets go off
    Ref<SceneObject> tubeRenderersPlaceholder;  // parent of the cables
    Ref<MeshRenderer> mainTubeRenderer;
    std::shared_ptr<Material> tubePowerOffMaterial;

    void PowerOffTubes() { SwitchTubesPowerMode(!reverseVisual); }
    void SwitchTubesPowerMode(bool toOffMode);

    void OnStarted() override;

private:
    std::vector<Ref<MeshRenderer>> tubeRenderers_;
    std::shared_ptr<Material> defaultMainTubeMaterial_, defaultTubesMaterial_;
};

// A button in the floor. The hero steps on it once.
class DeviceDisabler final : public DeviceDisablerWithTubes {
public:
    float buttonPressDepth = -0.15f;           // local height of the pressed button
    float buttonAnimatePressDuration = 0.25f;  // seconds
    Ref<SceneObject> buttonTransform;
    Ref<MeshRenderer> buttonRenderer;
    std::shared_ptr<Material> buttonPowerOffMaterial;
    Ref<ParticleSystem> glowEffect;

    void Disable();

    void OnCreated() override;
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<Collider> collider_;
};

}  // namespace game
