#include "game/core/sound/audio_manager.h"

#include "engine/sound/audio_source.h"
#include "game/core/sound/audio_emitter.h"
#include "support/world_test.h"

using namespace game;

namespace {
constexpr auto kStep = AudioPlace::Steps, kShot = AudioPlace::Shoot_Pistol, kBlast = AudioPlace::Explosion;

AudioPack::AudioElement Element(AudioPlace place, int priority, float volume = 1) {
    const auto silence = std::make_shared<AudioClip>("silence", 1.0f, [] { return Samples{{0}}; });
    return {
        .place = place, .clips = {silence}, .priority = priority, .volumeMin = volume, .volumeMax = volume};
}

// Two emitters, and a second of silence for each of three places.
class AudioManagerTest : public WorldTest {
protected:
    AudioManagerTest() {
        pack.sounds = {Element(kStep, 1, 0.5f), Element(kShot, 2), Element(kBlast, 3), Element(kStep, 9)};
        SceneObject& object = Create();
        for (const char* name : {"first", "second"}) {
            SceneObject& child = object.AddChild(name);
            child.AddComponent<AudioSource>();
            child.AddComponent<AudioEmitter>();
        }
        object.AddComponent<AudioManager>([&](AudioManager& manager) { manager.audioPack = &pack; });
    }
    static float VolumeOf(AudioEmitter* emitter) { return emitter->GetComponent<AudioSource>()->volume; }

    AudioPack pack;
};
}  // namespace

TEST_F(AudioManagerTest, TakesAnIdleEmitterThenTheFirstOfNoHigherPriority) {
    AudioEmitter* first = AudioManager::PlayAtPosition(kShot, {1, 0, 0});
    AudioEmitter* second = AudioManager::PlayAtPosition(kStep, {2, 0, 0});
    ASSERT_TRUE(first && second && first != second);
    EXPECT_EQ(second->Priority(), 1) << "the first element of a place counts";
    EXPECT_EQ(first->Object().Position(), Vec3(1, 0, 0));

    EXPECT_EQ(AudioManager::PlayAtPosition(kStep, kZero), second);
    EXPECT_EQ(AudioManager::PlayAtPosition(kBlast, kZero), first);
    EXPECT_EQ(AudioManager::PlayAtPosition(kBlast, kZero), first);
    EXPECT_EQ(AudioManager::PlayWithVolume(kBlast, kZero, 0.3f), first);
    EXPECT_FLOAT_EQ(VolumeOf(first), 0.3f);
    AudioManager::PlayAtPosition(kShot, kZero);
    EXPECT_EQ(AudioManager::PlayAtPosition(kStep, kZero), nullptr) << "all busy with more important sounds";
    EXPECT_EQ(AudioManager::PlayAtPosition(AudioPlace::Alert, kZero), nullptr)
        << "the pack has no such sound";
    Pass(1.1f);
    EXPECT_EQ(AudioManager::PlayAtPosition(kStep, kZero), first);
}

TEST_F(AudioManagerTest, FollowsItsTargetAndOutlivesIt) {
    SceneObject& target = Create();
    target.SetRotation(Yaw(90));
    AudioEmitter* emitter = AudioManager::PlayAtTransform(kShot, target, {0, 0, 1}, true);
    target.SetPosition({3, 0, 0});
    world.Tick();
    EXPECT_EQ(emitter->Object().Position(), Vec3(3, 0, 1));
    Destroy(target);
    Pass(2);
    EXPECT_EQ(emitter->Object().Position(), Vec3(3, 0, 1));
    EXPECT_TRUE(emitter->IsPlaying());
}

TEST_F(AudioManagerTest, WhatHasNoPlaceIsHeardEverywhereAndTheNextSoundHasOneAgain) {
    AudioEmitter* emitter = AudioManager::PlayEverywhere(kShot);
    const AudioSource& source = *emitter->GetComponent<AudioSource>();
    EXPECT_FALSE(source.spatial);
    for (const bool follows : {false, true}) {
        emitter->SetPlaying(false);
        ASSERT_EQ(follows ? AudioManager::PlayAtTransform(kShot, Create())
                          : AudioManager::PlayAtPosition(kShot, kZero),
                  emitter);
        EXPECT_TRUE(source.spatial);
        emitter->SetPlaying(false);
        AudioManager::PlayEverywhere(kShot);
    }
}

