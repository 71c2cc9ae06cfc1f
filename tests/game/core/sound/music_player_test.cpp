#include "game/core/sound/music_player.h"

#include "engine/sound/audio_source.h"
#include "game/core/sound/audio_emitter.h"
#include "support/world_test.h"

using namespace game;

namespace {
class MusicPlayerTest : public WorldTest {
protected:
    MusicPlayerTest() {
        for (const MusicType type : {MusicType::Core, MusicType::EventFactory})
            pack.musicElements.push_back(
                {std::make_shared<AudioClip>("track", 10.0f, [] { return Samples{{0}}; }), type, 0.8f});
        SceneObject& object = Create();
        source = &object.AddComponent<AudioSource>();
        object.AddComponent<AudioEmitter>();
        player = &object.AddComponent<MusicPlayer>([&](MusicPlayer& made) {
            made.musicPack = &pack;
            made.musicFlows = {{LevelFlowType::EventTesla, MusicType::EventFactory}};
        });
    }
    const AudioClipPtr& Core() const { return pack.musicElements[0].musicClip; }
    const AudioClipPtr& Factory() const { return pack.musicElements[1].musicClip; }

    MusicPack pack;
    AudioSource* source;
    MusicPlayer* player;
};
}  // namespace

TEST_F(MusicPlayerTest, FirstTrackBeginsAtOnceAndTheSameFlowLeavesItRunning) {
    player->PlayLevelFlowMusic(LevelFlowType::Missions);  // no track of its own: the core track
    EXPECT_EQ(source->clip, Core());
    EXPECT_FLOAT_EQ(source->volume, 0.8f);
    Pass(1);
    player->PlayLevelFlowMusic(LevelFlowType::Core);
    Pass(0.1f);
    EXPECT_NEAR(source->PlaybackTime(), 1.1f, 0.02f);
    EXPECT_FLOAT_EQ(source->volume, 0.8f);
    Pass(10);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_TRUE(source->loopsInPause);
}

TEST_F(MusicPlayerTest, AChangeDipsUnlessItIsInstantAndTheLastOneCounts) {
    player->PlayLevelFlowMusic(LevelFlowType::Core);
    player->PlayLevelFlowMusic(LevelFlowType::EventTesla);
    Pass(0.3f);
    EXPECT_EQ(source->clip, Core());
    EXPECT_LT(source->volume, 0.3f);
    Pass(0.1f);
    EXPECT_EQ(source->clip, Factory());
    Pass(0.4f);
    EXPECT_FLOAT_EQ(source->volume, 0.8f);

    player->ChangeMusic(MusicType::Core);
    player->ChangeMusic(MusicType::EventFactory);
    Pass(1);
    EXPECT_EQ(source->clip, Factory());
    player->ChangeMusic(MusicType::Core, true);
    EXPECT_EQ(source->clip, Core());
    EXPECT_FLOAT_EQ(source->volume, 0.8f);
}

TEST_F(MusicPlayerTest, AnotherFlowsTrackStaysDownUntilPlayBegins) {
    player->PlayLevelFlowMusic(LevelFlowType::Core);
    player->PlayLevelFlowMusic(LevelFlowType::EventTesla);
    player->GoSilent();
    Pass(1);
    EXPECT_EQ(source->clip, Factory());
    EXPECT_FLOAT_EQ(source->volume, 0.2f);
    player->GoNormal();
    Pass(0.4f);
    EXPECT_FLOAT_EQ(source->volume, 0.8f);
}

TEST_F(MusicPlayerTest, ASilentTrackIsNotHeardAgainBeforeTheNext) {
    player->PlayLevelFlowMusic(LevelFlowType::Core);
    player->GoSilentInstantly();
    player->PlayLevelFlowMusic(LevelFlowType::EventTesla);
    EXPECT_FALSE(source->IsPlaying());
    Pass(0.4f);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(source->clip, Factory());
}

TEST_F(MusicPlayerTest, GoesDownAndUpWithThePlay) {
    player->PlayLevelFlowMusic(LevelFlowType::Core);
    player->GoSilent();
    Pass(0.4f);
    EXPECT_FLOAT_EQ(source->volume, 0.2f);
    player->GoNormal();
    Pass(0.4f);
    EXPECT_FLOAT_EQ(source->volume, 0.8f);
    player->GoSilentInstantly();
    EXPECT_FLOAT_EQ(source->volume, 0);
    MusicPlayer::SetMuted(true);
    EXPECT_TRUE(source->muted && source->IsPlaying());
}

TEST_F(MusicPlayerTest, WhatIsQuietDoesNotSwellWhenItIsTurnedDownAgain) {
    player->PlayLevelFlowMusic(LevelFlowType::Core);
    player->GoSilent();
    Pass(0.4f);
    for (const bool betweenLevels : {false, true}) {
        if (betweenLevels) player->GoSilentInstantly();
        player->GoSilent();
        for (int i = 0; i < 40; ++i) {
            world.Tick();
            EXPECT_LE(source->volume, 0.201f);
        }
        EXPECT_FLOAT_EQ(source->volume, 0.2f);
    }
}

TEST_F(MusicPlayerTest, GoesOnWhenTheSceneChanges) {
    world.SetSceneSource([](const std::string&) { return SceneRecipe{[](Scene&) {}}; });
    world.KeepAcrossScenes(player->Object());
    player->PlayLevelFlowMusic(LevelFlowType::Core);
    Pass(1);
    world.LoadScene("next");
    world.Tick();
    player->PlayLevelFlowMusic(LevelFlowType::Core);
    EXPECT_GT(source->PlaybackTime(), 1);
    player->ChangeMusic(MusicType::IceBaseScreen, true);  // the pack has none: the old track goes on
    EXPECT_EQ(source->clip, Core());
}
