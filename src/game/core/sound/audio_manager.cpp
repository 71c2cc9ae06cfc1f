#include "game/core/sound/audio_manager.h"

#include <algorithm>

#include "engine/core/enum_names.h"
#include "engine/scene/scene_object.h"
#include "engine/sound/sound_device.h"
#include "game/base/log.h"
#include "game/core/sound/audio_emitter.h"

namespace game {

void AudioManager::OnCreated() {
    if (!audioPack) audioPack = &AudioPack::Default();
    audioPack->Init();
    for (AudioEmitter* emitter : Object().GetComponentsInChildren<AudioEmitter>(true))
        emitters_.push_back(emitter);
    for (const AudioPack::AudioElement& element : audioPack->sounds)
        for (const AudioClipPtr& clip : element.clips) SoundDevice::Prepare(clip);
}

AudioEmitter* AudioManager::PlayAtPosition(AudioPlace place, Vec3 position, bool loop) {
    return Play(place, [&](AudioEmitter& emitter, const AudioPack::AudioElement& element) {
        emitter.Play(element, position, loop);
    });
}

AudioEmitter* AudioManager::PlayWithVolume(AudioPlace place, Vec3 position, float volume) {
    return Play(place, [&](AudioEmitter& emitter, const AudioPack::AudioElement& element) {
        emitter.PlayWithVolume(element, position, volume);
    });
}

AudioEmitter* AudioManager::PlayAtTransform(AudioPlace place, SceneObject& target, Vec3 localPosition,
                                            bool loop) {
    return Play(place, [&](AudioEmitter& emitter, const AudioPack::AudioElement& element) {
        emitter.Play(element, target, localPosition, loop);
    });
}

AudioEmitter* AudioManager::PlayEverywhere(AudioPlace place, bool loop) {
    return Play(place, [&](AudioEmitter& emitter, const AudioPack::AudioElement& element) {
        emitter.SetEverywhere();
        emitter.Play(element, loop);
    });
}

template <typename PlayOn>
AudioEmitter* AudioManager::Play(AudioPlace place, PlayOn&& playOn) {
    if (!instance) return nullptr;
    const AudioPack::AudioElement* element = instance->audioPack->GetElement(place);
    AudioEmitter* emitter = element ? instance->FreeEmitter(element->priority) : nullptr;
    if (!emitter) {
        DLog::Log("Can't set for " + NameOf(place));
        return nullptr;
    }
    playOn(*emitter, *element);
    instance->ShareVolume(*emitter);
    if (instance->muted_) emitter->SetMuted(true);
    return emitter;
}

AudioEmitter* AudioManager::FreeEmitter(int priority) const {
    for (const Ref<AudioEmitter>& emitter : emitters_)
        if (emitter && !emitter->IsPlaying()) return emitter.Get();
    for (const Ref<AudioEmitter>& emitter : emitters_)
        if (emitter && emitter->Priority() <= priority) return emitter.Get();
    return nullptr;
}

// Ten crates that break at one blow would drown everything else: the second is half as loud, the third a
// third.
void AudioManager::ShareVolume(AudioEmitter& latest) const {
    if (!latest.BeginsNow()) return;
    const auto equal = std::ranges::count_if(emitters_, [&](const Ref<AudioEmitter>& other) {
        return other && other->BeginsNow() && other->MyPlace() == latest.MyPlace();
    });
    latest.SetVolumeCoefficient(1 / static_cast<float>(equal));
}

void AudioManager::MuteAudio(bool isMuted) {
    if (!instance) return;
    instance->muted_ = isMuted;
    for (const Ref<AudioEmitter>& emitter : instance->emitters_)
        if (emitter) emitter->SetMuted(isMuted);
}

void AudioManager::EnableAudio(bool isEnabled) {
    if (!instance) return;
    instance->muted_ = !isEnabled;
    for (const Ref<AudioEmitter>& emitter : instance->emitters_)
        if (emitter) emitter->EnableAudio(isEnabled);
}

void AudioManager::Stop(const Ref<AudioEmitter>& emitter) {
    if (!instance || !emitter) return;
    emitter->SetPlaying(false);
    emitter->Object().SetParent(&instance->Object());
}

}  // namespace game