TEST_F(AudioManagerTest, MutedSoundsRunOnAndSwitchedOffOnesDoNotBegin) {
    AudioManager::MuteAudio(true);
    AudioEmitter* emitter = AudioManager::PlayAtPosition(kShot, kZero);
    EXPECT_TRUE(emitter->IsPlaying() && emitter->IsMuted());
    AudioManager::MuteAudio(false);
    EXPECT_FALSE(emitter->IsMuted());

    AudioManager::EnableAudio(false);
    emitter->SetMuted(false);
    EXPECT_TRUE(emitter->IsMuted()) << "its caller knows nothing of the switch";
    emitter->SetPlaying(false);
    emitter = AudioManager::PlayAtPosition(kShot, kZero);
    ASSERT_TRUE(emitter);
    EXPECT_FALSE(emitter->IsPlaying());
    AudioManager::EnableAudio(true);
    EXPECT_TRUE(AudioManager::PlayAtPosition(kShot, kZero)->IsPlaying());
}

TEST_F(AudioManagerTest, EqualSoundsOfOneMomentShareTheirVolume) {
    EXPECT_EQ(VolumeOf(AudioManager::PlayAtPosition(kBlast, kZero)), 1);
    AudioEmitter* second = AudioManager::PlayWithVolume(kBlast, kZero, 0.6f);
    EXPECT_FLOAT_EQ(VolumeOf(second), 0.3f);
    second->SetPlaying(false);
    EXPECT_EQ(VolumeOf(AudioManager::PlayAtPosition(kShot, kZero)), 1) << "another sound";
    second->SetPlaying(false);
    EXPECT_EQ(VolumeOf(AudioManager::PlayAtPosition(kBlast, kZero, true)), 1) << "it goes on";
    second->SetPlaying(false);
    world.Tick();
    second = AudioManager::PlayAtPosition(kBlast, kZero);
    EXPECT_EQ(VolumeOf(second), 0.5f) << "nobody hears two yet";
    second->SetPlaying(false);
    world.Tick(3);
    EXPECT_EQ(VolumeOf(AudioManager::PlayAtPosition(kBlast, kZero)), 1) << "a moment later";
}

TEST_F(AudioManagerTest, FadesInGameTimeAndANewSoundEndsTheFade) {
    AudioEmitter* emitter = AudioManager::PlayAtPosition(kStep, kZero);
    emitter->TransitionVolumeCoefficient(1, 0, 0.5f);
    EXPECT_FLOAT_EQ(VolumeOf(emitter), 0.5f);
    Pass(0.25f);
    EXPECT_NEAR(VolumeOf(emitter), 0.25f, 0.01f);
    Time::SetScale(0);
    world.Tick(90);
    EXPECT_NEAR(VolumeOf(emitter), 0.25f, 0.01f);
    Time::SetScale(1);

    emitter->SetPlaying(false);
    ASSERT_EQ(AudioManager::PlayAtPosition(kStep, kZero), emitter);
    Pass(0.6f);
    EXPECT_FLOAT_EQ(VolumeOf(emitter), 0.5f);
    emitter->TransitionVolumeCoefficient(1, 0, 0.0005f);
    EXPECT_FLOAT_EQ(VolumeOf(emitter), 0);
}

TEST_F(AudioManagerTest, SurvivesWhatItsCallersDoWithEmitters) {
    AudioManager::Stop(nullptr);
    SceneObject& enemy = Create();
    Ref<AudioEmitter> emitter = AudioManager::PlayAtPosition(kShot, kZero);
    emitter->Object().SetParent(&enemy);
    AudioManager::Stop(emitter);
    EXPECT_EQ(emitter->Object().Parent(), &AudioManager::instance->Object());

    emitter = AudioManager::PlayAtPosition(kShot, kZero);
    emitter->Object().SetParent(&enemy);
    Destroy(enemy);
    world.Tick();
    AudioManager::Stop(emitter);
    EXPECT_TRUE(AudioManager::PlayAtPosition(kShot, kZero)) << "the other one";
    AudioManager::MuteAudio(true);

    pack.sounds[0].clips.clear();
    pack.sounds[1].clips = {nullptr};
    AudioManager::PlayAtPosition(kStep, kZero);
    AudioManager::PlayAtPosition(kShot, kZero);
}

TEST_F(AudioManagerTest, SoloSoundMutesTheOthers) {
    pack.sounds[1].solo = true;
    pack.Init();
    EXPECT_TRUE(AudioManager::PlayAtPosition(kStep, kZero)->IsMuted());
    EXPECT_FALSE(AudioManager::PlayAtPosition(kShot, kZero)->IsMuted());
    pack.DisableAllSolo();
    pack.Init();
    EXPECT_FALSE(AudioManager::PlayAtPosition(kBlast, kZero)->IsMuted());
}
