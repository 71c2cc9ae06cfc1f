#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "game/character/skin_host.h"
#include "game/enemies/brain/enemy_mark.h"
#include "game/enemies/kinds/non_enemy.h"
#include "game/enemies/modules/cone_attack.h"
#include "support/guarded_floor.h"
#include "templates/weapons/modifications/modification_effects.h"

namespace game {
namespace {

class ConvertedTest : public GuardedFloor {
protected:
    static NonEnemyFSM& Convert(EnemyFSM& enemy) {
        NonEnemyFSM& friendly = enemy.Object().AddComponent<NonEnemyFSM>();
        friendly.Init(enemy, {}, UnitRole::Enemy, 1.5f);
        return friendly;
    }
};

TEST_F(ConvertedTest, HuntsHisOldFriendsAndLeavesTheHeroAlone) {
    PutHero({10, 0, 13});
    EnemyFSM& guard = AddGuard({10, 0, 10}, 180);
    EnemyFSM& friendOfHis = AddGuard({10, 0, -2}, 180);
    UnitsManager::instance->AddUnit(friendOfHis);
    Pass(0.2f);
    NonEnemyFSM& traitor = Convert(guard);
    const float healthy = Stats().Health();
    Pass(0.5f);
    traitor.SetInSmoke(true);
    EXPECT_FALSE(traitor.GetComponent<EnemyMark>()->Shown()) << "he is no danger";
    EXPECT_FALSE(traitor.GetComponent<ConeAttackModFSM>()->showCone) << "and smoke changes nothing";
    EXPECT_TRUE(PassUntil([&] { return friendOfHis.Died(); }, 40));
    EXPECT_EQ(Stats().Health(), healthy);
    EXPECT_EQ(EnemyCollection::instance->GetEnemiesLeft(), 1) << "he is still to be dealt with";

    // A second hit with the weapon that converted the guard changes nothing.
    traitor.Init(traitor, {}, UnitRole::Enemy, 1);
    Pass(1);
    EXPECT_TRUE(traitor.Enabled());
    EXPECT_EQ(EnemyCollection::instance->GetEnemiesLeft(), 1);
}

TEST_F(ConvertedTest, AStreamReachesHisOldFriendsToo) {
    PutHero({0, 0, 40});
    EnemyFSM& cleaner = AddEnemy("enemy_cleaner", kZero, 180);
    EnemyFSM& friendOfHis = AddGuard({0, 0, -6}, 180);
    UnitsManager::instance->AddUnit(friendOfHis);
    Pass(0.2f);
    const NonEnemyFSM& traitor = Convert(cleaner);
    ASSERT_TRUE(PassUntil([&] { return Attacks(traitor); }, 20));
    Pass(0.5f);
    EXPECT_FALSE(friendOfHis.Died()) << "the foam is not there yet";
    EXPECT_TRUE(PassUntil([&] { return friendOfHis.Died(); }, 20));
}

TEST_F(ConvertedTest, SeesWhoeverComesUpBehindHim) {
    PutHero({0, 0, 40});
    EnemyFSM& guard = AddGuard(kZero);
    AddGuard({0, 0, 15});  // the traitor sets out to this guard
    Pass(0.2f);
    const NonEnemyFSM& traitor = Convert(guard);
    Pass(0.5f);
    ASSERT_FALSE(Attacks(traitor));
    UnitsManager::instance->AddUnit(AddGuard(traitor.Position() + Vec3(1, 0, -4), 180));
    EXPECT_TRUE(PassUntil([&] { return Attacks(traitor); }, 0.3f));
}

TEST_F(ConvertedTest, SmokeHidesNothingOfHim) {
    PutHero({0, 0, 40});
    EnemyFSM& heavy = AddEnemy("enemy_heavyjohnny", kZero);
    Pass(0.1f);
    heavy.SetInSmoke(true);
    NonEnemyFSM& traitor = Convert(heavy);
    traitor.SetInSmoke(true);
    EXPECT_TRUE(traitor.GetSkinHost()->BodyRenderer().Enabled());
    EXPECT_TRUE(traitor.GetDamageable().healthPoints.front().bar->Enabled());
}

TEST_F(ConvertedTest, HeartsRiseOverHimWhileHeLives) {
    PutHero({0, 0, 40});
    EnemyFSM& guard = AddGuard(kZero);
    Pass(0.1f);
    NonEnemyFSM& traitor = Convert(guard);
    traitor.AddHeart(kHearts, 1);
    const auto& hearts = *traitor.Object().GetComponentsInChildren<ParticleSystem>().back();
    EXPECT_TRUE(hearts.IsPlaying());
    EXPECT_GT(hearts.Object().Position().y, traitor.HitBone().Position().y + 0.5f);
    Kill(traitor);
    EXPECT_FALSE(hearts.IsPlaying());
}

TEST_F(ConvertedTest, GoesOnHuntingWhenHisPreyIsNoLongerThere) {
    for (const bool dead : {true, false}) {
        const TableRow row(dead ? "somebody else was faster" : "it has walked on");
        PutHero({0, 0, 40});
        EnemyFSM& guard = AddGuard(kZero);
        EnemyFSM& prey = AddGuard({0, 0, -8}, 180);
        EnemyFSM& next = AddGuard({0, 0, -18}, 180);
        for (EnemyFSM* unit : {&prey, &next}) UnitsManager::instance->AddUnit(*unit);
        Pass(0.2f);
        Convert(guard);
        Pass(0.2f);
        if (dead)
            Kill(prey);
        else
            prey.Object().SetPosition({0, 0, 16});
        EXPECT_TRUE(PassUntil([&] { return (dead ? next : prey).Died(); }, 40));
    }
}

TEST_F(ConvertedTest, AMortarTurnsToHisPreyOnce) {
    PutHero({0, 0, 40});
    EnemyFSM& mortar = AddEnemy("enemy_mortar", kZero);
    const SceneObject& object = mortar.Object();
    UnitsManager::instance->AddUnit(AddGuard({0, 0, -12}));
    Pass(0.2f);
    Convert(mortar);
    Pass(4);
    const Vec3 forward = object.Forward();
    for (int tick = 0; tick < 4 * Time::kTicksPerSecond; ++tick) {
        world.Tick();
        ASSERT_LT(Angle(object.Forward(), forward), 1) << "he turns to and fro";
    }
}

}  // namespace
}  // namespace game
