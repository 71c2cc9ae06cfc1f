#include "engine/sound/audio_source.h"

#include <AL/al.h>

#include <algorithm>

#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/sound/sound_card.h"

namespace engine {
namespace {
// A sound is at full strength up to kNear metres from the ears, and at a quarter of that from kFar metres on,
// as kFaintness says. The ears are at the camera, less than kNear metres from most of what it shows.
constexpr float kNear = 28, kFar = 70, kFaintness = 2;

// The sound card's space is right-handed, so z changes its sign.
void SetVector(void (*set)(ALuint, ALenum, ALfloat, ALfloat, ALfloat), ALuint source, ALenum what, Vec3 v) {
    set(source, what, v.x, v.y, -v.z);
}
}  // namespace

// Serves one session of the sound card; in the next one the source makes a new Voice.
class AudioSource::Voice {
public:
    Voice() : session_(SoundCard::Session()) {
        alGetError();
        alGenSources(1, &source_);
        if (alGetError() != AL_NO_ERROR) source_ = 0;  // the card has none free; the next tick tries again
    }
    ~Voice() {
        if (Alive()) SoundCard::FadeOut(source_);
    }
    Voice(const Voice&) = delete;

    bool Alive() const { return source_ != 0 && session_ == SoundCard::Session(); }
    void Update(const AudioSource& owner) {
        if (!Alive()) return;
        // While the game is paused, looped sounds such as alarms are silent.
        const bool pauses = owner.looping_ && !owner.loopsInPause && Time::Scale() == 0;
        alSourcef(source_, AL_GAIN, owner.muted || pauses ? 0 : std::clamp(owner.volume, 0.0f, 1.0f));
        alSourcef(source_, AL_PITCH, owner.pitch_);
        if (owner.spatial) SetVector(alSource3f, source_, AL_POSITION, owner.Object().Position());
        if (begun_) return;
        const unsigned buffer = SoundCard::BufferOf(owner.playing_);
        if (buffer == 0) return;  // still being made; begins a little late
        alSourcei(source_, AL_BUFFER, static_cast<ALint>(buffer));
        alSourcei(source_, AL_LOOPING, owner.looping_);
        alSourcei(source_, AL_SOURCE_RELATIVE, !owner.spatial);
        alSourcef(source_, AL_REFERENCE_DISTANCE, kNear);
        alSourcef(source_, AL_MAX_DISTANCE, kFar);
        alSourcef(source_, AL_ROLLOFF_FACTOR, owner.spatial ? kFaintness : 0);
        alSourcePlay(source_);
        begun_ = true;
    }
    // Whether the card still plays it. The card keeps its own time and may be a little behind the game's.
    bool Sounding() const {
        if (!Alive() || !begun_) return false;
        ALint state = AL_STOPPED;
        alGetSourcei(source_, AL_SOURCE_STATE, &state);
        return state == AL_PLAYING;
    }
    void BeSilent() {  // until the next update
        if (Alive()) alSourcef(source_, AL_GAIN, 0);
    }

private:
    ALuint source_ = 0;
    int session_;
    bool begun_ = false;
};

AudioSource::AudioSource() = default;
AudioSource::~AudioSource() = default;

void AudioSource::SetPitch(float pitch) {
    pitch = std::clamp(pitch, 0.01f, 100.0f);
    if (playing_) startTime_ = Time::UnscaledNow() - static_cast<double>(Played() / pitch);
    pitch_ = pitch;
}

void AudioSource::Play() {
    Stop();
    if (!clip || !ActiveAndEnabled()) return;
    playing_ = clip;
    looping_ = loop;
    startTime_ = Time::UnscaledNow();
}

void AudioSource::Stop() {
    playing_.reset();
    voice_.reset();
}

float AudioSource::Played() const {
    return static_cast<float>((Time::UnscaledNow() - startTime_) * static_cast<double>(pitch_));
}

bool AudioSource::IsPlaying() const { return playing_ && (looping_ || Played() < playing_->Length()); }

float AudioSource::PlaybackTime() const { return IsPlaying() ? std::fmod(Played(), playing_->Length()) : 0; }

void AudioSource::OnLateFrame() {
    if (!playing_) return;
    if (!IsPlaying() && !(voice_ && voice_->Sounding())) {
        Stop();
        return;
    }
    if (SoundCard::Session() == 0) return;
    if (!voice_ || !voice_->Alive()) voice_ = std::make_unique<Voice>();
    voice_->Update(*this);
}

// Only turns the volume down: if the sound itself were paused, it would click, and again when the player
// comes back.
void AudioSource::OnApplicationPause(bool paused) {
    if (paused && voice_) voice_->BeSilent();
}

void AudioListener::OnWidgetFrame() {
    if (const Camera* camera = Camera::Main()) Object().SetPose(camera->Object().WorldPose());
    if (SoundCard::Session() == 0) return;
    const Vec3 position = Object().Position(), forward = Object().Forward(), up = Object().Up();
    const ALfloat directions[] = {forward.x, forward.y, -forward.z, up.x, up.y, -up.z};
    alListener3f(AL_POSITION, position.x, position.y, -position.z);
    alListenerfv(AL_ORIENTATION, directions);
}

}  // namespace engine
