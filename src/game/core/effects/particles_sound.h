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

// Lets every newly born particle of the system on its object be heard.
class ParticlesSound : public Component {
public:
    AudioPlace audioPlace = AudioPlace::None;
    float delayBetween = 0;  // scaled seconds of silence after a sound
    Event<> EventPlaySound;  // once for each

    void OnCreated() override;
    void OnFrame() override;

private:
    bool HearNewParticles(bool isSilent);

    Ref<ParticleSystem> particleSystem_;
    std::vector<uint32_t> currentParticles_, lastParticles_;  // random seeds, in order
    float timer_ = 0;
};

}  // namespace game
