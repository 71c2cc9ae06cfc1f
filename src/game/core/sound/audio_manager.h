#pragma once
#include <vector>

#include "game/base/game.h"
#include "game/base/singletons.h"
#include "game/core/sound/audio_places.h"

namespace game {

class AudioEmitter;
class AudioPack;

// Plays every sound of the game. The emitter that a call returns is there to stop, mute or fade a long sound
// (include audio_emitter.h for that); it is null when nothing could play. Keep it as a Ref.
class AudioManager : public SingletonMono<AudioManager> {
public:
    static AudioEmitter* PlayAtPosition(AudioPlace place, Vec3 position, bool loop = false);
    static AudioEmitter* PlayWithVolume(AudioPlace place, Vec3 position, float volume);
    // The sound follows the target at an offset along the world's axes.
    static AudioEmitter* PlayAtTransform(AudioPlace place, SceneObject& target, Vec3 localPosition = kZero,
                                         bool loop = false);
    // As loud wherever the player looks, and from no side: what has no place in the level.
    static AudioEmitter* PlayEverywhere(AudioPlace place, bool loop = false);
    // Sounds go on unheard.
    static void MuteAudio(bool isMuted);
    // Switched off, nothing new begins either.
    static void EnableAudio(bool isEnabled);
    // Also takes the emitter back from wherever it was put. None is fine.
    static void Stop(const Ref<AudioEmitter>& emitter);

    AudioPack* audioPack = nullptr;  // the game's own when none is set

    void OnCreated() override;

private:
    template <typename PlayOn>
    static AudioEmitter* Play(AudioPlace place, PlayOn&& playOn);
    AudioEmitter* FreeEmitter(int priority) const;
    void ShareVolume(AudioEmitter& latest) const;

    std::vector<Ref<AudioEmitter>> emitters_;  // all there will ever be, in child order
    bool muted_ = false;
};

}  // namespace game
