#include "engine/sound/audio_source.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/weapons/companions/mini_burger.h"
#include "support/armed_hero_test.h"
#include "templates/weapons/companions/companions.h"

namespace game {
namespace {

class WeaponSoundsTest : public ArmedHeroTest {
protected:
    using Sounds = std::set<AudioPlace>;

    WeaponSoundsTest() {
        const auto silence = std::make_shared<AudioClip>("silence", 1.0f, [] { return Samples{{0}}; });
        for (const AudioPlace place : {AudioPlace::Load_bow, AudioPlace::Shoot_bow, AudioPlace::Club,
                                       AudioPlace::Shoot_laser, AudioPlace::Explosion})
            pack_.sounds.push_back({.place = place, .clips = {silence}});
        SceneObject& sounds = Create("sounds");
        for (int i = 0; i < 4; ++i) {
            SceneObject& voice = sounds.AddChild("voice");
            voice.AddComponent<AudioSource>();
            voices_.push_back(&voice.AddComponent<AudioEmitter>());
        }
        sounds.AddComponent<AudioManager>([&](AudioManager& manager) { manager.audioPack = &pack_; });
    }

    Sounds HeardIn(float seconds) {
        Sounds heard;
        for (const double end = Time::Now() + seconds; Time::Now() < end; world.Tick())
            for (const AudioEmitter* voice : voices_)
                if (voice->BeginsNow()) heard.insert(voice->MyPlace());
        return heard;
    }

private:
    AudioPack pack_;
    std::vector<AudioEmitter*> voices_;
};

TEST_F(WeaponSoundsTest, WhatIsHeardOfAnAttack) {
    struct Situation {
        const char* weapon;
        Sounds sounds;
    };
    const Situation situations[] = {
        {"weapon_bow", {AudioPlace::Load_bow, AudioPlace::Shoot_bow}},
        {"weapon_dronebaton", {AudioPlace::Club, AudioPlace::Shoot_laser}},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.weapon);
        Take(situation.weapon);
        Dummy& enemy = AddEnemy({0, 0, 1.2f}, 100);
        EXPECT_EQ(HeardIn(4), situation.sounds);
        Destroy(enemy.Object());
        Pass(1);
    }
}

TEST_F(WeaponSoundsTest, AMiniBurgerExplodesLoudly) {
    Instantiate(kMiniBurger, nullptr, {Vec3(1, 0, 0)});
    AddEnemy({0, 0, 3});
    EXPECT_EQ(HeardIn(3), Sounds{AudioPlace::Explosion});
}

}  // namespace
}  // namespace game
