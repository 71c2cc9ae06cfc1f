#include "game/core/sound/music_player.h"

#include <algorithm>

#include "engine/core/enum_names.h"
#include "engine/core/log.h"
#include "engine/scene/scene_object.h"
#include "engine/sound/sound_device.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/sound_files.h"

namespace game {

const MusicPack& MusicPack::Default() {
    static const MusicPack pack{ReadMusicFiles("sounds/music")};
    return pack;
}

void MusicPlayer::OnCreated() {
    if (!musicPack) musicPack = &MusicPack::Default();
    if (!musicEmitter) musicEmitter = GetComponent<AudioEmitter>();
    // The first track is most likely the first to be heard, and music takes a moment to make.
    if (!musicPack->musicElements.empty()) SoundDevice::Prepare(musicPack->musicElements.front().musicClip);
}

void MusicPlayer::PlayLevelFlowMusic(LevelFlowType levelFlowType) {
    const auto flow = std::ranges::find(musicFlows, levelFlowType, &MusicFlow::LevelFlow);
    const MusicType type = flow == musicFlows.end() ? MusicType::Core : flow->Type;
    if (type != lastMusicType_ || !isMusicStarted_) ChangeMusic(type);
}

void MusicPlayer::ChangeMusic(MusicType musicType, bool instantly) {
    lastMusicType_ = musicType;
    StopAllRoutines();
    StartRoutine(Change(musicType, instantly));
}

Routine MusicPlayer::Change(MusicType musicType, bool instantly) {
    const bool fades = isMusicStarted_ && !instantly;
    if (fades) {
        // Music that was silenced with the last level must not be heard again during the change.
        if (musicEmitter->VolumeCoefficient() <= 0) musicEmitter->SetPlaying(false);
        GoSilent();
        isTurnedDown_ = false;  // GoSilent() was only for the change
        co_await Seconds(transitionTimeIn);
    }
    PlayTrack(musicType);
    if (!fades) co_return;
    if (isTurnedDown_) {
        musicEmitter->SetVolumeCoefficient(volumeMinK);
    } else {
        GoNormal();
    }
}

void MusicPlayer::PlayTrack(MusicType musicType) {
    const auto& tracks = musicPack->musicElements;
    const auto track = std::ranges::find(tracks, musicType, &MusicPack::MusicElement::musicType);
    if (track == tracks.end()) {
        Log::Warning("There is no music for " + NameOf(musicType));
        return;
    }
    musicEmitter->PlayMusic(track->musicClip, track->volume);
    isMusicStarted_ = true;
}

// Begins at the current volume: music that is quiet already, as between two levels, must not be heard at full
// volume again.
void MusicPlayer::GoSilent() {
    isTurnedDown_ = true;
    const float now = std::min(musicEmitter->VolumeCoefficient(), volumeDefaultK);
    musicEmitter->TransitionVolumeCoefficient(now, volumeMinK, transitionTimeIn);
}

void MusicPlayer::GoNormal() {
    isTurnedDown_ = false;
    musicEmitter->TransitionVolumeCoefficient(volumeMinK, volumeDefaultK, transitionTimeOut);
}

void MusicPlayer::GoSilentInstantly() { musicEmitter->SetVolumeCoefficient(0); }

void MusicPlayer::SetMuted(bool isMuted) {
    if (instance && instance->musicEmitter) instance->musicEmitter->SetMuted(isMuted);
}

}  // namespace game
