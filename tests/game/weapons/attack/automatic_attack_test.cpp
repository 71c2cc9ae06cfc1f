#include "engine/render/effects/particle_system.h"
#include "game/base/math_ext.h"
#include "game/enemies/body/no_hit_to_shield.h"
#include "game/level_content/hazards/trap_door.h"
#include "game/spare/play/weapon_transfer.h"
#include "game/weapons/attack/reloaders.h"
#include "game/weapons/attack/target_checkers.h"
#include "game/weapons/player_projectiles/boomerang.h"
#include "support/armed_hero_test.h"

// When the hero strikes by himself, and at whom.
namespace game {
namespace {

class AutomaticAttackTest : public ArmedHeroTest {
protected:
    static constexpr Vec3 kNear{0, 0, 1.2f};
};

constexpr float kTick = 1.0f / 90;

TEST_F(AutomaticAttackTest, StrikesWhoeverIsInReachAfterTheDelayAndAgainAfterTheCooldown) {
    WeaponGameplayController& weapon = Take("weapon_katana");
    weapon.Object().AddComponent<WeaponTransferOnShoot>(
        [](WeaponTransferOnShoot& grip) { grip.attackingPosition = {0, 9, 0}; });
    Pass(1);
    std::vector<double> orders, hits;
    Vec3 grip{0};
    weapon.attacker.AimStarted.Add(&weapon, [&](IHittable*) { grip = weapon.Object().LocalPosition(); });
    weapon.attacker.AttackOrdered.Add(&weapon, [&](IHittable*) { orders.push_back(Time::Now()); });
    Dummy& enemy = AddEnemy({0, 0, 1.5f}, 3);
    enemy.GetDamageable().EventDamage.Add(&enemy, [&](auto...) { hits.push_back(Time::Now()); });
    Pass(3);
    ASSERT_TRUE(enemy.Died());
    EXPECT_EQ(grip, Vec3(0, 9, 0)) << "he holds it another way while he aims";
    ASSERT_EQ(orders.size(), 3u);
    ASSERT_EQ(hits.size(), 2u);  // EventDamage isn't raised for the hit that kills
    EXPECT_NEAR(hits[0] - orders[0], weapon.attacker.attackDelay, 2 * kTick);
    const float cooldown = dynamic_cast<const WeaponReloaderWithCD&>(*weapon.reloader).attackCooldown;
    EXPECT_NEAR(orders[1] - hits[0], cooldown, 3 * kTick);
}

TEST_F(AutomaticAttackTest, ReachesAsFarAsHeWillHaveRun) {
    WeaponTargetCheckerBasic checker;
    checker.attackDistance = 2;
    Mover().baseForwardSpeed = 5;
    for (const auto& [distance, hits] : {std::pair(2.99f, true), std::pair(3.01f, false)})
        EXPECT_EQ(checker.CanAttack(AddEnemy({0, 0, distance}), HitType::Melee, kZero, 0.2f), hits);
}

TEST_F(AutomaticAttackTest, WaitsUntilHeIsSteered) {
    WeaponGameplayController& weapon = Take("weapon_katana");
    int orders = 0;
    weapon.attacker.AttackOrdered.Add(&weapon, [&](IHittable*) { ++orders; });
    Mover().SetEnabled(false);  // as between the start of play and the player's first touch
    const Dummy& enemy = AddEnemy({0, 0, 1.5f});
    Pass(2);
    EXPECT_EQ(orders, 0);
    Mover().SetEnabled(true);
    Pass(1);
    EXPECT_TRUE(enemy.Died());
}

TEST_F(AutomaticAttackTest, WallsAndGlassStopABlade) {
    Take("weapon_katana");
    Dummy& enemy = AddEnemy({0, 0, 1.5f});
    for (const int layer : {8, layers::kGlass}) {
        const TableRow row(layer == 8 ? "a wall" : "glass");
        AddBox({0, 1, 0.8f}, {3, 2, 0.1f}, layer);
        Pass(2);
        EXPECT_FALSE(enemy.Died());
    }
    Pass(2);
    EXPECT_TRUE(enemy.Died());
}

// The hero throws no second shuriken at enemies whom the first one will kill.
TEST_F(AutomaticAttackTest, OneShurikenDealsWithThreeAndABetterOneWithSix) {
    const WeaponUpgradeKind& points = WeaponKindOf("weapon_shuriken").upgrades.front();
    IWeaponModification* const upgrade[] = {points.modifications.front().get()};
    for (const bool upgraded : {false, true}) {
        const TableRow row(upgraded ? "upgraded" : "as it is");
        WeaponGameplayController& weapon = Take("weapon_shuriken");
        if (upgraded) weapon.UpgradeWith(upgrade);
        int thrown = 0;
        weapon.attacker.ProjectileLaunched.Add(&weapon, [&](PlayerProjectile*) { ++thrown; });
        std::vector<Ref<EnemyFSM>> enemies{&AddEnemy({0, 0, 3}), &AddEnemy({2, 0, 4}), &AddEnemy({-1, 0, 6})};
        if (upgraded)
            for (const Vec3 place : {Vec3(-3, 0, 5), Vec3(-4, 0, 3), Vec3(-2, 0, 2)})
                enemies.push_back(&AddEnemy(place));
        EXPECT_LT(TimeUntil([&] {
                      return std::ranges::all_of(enemies, [](auto& enemy) { return enemy->Died(); });
                  }),
                  5);
        EXPECT_EQ(thrown, 1);
    }
}

TEST_F(AutomaticAttackTest, MustardSquirtsAtWhoeverItHits) {
    const ParticleSystem& stream =
        *Take("weapon_mustard").Object().Find("Nozzle")->GetComponent<ParticleSystem>();
    Pass(1);
    Dummy& enemy = AddEnemy({1.5f, 0, 1.5f}, 3);
    ASSERT_LT(TimeUntil([&] { return stream.IsPlaying(); }), 1);
    EXPECT_EQ(enemy.GetDamageable().Health(), 3) << "it is on its way";
    for (int tick = 0; tick < 90 && enemy.GetDamageable().Health() == 3; ++tick) {
        const Vec3 way = enemy.HitBone().Position() - stream.Object().Position();
        ASSERT_LT(Angle(SetY(way, 0), SetY(stream.Object().Forward(), 0)), 10);
        world.Tick();
    }
    EXPECT_LT(enemy.GetDamageable().Health(), 3);
    EXPECT_TRUE(std::ranges::any_of(world.FindAll<ParticleSystem>(), [&](const ParticleSystem* drops) {
        return drops->Object().Name() == "Splash" && !drops->Particles().empty() &&
               glm::distance(drops->Particles()[0].position, enemy.HitBone().Position()) < 1;
    }));
}

TEST_F(AutomaticAttackTest, FireComesOutOfTheBarrelWhereverItPoints) {
    const SceneObject& gun = Take("weapon_sleekhandawp").Object();
    Pass(1);
    AddEnemy({0, 0, 3});
    const ParticleSystem& fire = *gun.GetComponentInChildren<ParticleSystem>();
    ASSERT_LT(TimeUntil([&] { return !fire.Particles().empty(); }), 5);
    for (const Particle& spark : fire.Particles())
        EXPECT_LT(glm::distance(spark.position, fire.Object().Position()), 0.05f);
}

TEST_F(AutomaticAttackTest, ShadowBladesStrikeAsOftenAsTheirCardSays) {
    constexpr float kBreath = 0.45f;  // seconds; strikes of the same attack follow sooner
    const WeaponUpgradeKind& dance = WeaponKindOf("weapon_shadowblades").upgrades.front();
    for (const auto& [upgraded, strikes] : {std::pair(false, 3), std::pair(true, 5)}) {
        const TableRow row(upgraded ? "upgraded" : "as it is");
        WeaponGameplayController& weapon = Take("weapon_shadowblades");
        IWeaponModification* const upgrade[] = {dance.modifications.front().get()};
        if (upgraded) weapon.UpgradeWith(upgrade);
        std::vector<double> hits;
        Dummy& enemy = AddEnemy({0, 0, 1.2f}, 100);
        enemy.GetDamageable().EventDamage.Add(&enemy, [&](auto...) { hits.push_back(Time::Now()); });
        Pass(3);
        int first = 1;
        while (first < std::ssize(hits) && hits[first] - hits[first - 1] < kBreath) ++first;
        EXPECT_EQ(first, strikes);
    }
}

TEST_F(AutomaticAttackTest, ABetterChainStillThrowsOneHook) {
    const WeaponUpgradeKind& plates = WeaponKindOf("weapon_chain").upgrades.front();
    IWeaponModification* const upgrade[] = {plates.modifications.front().get()};
    Take("weapon_chain").UpgradeWith(upgrade);
    Pass(1);
    Dummy& enemy = AddEnemy({0, 0, 3}, 100);
    int hits = 0;
    enemy.GetDamageable().EventDamage.Add(&enemy, [&](auto...) { ++hits; });
    TimeUntil([&] { return hits > 0; });
    Pass(0.1f);
    EXPECT_EQ(hits, 1);
}

TEST_F(AutomaticAttackTest, AHammerWaitsUntilItGetsPastTheShield) {
    Take("weapon_hammer");
    Dummy& enemy = AddEnemy({0, 0, 1.2f});
    enemy.Object().AddComponent<NoHitToShield>();
    enemy.Object().SetRotation(Yaw(180));  // towards the hero
    EXPECT_GT(TimeUntil([&] { return AttackerModule::instance->Attacking(); }, 3), 3);
    enemy.Object().SetRotation(kNoRotation);
    Pass(1);
    EXPECT_TRUE(enemy.Died());
}

TEST_F(AutomaticAttackTest, ADuskWingThatGlancesOffWallsStrikesNoLessOften) {
    for (const float x : {-7.0f, 7.0f}) AddBox({x, 1, 0}, {0.5f, 3, 12});
    for (const float z : {-6.0f, 6.0f}) AddBox({0, 1, z}, {14, 3, 0.5f});
    const WeaponUpgradeKind& edge = WeaponKindOf("weapon_duskwing").upgrades.front();
    IWeaponModification* const upgrade[] = {edge.modifications.front().get()};
    int hits[2] = {};
    for (const bool upgraded : {false, true}) {
        WeaponGameplayController& weapon = Take("weapon_duskwing");
        if (upgraded) weapon.UpgradeWith(upgrade);
        Dummy& enemy = AddEnemy({0, 0, 3}, 1000);
        enemy.GetDamageable().EventDamage.Add(&enemy, [&](auto...) { ++hits[upgraded]; });
        Pass(20);
        Destroy(enemy.Object());
        Pass(2);
    }
    EXPECT_GT(hits[0], 5);
    EXPECT_GE(hits[1] * 3, hits[0] * 2);
}

TEST_F(AutomaticAttackTest, WhomAndWhenHeStrikes) {
    struct Situation {
        const char* what;
        void (*make)(Dummy& enemy);
        bool strikes;
    };
    AttackerModule& attacker = *AttackerModule::instance;
    const Situation situations[] = {
        {"an enemy is near", [](Dummy&) {}, true},
        {"the hero hides", [](Dummy&) { AttackerModule::instance->holdsFire = [] { return true; }; }, false},
        {"the hero is under a hatch", [](Dummy&) { TrapDoor::EventCharacterEntered(true); }, false},
        {"the hero is out of it again",
         [](Dummy&) {
             TrapDoor::EventCharacterEntered(true);
             TrapDoor::EventCharacterEntered(false);
         },
         true},
        {"play is stopped for a while", [](Dummy&) { Gameplay::Stop(); }, false},
        {"smoke hides the enemy", [](Dummy& enemy) { enemy.SetInSmoke(true); }, false},
        {"something deadly flies at the enemy",
         [](Dummy& enemy) { EnemyCollection::instance->AddToAlmostKilled(enemy); }, false},
        {"the enemy sleeps until the next part of the level", [](Dummy& enemy) { enemy.SetEnabled(false); },
         false},
    };
    Take("weapon_katana");
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        Pass(1.5f);
        Dummy& enemy = AddEnemy(kNear, 100);
        situation.make(enemy);
        int blows = 0;
        enemy.GetDamageable().EventDamage.Add(&enemy, [&](auto...) { ++blows; });
        Pass(1);
        EXPECT_EQ(blows > 0, situation.strikes);
        attacker.holdsFire = nullptr;
        TrapDoor::EventCharacterEntered(false);
        Gameplay::Resume();
    }
}

TEST_F(AutomaticAttackTest, WhatTakesHimAwayStopsTheBlowThatHeBegan) {
    struct Situation {
        const char* what;
        void (*happens)();
        bool strikes;
    };
    const Situation situations[] = {
        {"nothing", [] {}, true},
        {"a hatch takes the hero", [] { TrapDoor::EventCharacterEntered(true); }, false},
        {"the hero drops his weapon", [] { AttackerModule::instance->SetWeapon(nullptr); }, false},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        Take("weapon_katana");
        Pass(1);
        Dummy& enemy = AddEnemy(kNear, 100);
        ASSERT_LT(TimeUntil([&] { return AttackerModule::instance->Attacking(); }), 1);
        situation.happens();
        Pass(0.5f);
        EXPECT_EQ(enemy.GetDamageable().Health() < 100, situation.strikes);
        TrapDoor::EventCharacterEntered(false);
    }
}

TEST_F(AutomaticAttackTest, WhoIsDrawnToWhom) {
    struct Situation {
        const char* what;
        Vec3 enemy;
        bool ready, drawn;
    };
    const Situation situations[] = {
        {"an enemy whom the hero could strike", {0, 0, 2}, true, true},
        {"the hero has just struck", {0, 0, 2}, false, false},
        {"the hero stands before him already", {0, 0, 0.5f}, true, false},
        {"the enemy is far away", {0, 0, 6}, true, false},
        {"the enemy is on another floor", {0, 1.6f, 2}, true, false},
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

TEST_F(AutomaticAttackTest, BehindAWallABlowTakesLonger) {
    constexpr float kLonger = 3;
    WeaponGameplayController& weapon = Take("weapon_katana");
    auto slow = std::make_unique<ThroughWallsTargeting>();
    slow->hitTimeMultK = kLonger;
    WeaponTargetingSO throughWalls;
    throughWalls.targeting = std::move(slow);
    weapon.ApplyStatsModification(WeaponModifyType::WeaponTargeting,
                                  static_cast<const WeaponTargetingSO*>(&throughWalls));
    weapon.ApplyStatsModification(WeaponModifyType::ShootDistance, 4.0f);
    float seconds[2];
    for (const bool walled : {false, true}) {
        const TableRow row(walled ? "behind a wall" : "in the open");
        Pass(1.5f);
        if (walled) AddBox({0, 1, 0.7f}, {3, 2, 0.1f});
        AddEnemy(kNear, 100);
        TimeUntil([&] { return AttackerModule::instance->Attacking(); });
        seconds[walled] = TimeUntil([&] { return !AttackerModule::instance->Attacking(); });
    }
    EXPECT_NEAR(seconds[true], seconds[false] * kLonger, 0.05f);
}

// The pause between two throws begins when the hero has caught the boomerang.
TEST_F(AutomaticAttackTest, ABoomerangIsThrownAgainWhenItIsBackAndAMomentLater) {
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
