#include "game/core/sound/audio_emitter.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

namespace game {

void AudioEmitter::OnCreated() { source_ = GetComponent<AudioSource>(); }

void AudioEmitter::SetPlaying(bool isPlaying) {
    if (isPlaying) {
        source_->Play();
    } else {
        source_->Stop();
    }
}

// --- playing

void AudioEmitter::Play(const AudioPack::AudioElement& element, bool loop) {
    Play(element, loop, element.volumeMin, element.volumeMax);
}

void AudioEmitter::Play(const AudioPack::AudioElement& element, Vec3 position, bool loop) {
    SetTransform(position);
    Play(element, loop);
}

void AudioEmitter::Play(const AudioPack::AudioElement& element, SceneObject& target, Vec3 localPosition,
                        bool loop) {
    SetTransform(target, localPosition);
    Play(element, loop);
}

void AudioEmitter::PlayWithVolume(const AudioPack::AudioElement& element, float volume) {
    Play(element, false, volume, volume);
}

void AudioEmitter::PlayWithVolume(const AudioPack::AudioElement& element, Vec3 position, float volume) {
    SetTransform(position);
    PlayWithVolume(element, volume);
}

void AudioEmitter::Play(const AudioPack::AudioElement& element, bool loop, float volumeMin, float volumeMax) {
    if (!audioEnabled_ || !ActiveAndEnabled()) return;
    priority_ = element.priority;
    myPlace_ = element.place;
    if (element.clips.empty()) return;
    const AudioClipPtr& clip =
        element.clips[static_cast<size_t>(Random::Range(0, static_cast<int>(element.clips.size())))];
    if (!clip) return;

    volumeTransition_ = false;  // the fade was meant for what this emitter played before
    volumeRef_ = Random::Range(volumeMin, volumeMax);
    source_->clip = clip;
    source_->loop = loop;
    source_->volume = volumeRef_;
    source_->muted = element.Muted();
    source_->SetPitch(Random::Range(element.pitchMin, element.pitchMax));
    source_->Play();
}

void AudioEmitter::PlayMusic(const AudioClipPtr& clip, float volume) {
    SetEverywhere();
    volumeRef_ = volume;
    source_->clip = clip;
    source_->loop = source_->loopsInPause = true;
    source_->volume = volume;
    source_->Play();
}

void AudioEmitter::EnableAudio(bool isEnabled) {
    audioEnabled_ = isEnabled;
    SetMuted(!isEnabled);
}

// --- place and volume

void AudioEmitter::SetTransform(Vec3 position) {
    source_->spatial = true;
    followTransform_ = nullptr;
    Object().SetPosition(position);
}

void AudioEmitter::SetTransform(SceneObject& target, Vec3 localPosition) {
    source_->spatial = true;
    followTransform_ = &target;
    localPosition_ = localPosition;
}

void AudioEmitter::SetEverywhere() { source_->spatial = false; }

void AudioEmitter::SetVolumeCoefficient(float coefficient) { source_->volume = volumeRef_ * coefficient; }

void AudioEmitter::TransitionVolumeCoefficient(float start, float end, float transitionTime) {
    volumeTransition_ = transitionTime >= 0.001f;
    if (!volumeTransition_) {
        SetVolumeCoefficient(end);
        return;
    }
    volumeCurrentCoef_ = start;
    volumeTargetCoef_ = end;
    volumeTransitionSpeed_ = std::abs(end - start) / transitionTime;
}

void AudioEmitter::OnLateFrame() {
    if (followTransform_) Object().SetPosition(followTransform_->Position() + localPosition_);
    if (!volumeTransition_) return;
    const float step = Time::Delta() * volumeTransitionSpeed_;
    volumeTransition_ = std::abs(volumeTargetCoef_ - volumeCurrentCoef_) >= step;
    volumeCurrentCoef_ = MoveTowards(volumeCurrentCoef_, volumeTargetCoef_, step);
    SetVolumeCoefficient(volumeCurrentCoef_);
}

}  // namespace game
