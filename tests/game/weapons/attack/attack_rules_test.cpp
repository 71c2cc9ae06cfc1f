#include "game/base/math_ext.h"
#include "game/enemies/kinds/zombies.h"
#include "game/level_content/hazards/trap_door.h"
#include "game/weapons/attack/reloaders.h"
#include "game/weapons/attack/sequencers.h"
#include "game/weapons/attack/target_checkers.h"
#include "game/weapons/player_projectiles/boomerang.h"
#include "support/armed_hero_test.h"

// When the hero strikes by himself, and what an attack is made of.
namespace game {
namespace {

class AttackRulesTest : public ArmedHeroTest {
protected:
    static constexpr Vec3 kNear{0, 0, 1.2f};

    ~AttackRulesTest() override { ZombieBaseFSM::standFirm.SetValue(false); }
};

TEST_F(AttackRulesTest, WhomAndWhenHeStrikes) {
    struct Situation {
        const char* what;
        void (*make)(Dummy& enemy);
        bool strikes;
    };
    AttackerModule& attacker = *AttackerModule::instance;
    const Situation situations[] = {
        {"an enemy is near", [](Dummy&) {}, true},
        {"he hides", [](Dummy&) { AttackerModule::instance->holdsFire = [] { return true; }; }, false},
        {"he is under a hatch", [](Dummy&) { TrapDoor::EventCharacterEntered(true); }, false},
        {"and out again",
         [](Dummy&) {
             TrapDoor::EventCharacterEntered(true);
             TrapDoor::EventCharacterEntered(false);
         },
         true},
        {"play is stopped for a while", [](Dummy&) { Gameplay::Stop(); }, false},
        {"smoke hides him", [](Dummy& enemy) { enemy.SetInSmoke(true); }, false},
        {"something deadly flies at him",
         [](Dummy& enemy) { EnemyCollection::instance->AddToAlmostKilled(enemy); }, false},
        {"he sleeps until the next part of the level", [](Dummy& enemy) { enemy.SetEnabled(false); }, false},
    };
    Take("weapon_katana");
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        Pass(1.5f);
        Dummy& enemy = AddEnemy(kNear, 100);
        situation.make(enemy);
        int blows = 0;
        enemy.GetDamageable().EventDamage.Add(&enemy, [&](auto...) { ++blows; });
        Pass(1);
        EXPECT_EQ(blows > 0, situation.strikes);

        Destroy(enemy.Object());
        attacker.holdsFire = nullptr;
        TrapDoor::EventCharacterEntered(false);
        Gameplay::Resume();
    }
}

TEST_F(AttackRulesTest, WhatTakesHimAwayStopsTheBlowThatHeBegan) {
    struct Situation {
        const char* what;
        void (*happens)();
        bool strikes;
    };
    const Situation situations[] = {
        {"nothing", [] {}, true},
        {"a hatch takes him", [] { TrapDoor::EventCharacterEntered(true); }, false},
        {"he drops his weapon", [] { AttackerModule::instance->SetWeapon(nullptr); }, false},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        Take("weapon_katana");
        Pass(1);
        Dummy& enemy = AddEnemy(kNear, 100);
        ASSERT_LT(TimeUntil([&] { return AttackerModule::instance->Attacking(); }), 1);
        situation.happens();
        Pass(0.5f);
        EXPECT_EQ(enemy.GetDamageable().Health() < 100, situation.strikes);
        Destroy(enemy.Object());
        TrapDoor::EventCharacterEntered(false);
    }
}

TEST_F(AttackRulesTest, WhoIsDrawnToWhom) {
    struct Situation {
        const char* what;
        Vec3 enemy;
        bool ready, drawn;
    };
    const Situation situations[] = {
        {"an enemy whom he could strike", {0, 0, 2}, true, true},
        {"he has just struck", {0, 0, 2}, false, false},
        {"he stands before him already", {0, 0, 0.5f}, true, false},
        {"far away", {0, 0, 6}, true, false},
        {"on another floor", {0, 1.6f, 2}, true, false},
    };
    AttackerModule& attacker = *AttackerModule::instance;
    attacker.holdsFire = [] { return true; };
    WeaponGameplayController& weapon = Take("weapon_katana");
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        Pass(1);
        Dummy& enemy = AddEnemy(situation.enemy);
        if (!situation.ready) weapon.reloader->StartReload();
        world.Tick();
        EXPECT_EQ(attacker.magnetic.Value().y > 0, situation.drawn);
        Destroy(enemy.Object());
        world.Tick(2);
        EXPECT_EQ(attacker.magnetic.Value(), Vec2(0)) << "nobody is there";
    }
}

