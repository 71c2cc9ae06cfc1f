#pragma once
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// Plays a sound when new particles appear in the particle system on its object.
class ParticlesSound : public Component {
public:
    AudioPlace audioPlace = AudioPlace::None;
    float delayBetween = 0;  // scaled seconds of silence after a sound
    Event<> EventPlaySound;  // raised for each particle that is heard

    void OnCreated() override;
    void OnFrame() override;

private:
    bool HearNewParticles(bool isSilent);

    Ref<ParticleSystem> particleSystem_;
    std::vector<uint32_t> currentParticles_, lastParticles_;  // the particles' random seeds, sorted
    float timer_ = 0;
};

}  // namespace game
