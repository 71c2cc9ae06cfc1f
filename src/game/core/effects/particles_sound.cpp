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
    if (timer_ > 0) {
        timer_ -= Time::Delta();
    } else if (PlayNewParticles()) {
        timer_ = delayBetween;
    }
}

bool ParticlesSound::PlayNewParticles() {
    bool played = false;
    currentParticles_.clear();
    for (const Particle& particle : particleSystem_->Particles()) {
        currentParticles_.push_back(particle.randomSeed);
        if (std::ranges::binary_search(lastParticles_, particle.randomSeed)) continue;
        AudioManager::PlayAtPosition(audioPlace, particle.position);
        EventPlaySound();
        played = true;
    }
    std::ranges::sort(currentParticles_);
    lastParticles_.swap(currentParticles_);
    return played;
}

}  // namespace game