// The weapon's events during an attack that is stopped at some moment.
TEST_F(AttackRulesTest, WhoeverHearsThatItBeganHearsThatItEnded) {
    WeaponGameplayController& weapon = Take("weapon_katana");
    AttackerModule::instance->holdsFire = [] { return true; };
    auto burst = std::make_unique<WeaponMultipleAttackSequencer>();
    burst->shotsPerAttack = 2;
    burst->timeBetweenShots = 0.2f;
    burst->EventAttackedAtTarget.Add(&hero, [](IHittable*) {});
    weapon.attacker.attackSequencer = std::move(burst);
    weapon.attacker.attackDelay = 0.3f;
    weapon.attacker.animationStopDelay = 0.2f;
    std::string heard;
    const auto note = [&](auto& event, const char* word) {
        event.Add(&hero, [&heard, word](auto...) { heard += word; });
    };
    note(weapon.attacker.AttackOrdered, "order ");
    note(weapon.attacker.AnimationStopped, "pose ");
    note(weapon.attacker.AimStarted, "aim ");
    note(weapon.attacker.AttackStarted, "hit ");
    note(weapon.attacker.AttackEnded, "hit-end ");
    note(weapon.attacker.AimEnded, "aim-end ");
    note(weapon.attacker.SequenceStopped, "stopped ");

    struct Situation {
        float stoppedAfter;  // seconds
        const char* heard;
    };
    const Situation situations[] = {
        {0.1f, "order stopped "},
        {0.25f, "order pose aim aim-end stopped "},
        {0.4f, "order pose aim hit aim-end hit-end stopped "},
        {2, "order pose aim hit hit-end aim-end "},
    };
    Dummy& enemy = AddEnemy(kNear, 100);
    for (const Situation& situation : situations) {
        heard.clear();
        weapon.StartAttack(enemy);
        Pass(situation.stoppedAfter);
        weapon.StopAllAttacks();
        Pass(1);
        EXPECT_EQ(heard, situation.heard) << "stopped after " << situation.stoppedAfter;
    }
}

// Nothing draws the hero to zombies who stand firm, so his blade reaches only those before him.
TEST_F(AttackRulesTest, ABladeHitsOnlyThoseZombiesThatHeLooksAt) {
    ZombieBaseFSM::standFirm.SetValue(true);
    WeaponTargetCheckerBasic checker;
    const auto canAttack = [&](Vec3 place, HitType type) {
        SceneObject& object = Create("zombie");
        object.SetPosition(place);
        object.AddComponent<Damageable>();
        return checker.CanAttack(object.AddComponent<MyZombieFSM>(), type, kZero, 0);
    };
    EXPECT_TRUE(canAttack({0, 0, 1}, HitType::Melee));
    EXPECT_FALSE(canAttack({0, 0, -1}, HitType::Melee));
    EXPECT_TRUE(canAttack({0, 0, -1}, HitType::Projectile));
}

TEST_F(AttackRulesTest, BehindAWallABlowTakesLonger) {
    WeaponGameplayController& weapon = Take("weapon_katana");
    WeaponTargetingSO throughWalls;
    throughWalls.targeting = std::make_unique<ThroughWallsTargeting>();
    weapon.ApplyStatsModification(WeaponModifyType::WeaponTargeting,
                                  static_cast<const WeaponTargetingSO*>(&throughWalls));
    weapon.ApplyStatsModification(WeaponModifyType::ShootDistance, 4.0f);
    float seconds[2];
    for (const bool walled : {false, true}) {
        Pass(1.5f);
        if (walled) AddBox({0, 1, 0.7f}, {3, 2, 0.1f});
        Dummy& enemy = AddEnemy(kNear, 100);
        TimeUntil([&] { return AttackerModule::instance->Attacking(); });
        seconds[walled] = TimeUntil([&] { return !AttackerModule::instance->Attacking(); });
        Destroy(enemy.Object());
    }
    EXPECT_NEAR(seconds[1], seconds[0] * 2, 0.03f);
}

// The pause between two throws begins when the hero has caught the boomerang.
TEST_F(AttackRulesTest, ABoomerangIsThrownAgainWhenItIsBackAndAMomentLater) {
    WeaponGameplayController& weapon = Take("weapon_duskwing");
    auto& reloader = dynamic_cast<WeaponReloaderBoomerang&>(*weapon.reloader);
    reloader.cooldownAfterCatched = 0.5f;
    double caught = 0;
    weapon.attacker.ProjectileLaunched.Add(&hero, [&](PlayerProjectile* shot) {
        dynamic_cast<PlayerProjectileBoomerang&>(*shot).EventReturnedToPlayer.Add(
            &hero, [&](auto*) { caught = Time::Now(); });
    });
    AddEnemy({0, 0, 3}, 100);
    ASSERT_LT(TimeUntil([&] { return !reloader.IsReady(); }), 2);
    ASSERT_LT(TimeUntil([&] { return reloader.IsReady(); }, 10), 10);
    EXPECT_NEAR(Time::Now() - caught, 0.5, 0.05);
}

}  // namespace
}  // namespace game
