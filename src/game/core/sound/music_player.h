#pragma once
#include <string>
#include <vector>

#include "engine/routines/routine.h"
#include "engine/sound/audio_clip.h"
#include "game/base/game.h"
#include "game/base/singletons.h"
#include "game/core/types/flow_types.h"

namespace game {

class AudioEmitter;

enum class MusicType {
    Core = 0,
    EventFactory = 10,
    IceBaseDefault = 20,
    IceBaseMechShooting = 21,
    IceBaseScreen = 22,
};

// The music tracks.
struct MusicPack {
    struct MusicElement {
        AudioClipPtr musicClip;
        MusicType musicType = MusicType::Core;
        float volume = 1;
    };
    std::vector<MusicElement> musicElements;

    // The game's own tracks, read from content/sounds/music at the first call.
    static const MusicPack& Default();
};

// Plays the background music. It outlives the scenes, so that a track goes on from level to level.
class MusicPlayer : public SingletonMono<MusicPlayer> {
public:
    struct MusicFlow {
        LevelFlowType LevelFlow;
        MusicType Type;
    };

    // Changes to the flow's track, unless it is playing already.
    void PlayLevelFlowMusic(LevelFlowType levelFlowType);
    // Begins the track. Unless `instantly`, the music is turned down for the change.
    void ChangeMusic(MusicType musicType, bool instantly = false);
    void GoSilent();  // turns the music down to `volumeMinK`
    void GoNormal();  // turns it up again
    void GoSilentInstantly();
    static void SetMuted(bool isMuted);

    const MusicPack* musicPack = nullptr;  // the game's own when none is set
    // A flow without an entry plays the core track.
    std::vector<MusicFlow> musicFlows;
    Ref<AudioEmitter> musicEmitter;  // the one on this object when none is set
    float volumeMinK = 0.25f;
    float volumeDefaultK = 1;
    float transitionTimeIn = 0.33f;   // seconds
    float transitionTimeOut = 0.33f;  // seconds

    void OnCreated() override;

private:
    Routine Change(MusicType musicType, bool instantly);
    void PlayTrack(MusicType musicType);

    MusicType lastMusicType_ = MusicType::Core;
    bool isMusicStarted_ = false;
    // GoSilent() was called. If that was during a change of track, the new track stays quiet, too.
    bool isTurnedDown_ = false;
};

}  // namespace game
