#pragma once
#include <set>
#include <vector>

#include "engine/scene/world.h"
#include "engine/sound/audio_source.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"

namespace game {

// Plays silence in place of some sounds, and tells which of them would be heard.
class SilentSounds {
public:
    explicit SilentSounds(const std::vector<AudioPlace>& places, float seconds = 1) {
        const auto silence = std::make_shared<AudioClip>("silence", seconds, [] { return Samples{{0}}; });
        for (const AudioPlace place : places) pack_.sounds.push_back({.place = place, .clips = {silence}});
        SceneObject& sounds = World::Current().ActiveScene().Create("sounds");
        for (int i = 0; i < 9; ++i) {
            SceneObject& voice = sounds.AddChild("voice");
            voice.AddComponent<AudioSource>();
            voices_.push_back(&voice.AddComponent<AudioEmitter>());
        }
        sounds.AddComponent<AudioManager>([&](AudioManager& manager) { manager.audioPack = &pack_; });
    }
    SilentSounds(const SilentSounds&) = delete;
    SilentSounds& operator=(const SilentSounds&) = delete;

    // How often the sound is heard at this moment.
    int Count(AudioPlace sound) const {
        return static_cast<int>(std::ranges::count_if(voices_, [=](const AudioEmitter* voice) {
            return voice->IsPlaying() && voice->MyPlace() == sound;
        }));
    }
    bool IsHeard(AudioPlace sound) const { return Count(sound) > 0; }
    // All that begin within the next seconds.
    std::set<AudioPlace> HeardIn(float seconds) const {
        std::set<AudioPlace> heard;
        for (const double end = Time::Now() + seconds; Time::Now() < end; World::Current().Tick())
            for (const AudioEmitter* voice : voices_)
                if (voice->BeginsNow()) heard.insert(voice->MyPlace());
        return heard;
    }

private:
    AudioPack pack_;
    std::vector<const AudioEmitter*> voices_;
};

}  // namespace game
