#pragma once
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "engine/sound/audio_clip.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"
#include "game/core/types/reward_type.h"

namespace game {

// The sounds for each AudioPlace that has any.
class AudioPack {
public:
    struct AudioElement {
        AudioPlace place = AudioPlace::None;
        std::vector<AudioClipPtr> clips;  // one of them is picked for each play; a null one is silence
        int priority = 1;                 // may cut off sounds of the same or a lower priority
        float volumeMin = 1, volumeMax = 1;
        float pitchMin = 1, pitchMax = 1;
        bool solo = false;  // while anything is solo, all the rest is muted
        bool mute = false;
        bool MutedFromSolo = false;

        bool Muted() const { return MutedFromSolo || mute; }
    };
    std::vector<AudioElement> sounds;

    // The game's own sounds, read from content/sounds at the first call.
    static AudioPack& Default();

    void Init();  // works out which elements are muted by solo ones
    // The first element of the place; null, with a DLog::Error, when there is none.
    const AudioElement* GetElement(AudioPlace place) const;
    void DisableAllSolo();
    // The sound of a reward that is added to what the player owns.
    static AudioPlace GetAudioForReward(RewardType type);
};

// The sounds of reward icons that fly to their counters.
class RewardsAudioPack {
public:
    struct RewardAudio {
        RewardType Type = RewardType::Money;
        AudioPlace FlyOut = AudioPlace::None;
        AudioPlace FlyIn = AudioPlace::None;

        FIELDS(Type, FlyOut, FlyIn)
    };
    std::vector<RewardAudio> rewardAudios;

    FIELDS(rewardAudios)

    static const RewardsAudioPack& Default();
    const RewardAudio& GetRewardAudio(RewardType type) const;  // raises an error when it has none
};

}  // namespace game
