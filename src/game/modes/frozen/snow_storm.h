#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class AudioEmitter;

// Snow that a storm drives past, wherever the player looks.
class IceBaseSnowStorm final : public Component {
public:
    Ref<ParticleSystem> ps;
    AudioPlace audioPlace = AudioPlace::Snow_Storm;

    void Play();
    void Stop();  // what flies flies on

    void OnCreated() override;
    void OnDisabled() override { Stop(); }

private:
    Ref<AudioEmitter> audioEmitter_;
};

}  // namespace game
