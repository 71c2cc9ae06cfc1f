#pragma once
#include "engine/sound/audio_source.h"
#include "game/base/game.h"
#include "game/core/sound/audio_pack.h"

namespace game {

// One voice of the AudioManager, or that of the MusicPlayer; it sits beside an AudioSource. Callers that got
// one may mute, fade or stop it, but another sound may take it over: once theirs has ended or, when all
// emitters are busy, even before.
class AudioEmitter : public Component {
public:
    int Priority() const { return priority_; }                 // of what it played last
    AudioPlace MyPlace() const { return myPlace_; }            // what it played last
    float CurTime() const { return source_->PlaybackTime(); }  // seconds into the sound
    bool IsPlaying() const { return source_ && source_->IsPlaying(); }
    // Whether a sound that isn't looped began so recently that the ear can't tell it from one that begins
    // now.
    bool BeginsNow() const { return IsPlaying() && !source_->loop && CurTime() < 0.03f; }
    bool IsMuted() const { return source_->muted; }
    // An emitter that is switched off stays muted.
    void SetMuted(bool isMuted) { source_->muted = isMuted || !audioEnabled_; }
    void SetPlaying(bool isPlaying);  // true begins the sound anew

    // A factor on the sound's own volume, at once.
    void SetVolumeCoefficient(float coefficient);
    float VolumeCoefficient() const { return volumeRef_ > 0 ? source_->volume / volumeRef_ : 1; }
    // Fades the factor over scaled seconds.
    void TransitionVolumeCoefficient(float start, float end, float transitionTime);

    // Plays one of the element's clips, unless the emitter is switched off.
    void Play(const AudioPack::AudioElement& element, bool loop);
    void Play(const AudioPack::AudioElement& element, Vec3 position, bool loop);
    void Play(const AudioPack::AudioElement& element, SceneObject& target, Vec3 localPosition, bool loop);
    void PlayWithVolume(const AudioPack::AudioElement& element, float volume);
    void PlayWithVolume(const AudioPack::AudioElement& element, Vec3 position, float volume);
    // Loops the clip at this volume. A fade that is running goes on with the new track.
    void PlayMusic(const AudioClipPtr& clip, float volume);

    void SetTransform(Vec3 position);  // the sound stays there
    // Follows the target at an offset along the world's axes, and stays where it is when the target is gone.
    void SetTransform(SceneObject& target, Vec3 localPosition);
    void SetEverywhere();  // equally loud everywhere, and without a direction
    void EnableAudio(bool isEnabled);

    void OnCreated() override;
    void OnLateFrame() override;

private:
    void Play(const AudioPack::AudioElement& element, bool loop, float volumeMin, float volumeMax);

    Ref<AudioSource> source_;
    int priority_ = 0;
    AudioPlace myPlace_ = AudioPlace::None;
    bool audioEnabled_ = true;
    Ref<SceneObject> followTransform_;
    Vec3 localPosition_{0};
    float volumeRef_ = 1;  // the sound's own volume
    float volumeCurrentCoef_ = 1;
    float volumeTargetCoef_ = 1;
    float volumeTransitionSpeed_ = 1;  // change of the factor in a second
    bool volumeTransition_ = false;
};

}  // namespace game
