#include "game/weapons/companions/mini_burger.h"
#include "support/armed_hero_test.h"
#include "support/silent_sounds.h"
#include "templates/weapons/companions/companions.h"

namespace game {
namespace {

class WeaponSoundsTest : public ArmedHeroTest {
protected:
    using Sounds = std::set<AudioPlace>;

    const SilentSounds sounds{{AudioPlace::Load_bow, AudioPlace::Shoot_bow, AudioPlace::Club,
                               AudioPlace::Shoot_laser, AudioPlace::Explosion}};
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
        EXPECT_EQ(sounds.HeardIn(4), situation.sounds);
        Destroy(enemy.Object());
        Pass(1);
    }
}

TEST_F(WeaponSoundsTest, AMiniBurgerExplodesLoudly) {
    Instantiate(kMiniBurger, nullptr, {Vec3(1, 0, 0)});
    AddEnemy({0, 0, 3});
    EXPECT_EQ(sounds.HeardIn(3), Sounds{AudioPlace::Explosion});
}

}  // namespace
}  // namespace game
