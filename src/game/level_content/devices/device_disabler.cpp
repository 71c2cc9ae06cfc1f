#include "game/level_content/devices/device_disabler.h"

#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/log.h"
#include "game/character/character.h"
#include "game/core/play/power.h"
#include "game/core/sound/audio_manager.h"

namespace game {

void DeviceDisablerGeneral::DisableTargets() {
    if (targetsToDisable.empty()) return DLog::Log("No target device to disable!");
    for (const Ref<SceneObject>& target : targetsToDisable) {
        if (!target) continue;
        const std::vector<IPowered*> devices = target->GetComponents<IPowered>();
        if (devices.empty()) DLog::Log("Wrong target for device!");
        for (IPowered* device : devices) device->PowerOff();
    }
}

bool DeviceDisablerGeneral::IsTarget(const SceneObject& object) const {
    return std::any_of(targetsToDisable.begin(), targetsToDisable.end(),
                       [&](const Ref<SceneObject>& target) { return target.Get() == &object; });
}

void DeviceDisablerGeneral::ReplaceTarget(SceneObject& old, SceneObject& replacement) {
    for (Ref<SceneObject>& target : targetsToDisable)
        if (target.Get() == &old) target = &replacement;
}

// --- cables

void DeviceDisablerWithTubes::OnStarted() {
    if (tubeRenderersPlaceholder)
        for (MeshRenderer* tube : tubeRenderersPlaceholder->GetComponentsInChildren<MeshRenderer>())
            tubeRenderers_.push_back(tube);
    if (mainTubeRenderer) defaultMainTubeMaterial_ = mainTubeRenderer->SharedMaterial();
    if (!tubeRenderers_.empty()) defaultTubesMaterial_ = tubeRenderers_.front()->SharedMaterial();
}

void DeviceDisablerWithTubes::SwitchTubesPowerMode(bool toOffMode) {
    for (const Ref<MeshRenderer>& tube : tubeRenderers_)
        if (tube) tube->SetSharedMaterial(toOffMode ? tubePowerOffMaterial : defaultTubesMaterial_);
    if (mainTubeRenderer)
        mainTubeRenderer->SetSharedMaterial(toOffMode ? tubePowerOffMaterial : defaultMainTubeMaterial_);
}

// --- the button

void DeviceDisabler::OnCreated() {
    collider_ = GetComponent<Collider>();
    if (glowEffect) glowEffect->Play();
}

void DeviceDisabler::OnTriggerEnter(Collider& other) {
    if (!collider_->Enabled() || !other.GetComponent<Character>()) return;
    collider_->SetEnabled(false);
    AudioManager::PlayAtPosition(AudioPlace::Button_Click, Object().Position());
    tween::MoveLocal(*buttonTransform, tween::Axis::Y, buttonPressDepth, buttonAnimatePressDuration)
        .OnComplete(this, [this] { Disable(); });
}

void DeviceDisabler::Disable() {
    AudioManager::PlayAtPosition(AudioPlace::Power_Down, Object().Position());
    PowerOffTubes();
    if (buttonRenderer) buttonRenderer->SetSharedMaterial(buttonPowerOffMaterial);
    if (glowEffect) glowEffect->Stop();
    DisableTargets();
}

}  // namespace game
