#pragma once
#include <vector>

#include "game/base/game.h"
#include "game/base/singletons.h"
#include "game/core/sound/audio_places.h"

namespace game {

class AudioEmitter;
class AudioPack;

// Plays every sound of the game but the music. The emitter that a call returns is there to stop, mute or fade
// a long sound (include audio_emitter.h for that); it may be null. Keep it as a Ref.
class AudioManager : public SingletonMono<AudioManager> {
public:
    static AudioEmitter* PlayAtPosition(AudioPlace place, Vec3 position, bool loop = false);
    static AudioEmitter* PlayWithVolume(AudioPlace place, Vec3 position, float volume);
    // The sound follows the target at an offset along the world's axes.
    static AudioEmitter* PlayAtTransform(AudioPlace place, SceneObject& target, Vec3 localPosition = kZero,
                                         bool loop = false);
    // Equally loud everywhere, and without a direction: for sounds that have no place in the level.
    static AudioEmitter* PlayEverywhere(AudioPlace place, bool loop = false);
    // While muted, sounds go on unheard.
    static void MuteAudio(bool isMuted);
    // While audio is switched off, no new sounds begin either.
    static void EnableAudio(bool isEnabled);
    // Stops the sound, and takes the emitter back if a caller hung it under another object. `emitter` may be
    // null.
    static void Stop(const Ref<AudioEmitter>& emitter);

    AudioPack* audioPack = nullptr;  // the game's own when none is set

    void OnCreated() override;

private:
    template <typename PlayOn>
    static AudioEmitter* Play(AudioPlace place, PlayOn&& playOn);
    AudioEmitter* FreeEmitter(int priority) const;
    void ShareVolume(AudioEmitter& latest) const;

    std::vector<Ref<AudioEmitter>> emitters_;  // all but the music's, in child order
    bool muted_ = false;
};

}  // namespace game
