#include <functional>

#include "support/bystander.h"
#include "support/fight_test.h"
#include "support/silent_sounds.h"
#include "templates/core/effects/explosion.h"

// The sounds that zombies and robots make.
namespace game {
namespace {

class EnemySoundsTest : public FightTest {
protected:
    const SilentSounds sounds{{AudioPlace::Zombie_Attack, AudioPlace::Zombie_Death, AudioPlace::Zombie_Idle,
                               AudioPlace::Boss_Shotgun, AudioPlace::Snow_Ball, AudioPlace::Explosion},
                              0.4f};
};

TEST_F(EnemySoundsTest, WhatIsHeard) {
    const auto nothing = [](EnemyFSM&) {};
    const auto loseTarget = [](EnemyFSM& zombie) {
        UnitsManager::instance->RemoveUnit(*zombie.GetTargeting()->GetTarget());
    };
    struct Situation {
        const char* what;
        const char* kind;
        float distance;
        std::function<void(EnemyFSM&)> happens;  // what the test does as the enemy begins to attack
        AudioPlace sound;
    };
    const Situation situations[] = {
        {"a zombie bites", "enemy_zombie", 1, nothing, AudioPlace::Zombie_Attack},
        {"a zombie dies", "enemy_zombie", 4, [](EnemyFSM& zombie) { Kill(zombie); },
         AudioPlace::Zombie_Death},
        {"a zombie loses his prey", "enemy_zombie", 4, loseTarget, AudioPlace::Zombie_Idle},
        {"a friend of the hero loses his", "enemy_zombiefriend", 4, loseTarget, AudioPlace::Zombie_Idle},
        {"a robot fires", "robot_yellow", 4, nothing, AudioPlace::Boss_Shotgun},
        {"a robot will blow up", "robot_red", 3.8f, nothing, AudioPlace::Snow_Ball},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        PutHero({0, 0, situation.distance});
        UnitsManager::instance->AddUnit(*PlayerTargetUnit::instance);
        SceneObject& prey = Create("prey");
        Bystander::Add(prey, {0, 0, -4}, UnitRole::Enemy);
        EnemyFSM& enemy = AddEnemy(situation.kind, kZero);
        ASSERT_TRUE(PassUntil([&] { return Attacks(enemy); }, 3));
        EXPECT_FALSE(sounds.IsHeard(situation.sound));
        situation.happens(enemy);
        EXPECT_TRUE(PassUntil([&] { return sounds.IsHeard(situation.sound); }, 3));
        Pass(0.2f);
        EXPECT_EQ(sounds.Count(situation.sound), 1);
        Destroy(enemy.Object());
        Destroy(prey);
        Pass(2);
    }
}

TEST_F(EnemySoundsTest, ARobotBlowsUpAsItFallsAndOnceItLies) {
    PutHero({0, 0, -40});
    EnemyFSM& robot = AddEnemy("robot_green", kZero);
    Pass(0.1f);
    Kill(robot);
    int blasts = 0;
    for (const char* when : {"as it falls", "once it lies"}) {
        SCOPED_TRACE(when);
        EXPECT_TRUE(PassUntil([&] { return sounds.IsHeard(AudioPlace::Explosion); }, 5));
        const std::vector<SceneObject*> roots = world.ActiveScene().Roots();
        EXPECT_EQ(std::ranges::count(roots, kExplosionEffect.name, &SceneObject::Name), ++blasts);
        ASSERT_TRUE(PassUntil([&] { return !sounds.IsHeard(AudioPlace::Explosion); }, 5));
    }
}

}  // namespace
}  // namespace game
