#include "game/core/sound/sound_files.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <set>

#include "engine/core/enum_names.h"
#include "engine/data/files.h"
#include "engine/sound/sound_finish.h"
#include "support/temporary_folder.h"
#include "support/world_test.h"

using namespace game;

namespace {
// The largest step between two neighbouring samples, and the one from the end back to the beginning.
std::pair<float, float> Steps(const Samples& samples) {
    float largest = 0;
    for (size_t i = 1; i < samples.values.size(); ++i)
        largest = std::max(largest, std::abs(samples.values[i] - samples.values[i - 1]));
    return {largest, std::abs(samples.values.front() - samples.values.back())};
}
const std::vector<AudioClipPtr>& ClipsOf(AudioPlace place) {
    return AudioPack::Default().GetElement(place)->clips;
}
using SilentFolderTest = LoggedTest;
}  // namespace

TEST(SoundFilesTest, EveryPlaceHasASoundThatIsHeardAndNeverClips) {
    const AudioPack& pack = AudioPack::Default();
    for (const auto& [place, name] : EnumNames<AudioPlace>()) {
        if (!IsHeard(place)) continue;
        SCOPED_TRACE(name);
        const AudioPack::AudioElement* element = pack.GetElement(place);
        ASSERT_TRUE(element);
        ASSERT_FALSE(element->clips.empty());
        const Samples samples = element->clips.front()->Make();
        EXPECT_NEAR(static_cast<float>(samples.values.size()) / Samples::kRate,
                    element->clips.front()->Length(), 0.01f);
        EXPECT_GT(Loudness(samples), 0.02f);
        EXPECT_LE(*std::ranges::max_element(samples.values), 1);
        EXPECT_GE(*std::ranges::min_element(samples.values), -1);
        const auto [largest, seam] = Steps(samples);
        EXPECT_LE(seam, largest + 0.001f) << "clicks when it begins anew";
    }
}

TEST(SoundFilesTest, AStepIsOverBeforeTheNext) {
    constexpr float kQuickest = 0.13f;  // seconds from step to step
    for (const AudioPlace place : {AudioPlace::Steps, AudioPlace::Run})
        for (const AudioClipPtr& clip : ClipsOf(place)) EXPECT_LT(clip->Length(), kQuickest) << clip->Name();
}

TEST(SoundFilesTest, WhatIsHeardAgainAndAgainNeverSoundsQuiteTheSame) {
    using enum AudioPlace;
    for (const AudioPlace place :
         {Steps, Run, Shoot_Enemy, Enemy_Hit, Enemy_Death, Player_Death, Money_Pickup}) {
        std::set<std::vector<float>> sounds;
        for (const AudioClipPtr& clip : ClipsOf(place)) sounds.insert(clip->Make().values);
        EXPECT_GE(sounds.size(), 3u) << NameOf(place);
    }
}

TEST(SoundFilesTest, WhatGoesOnWithoutEndNeverBreaksOff) {
    using enum AudioPlace;
    for (const AudioPlace place : {Snow_Storm, Tesla_Generator, Tesla_Shield, Boss_Acid_Attack,
                                   Boss_Ice_Attack, MiniBoss_Shoot, Mech_Shooting}) {
        const Samples samples = ClipsOf(place).front()->Make();
        constexpr int kPart = Samples::kRate / 10;
        for (auto from = samples.values.begin(); samples.values.end() - from >= kPart; from += kPart)
            EXPECT_GT(Loudness({{from, from + kPart}}), Loudness(samples) / 3) << NameOf(place);
    }
}

TEST_F(SilentFolderTest, MissingSoundsAreToldOnceByName) {
    ExpectErrors();
    const TemporaryFolder folder;
    EXPECT_TRUE(ReadSoundFiles(std::filesystem::relative(folder.Path(), ContentFile(""))).empty());
    ASSERT_EQ(Log::ErrorCount(), 1);
    EXPECT_NE(Log::Errors().front().find(": expected a sound for "), std::string::npos);
}

TEST(SoundFilesTest, EveryKindOfMusicHasATrackAndEveryRewardItsSounds) {
    for (const auto& [type, name] : EnumNames<MusicType>())
        EXPECT_EQ(
            std::ranges::count(MusicPack::Default().musicElements, type, &MusicPack::MusicElement::musicType),
            1)
            << name;
    for (const RewardType type : RewardTypeExtensions::All()) {
        const auto& sounds = RewardsAudioPack::Default().GetRewardAudio(type);
        EXPECT_NE(sounds.FlyIn, AudioPlace::None);
        EXPECT_NE(sounds.FlyOut, AudioPlace::None);
    }
    EXPECT_THROW(RewardsAudioPack().GetRewardAudio(RewardType::Gems), Error);
    EXPECT_EQ(AudioPack::GetAudioForReward(RewardType::Gems), AudioPlace::UI_Gems_Flying);
    EXPECT_EQ(AudioPack::GetAudioForReward(RewardType::Tokens), AudioPlace::UI_Result_MoneyFall);
}
