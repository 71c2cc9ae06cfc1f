#include "game/level_content/devices/alert_light.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "game/enemies/brain/alert_enabler.h"

namespace game {

void AlertLight::OnStarted() {
    AlertEnabler::EventAlertEnabled.Add<&AlertLight::Activate>(this);
    AlertEnabler::EventAlertDisabled.Add<&AlertLight::Deactivate>(this);
}

void AlertLight::Want(bool active) {
    targetActive_ = active;
    activeTimer_ = 0.1f + 0.8f * Random::Value();
}

void AlertLight::OnFrame() {
    if (activeTimer_ >= 0) {
        activeTimer_ -= Time::Delta();
    } else if (curActive_ != targetActive_) {
        ActivateLocal(targetActive_);
    }
}

void AlertLight::ActivateLocal(bool active) {
    curActive_ = active;
    if (lampRenderer) lampRenderer->SetSharedMaterial(active ? onMaterial : offMaterial);
    if (!alertEffect) return;
    if (active) {
        alertEffect->Play();
    } else {
        alertEffect->Stop();
    }
}

}  // namespace game
