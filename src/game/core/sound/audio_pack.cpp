#include "game/core/sound/audio_pack.h"

#include <algorithm>

#include "engine/data/record.h"
#include "game/base/log.h"
#include "game/core/sound/sound_files.h"

namespace game {

AudioPack& AudioPack::Default() {
    static AudioPack pack{ReadSoundFiles("sounds/places")};
    return pack;
}

void AudioPack::Init() {
    const bool anySolo = std::ranges::any_of(sounds, &AudioElement::solo);
    for (AudioElement& element : sounds) element.MutedFromSolo = anySolo && !element.solo;
}

const AudioPack::AudioElement* AudioPack::GetElement(AudioPlace place) const {
    const auto found = std::ranges::find(sounds, place, &AudioElement::place);
    if (found != sounds.end()) return &*found;
    DLog::Error("No audio element for place " + NameOf(place));
    return nullptr;
}

void AudioPack::DisableAllSolo() {
    for (AudioElement& element : sounds) element.solo = false;
}

AudioPlace AudioPack::GetAudioForReward(RewardType type) {
    switch (type) {
        case RewardType::Shards:
            return AudioPlace::UI_Shards_Flying;
        case RewardType::Gems:
            return AudioPlace::UI_Gems_Flying;
        default:
            return AudioPlace::UI_Result_MoneyFall;
    }
}

const RewardsAudioPack& RewardsAudioPack::Default() {
    static const RewardsAudioPack pack = ReadContentRecord<RewardsAudioPack>("sounds/rewards.json");
    return pack;
}

const RewardsAudioPack::RewardAudio& RewardsAudioPack::GetRewardAudio(RewardType type) const {
    const auto found = std::ranges::find(rewardAudios, type, &RewardAudio::Type);
    if (found == rewardAudios.end()) throw Error("ADD REWARD AUDIO INTO RewardAudioPack");
    return *found;
}

}  // namespace game
