#include "engine/sound/audio_source.h"

#include <AL/al.h>
#include <gmock/gmock.h>

#include <chrono>
#include <thread>

#include "engine/sound/sound_card.h"
#include "engine/sound/sound_device.h"
#include "support/world_test.h"

using namespace engine;

namespace {
AudioClipPtr Silence(float seconds) {
    return std::make_shared<AudioClip>(
        "silence", seconds, [seconds] { return Samples{std::vector<float>(Samples::Count(seconds))}; });
}

class AudioSourceTest : public WorldTest {
protected:
    AudioSource& source = Create().AddComponent<AudioSource>([](AudioSource& s) { s.clip = Silence(0.5f); });
};

// With the driver "null", a sound card that nobody hears.
class SoundCardTest : public AudioSourceTest {
protected:
    SoundCardTest() {
        setenv("ALSOFT_DRIVERS", "null", 1);
        SoundDevice::Open();
        while (SoundCard::BufferOf(source.clip) == 0) std::this_thread::yield();
    }
    ~SoundCardTest() override { SoundDevice::Close(); }

    // The volumes of all sounds that the card holds.
    static std::vector<float> Volumes() {
        std::vector<float> volumes;
        for (ALuint sound = 1; sound < 1000; ++sound)
            if (alIsSource(sound)) alGetSourcef(sound, AL_GAIN, &volumes.emplace_back());
        return volumes;
    }
};
}  // namespace

TEST_F(AudioSourceTest, PlaysAsLongAsItsClipInTicksOfTheGame) {
    EXPECT_FALSE(source.IsPlaying());
    source.Play();
    Pass(0.4f);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_NEAR(source.PlaybackTime(), 0.4f, 0.001f);
    Pass(0.12f);
    EXPECT_FALSE(source.IsPlaying());

    source.SetPitch(2);
    source.Play();
    Pass(0.2f);
    EXPECT_NEAR(source.PlaybackTime(), 0.4f, 0.001f);
    source.SetPitch(0.5f);  // slower from here, not from the beginning
    Pass(0.1f);
    EXPECT_NEAR(source.PlaybackTime(), 0.45f, 0.001f);
    Pass(0.12f);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioSourceTest, LoopRunsOnMutedAndWhileTheGameIsPausedUntilItIsStopped) {
    source.loop = true;
    source.muted = true;
    source.Play();
    Time::SetScale(0);
    world.Tick(90);
    EXPECT_TRUE(source.IsPlaying());
    world.Tick(9);
    EXPECT_NEAR(source.PlaybackTime(), 0.1f, 0.001f);
    source.Object().SetActive(false);
    source.Object().SetActive(true);
    EXPECT_FALSE(source.IsPlaying());
}

// The driver "null" plays in real time, but nothing is heard.
TEST_F(AudioSourceTest, SoundCardComesAndGoesWhileTheGameRuns) {
    setenv("ALSOFT_DRIVERS", "null", 1);
    ASSERT_TRUE(SoundDevice::Open());
    source.Object().AddComponent<AudioListener>();
    source.Play();
    for (int i = 0; i < 10; ++i) {
        world.Tick();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    world.PauseApplication(true);
    world.PauseApplication(false);
    SoundDevice::Close();
    world.Tick();
    EXPECT_TRUE(source.IsPlaying());
    ASSERT_TRUE(SoundDevice::Open());
    world.Tick(2);
    source.Play();
    world.Tick();
    SoundDevice::Close();
    Pass(0.6f);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundCardTest, WhatIsCutOffFallsSilentBeforeItGoes) {
    source.Play();
    world.Tick();
    EXPECT_THAT(Volumes(), testing::ElementsAre(1));
    source.Stop();
    EXPECT_THAT(Volumes(), testing::ElementsAre(0)) << "gone at once, it would click";

    for (int i = 0; i < 500; ++i) {
        source.Play();
        world.Tick();
    }
    EXPECT_THAT(Volumes(), testing::Contains(1).Times(1)) << "the card has room for the next one";
}

TEST_F(SoundCardTest, LoopsRestInAPausedGameButMusicGoesOn) {
    source.loop = true;
    source.spatial = false;
    source.Play();
    Time::SetScale(0);
    world.Tick();
    EXPECT_THAT(Volumes(), testing::ElementsAre(0));
    source.loopsInPause = true;
    world.Tick();
    EXPECT_THAT(Volumes(), testing::ElementsAre(1));

    source.loop = source.loopsInPause = false;
    source.Play();
    world.Tick();
    EXPECT_THAT(Volumes(), testing::Contains(1)) << "a button of the pause";
}

TEST_F(SoundCardTest, NothingIsHeardWhileThePlayerIsElsewhere) {
    source.loop = true;
    source.Play();
    world.Tick();
    world.PauseApplication(true);
    EXPECT_THAT(Volumes(), testing::ElementsAre(0));
    world.PauseApplication(false);
    world.Tick();
    EXPECT_THAT(Volumes(), testing::ElementsAre(1));
}
