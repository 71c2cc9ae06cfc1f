#include "game/core/effects/ps_wrapper.h"

#include <algorithm>

#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"

namespace game {

void PSWrapper::OnCreated() {
    particleSystem_ = GetComponent<ParticleSystem>();
    for (const ParticleSystem* system : Object().GetComponentsInChildren<ParticleSystem>(true))
        duration_ = std::max(duration_, system->MainDuration() + system->StartLifetimeMultiplier());
}

void PSWrapper::Play(Vec3 position, Quat rotation) {
    Object().SetPose({position, rotation});
    particleSystem_->Play();
}

void PSWrapper::PlayThenRelease(Vec3 position, Quat rotation, SceneObject* parent) {
    SceneObject* home = Object().Parent();
    if (parent) Object().SetParent(parent, false);
    // Particles left from the first burst in PSPool::OnStarted would count towards `maxParticles`.
    particleSystem_->StopAndClear();
    Play(position, rotation);
    StartRoutine(ReleaseLater(home));
}

Routine PSWrapper::ReleaseLater(Ref<SceneObject> home) {
    co_await Seconds(duration_);
    particleSystem_->StopAndClear();
    Object().SetParent(home.Get(), false);
    EventReleased(*this);
}

}  // namespace game
