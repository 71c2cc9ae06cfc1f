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

    // Cuts the power of every device on the targets.
    virtual void DisableTargets();
    bool IsTarget(const SceneObject& object) const;
    // Puts `replacement` in the place of `old`, if that is a target.
    void ReplaceTarget(SceneObject& old, SceneObject& replacement);
};

// Switches devices off, and shows by the cables to them whether they have power.
class DeviceDisablerWithTubes : public DeviceDisablerGeneral {
public:
    // true: PowerOffTubes() gives the cables their own material back, instead of tubePowerOffMaterial.
    bool reverseVisual = false;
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
