#include "game/core/effects/particles_sound.h"

#include <algorithm>

#include "engine/core/time.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/core/sound/audio_manager.h"

namespace game {

void ParticlesSound::OnCreated() { particleSystem_ = GetComponent<ParticleSystem>(); }

void ParticlesSound::OnFrame() {
    if (!particleSystem_ || !particleSystem_->IsPlaying()) return;
    const bool isSilent = timer_ > 0;
    if (isSilent) timer_ -= Time::Delta();
    if (HearNewParticles(isSilent)) timer_ = delayBetween;
}

// Particles that appear during the silence stay unheard; otherwise all of them would sound together after it.
bool ParticlesSound::HearNewParticles(bool isSilent) {
    bool played = false;
    currentParticles_.clear();
    for (const Particle& particle : particleSystem_->Particles()) {
        currentParticles_.push_back(particle.randomSeed);
        if (isSilent || std::ranges::binary_search(lastParticles_, particle.randomSeed)) continue;
        if (audioPlace != AudioPlace::None) AudioManager::PlayAtPosition(audioPlace, particle.position);
        EventPlaySound();
        played = true;
    }
    std::ranges::sort(currentParticles_);
    lastParticles_.swap(currentParticles_);
    return played;
}

}  // namespace game
