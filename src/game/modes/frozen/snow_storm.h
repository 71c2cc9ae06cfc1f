#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class AudioEmitter;

// Snow driven by a storm. It follows the camera.
class IceBaseSnowStorm final : public Component {
public:
    Ref<ParticleSystem> ps;
    AudioPlace audioPlace = AudioPlace::Snow_Storm;

    void Play();
    void Stop();  // no new flakes; those in the air fly on

    void OnCreated() override;
    void OnDisabled() override { Stop(); }

private:
    Ref<AudioEmitter> audioEmitter_;
};

}  // namespace game
