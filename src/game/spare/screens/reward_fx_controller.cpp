#include "game/spare/screens/reward_fx_controller.h"

#include "engine/render/effects/particle_system.h"
#include "engine/tweens/object_tweens.h"
#include "game/widgets/entrances.h"

namespace game {
namespace {
constexpr float kTime = 0.3f, kSmall = 0.1f;

void Activate(ParticleSystem& particles, bool play) {
    if (play) {
        particles.Play();
    } else {
        particles.Stop();
    }
}
}  // namespace

void UIRewardFXController::AppearFX() {
    ActivateParticles(true);
    for (const Ref<SceneObject>& object : Current().objects) GrowIn(*object, kSmall, kTime, Ease::OutSine);
}

void UIRewardFXController::HideFX() {
    ActivateParticles(false);
    for (const Ref<SceneObject>& object : Current().objects)
        tween::Scale(*object, kSmall, kTime).SetEase(Ease::InBack).OnComplete(object.Get(), [object] {
            object->SetActive(false);
            object->SetLocalScale(1);
        });
}

void UIRewardFXController::StopAll() {
    for (int i = 0; i < FXLength(); ++i) {
        SetCurrentFX(i);
        ActivateParticles(false);
        ActivateObjects(false);
    }
}

void UIRewardFXController::ActivateParticles(bool play) {
    for (const Ref<ParticleSystem>& particles : Current().particles) Activate(*particles, play);
}
void UIRewardFXController::ActivateParticlesByID(int index, bool play) {
    Activate(*Current().particles.at(static_cast<size_t>(index)), play);
}
void UIRewardFXController::ActivateObjects(bool active) {
    for (const Ref<SceneObject>& object : Current().objects) object->SetActive(active);
}
SceneObject* UIRewardFXController::GetObjectByID(int index) const {
    const auto& objects = Current().objects;
    return index >= 0 && index < static_cast<int>(objects.size()) ? objects[static_cast<size_t>(index)].Get()
                                                                  : nullptr;
}

}  // namespace game
