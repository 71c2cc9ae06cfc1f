#include "game/modes/frozen/snow_storm.h"

#include "engine/render/effects/particle_system.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"

namespace game {

void IceBaseSnowStorm::OnCreated() { ps->StopAndClear(); }

void IceBaseSnowStorm::Play() {
    ps->Play();
    if (!audioEmitter_) audioEmitter_ = AudioManager::PlayEverywhere(audioPlace, true);
}

void IceBaseSnowStorm::Stop() {
    if (ps) ps->Stop();
    if (audioEmitter_) AudioManager::Stop(audioEmitter_);
    audioEmitter_ = nullptr;
}

}  // namespace game
