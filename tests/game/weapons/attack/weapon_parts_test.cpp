#include "engine/core/log_record.h"
#include "engine/render/mesh_renderer.h"
#include "game/base/math_ext.h"
#include "game/enemies/kinds/zombies.h"
#include "game/spare/play/ammo_data.h"
#include "game/weapons/attack/reloaders.h"
#include "game/weapons/attack/sequencers.h"
#include "game/weapons/attack/target_checkers.h"
#include "game/weapons/attack/wave_element.h"
#include "game/weapons/attack/weapon_modification.h"
#include "game/weapons/visuals/fading_shape.h"
#include "support/armed_hero_test.h"

namespace game {
namespace {

class WeaponPartsTest : public ArmedHeroTest {
protected:
    ~WeaponPartsTest() override { ZombieBaseFSM::standFirm.SetValue(false); }

    // Where the shots of one attack go, in degrees from the target; 999 for the one that goes to it.
    std::vector<float> Shots(WeaponMultipleAttackSequencer& sequencer) {
        std::vector<float> shots;
        Dummy& target = AddEnemy({10, 0, 0});
        const int atTarget =
            sequencer.EventAttackedAtTarget.Add(&target, [&](IHittable*) { shots.push_back(999); });
        const int aside = sequencer.EventAttackedAtDirection.Add(
            &target, [&](Vec3 way) { shots.push_back(std::round(Degrees(std::atan2(way.z, way.x)))); });
        Mover().StartRoutine(sequencer.AttackRoutine(kZero, &target));
        Pass(1);
        sequencer.EventAttackedAtTarget.Remove(atTarget);
        sequencer.EventAttackedAtDirection.Remove(aside);
        return shots;
    }
};

TEST_F(WeaponPartsTest, AFanHasItsMiddleAtTheTarget) {
    WeaponMultipleAttackSequencer sequencer;
    sequencer.shotSpreadAngle = 30;
    sequencer.bulletsPerShot = 3;
    EXPECT_EQ(Shots(sequencer), (std::vector<float>{-15, 999, 15}));
    sequencer.bulletsPerShot = 4;
    EXPECT_EQ(Shots(sequencer), (std::vector<float>{-15, -5, 999, 15}));
    sequencer.bulletsPerShot = 1;
    sequencer.shotsPerAttack = 3;
    sequencer.attackSpreadAngle = 40;
    EXPECT_EQ(Shots(sequencer).size(), 3u);
}

TEST_F(WeaponPartsTest, TwoKatanasStrikeFastUntilTheRhythmIsOverOrLost) {
    const auto secondsToReady = [](WeaponReloaderTwoKatanas& reloader) {
        float time = 0;
        for (; !reloader.IsReady(); time += Time::kTick) reloader.ReloadUpdate(Time::kTick);
        return time;
    };
    WeaponReloaderTwoKatanas reloader;
    reloader.cooldownFast = 0.2f;
    reloader.cooldownSlow = 1;
    reloader.maxTargets = 3;
    reloader.Init(Take("weapon_katana").attacker);
    for (const float expected : {0.2f, 0.2f, 1.0f, 0.2f}) {
        reloader.StartReload();
        EXPECT_NEAR(secondsToReady(reloader), expected, 0.03f);
    }
    for (float time = 0; time < 0.15f; time += Time::kTick) reloader.ReloadUpdate(Time::kTick);
    EXPECT_FALSE(reloader.IsReady()) << "he did not strike again in time";
    EXPECT_NEAR(secondsToReady(reloader), 1, 0.1f);
}

TEST_F(WeaponPartsTest, AWaveIsSeenWhereItStrikes) {
    WeaponGameplayController& weapon = Take("weapon_glowbrand");
    dynamic_cast<WeaponTargetCheckerBasic&>(*weapon.targetChecker).attackDistance = 2.6f;
    const auto& wave = dynamic_cast<WeaponWaveAttackElement&>(*weapon.attacker.attackElement);
    for (const float distance : {1.0f, 3.0f}) {
        Pass(1);
        AddEnemy({distance, 0, 0});
        Dummy& ahead = AddEnemy({0, 0, wave.splashDistance - 0.4f});
        float seen = 0;
        for (int tick = 0; tick < 90; ++tick, world.Tick())
            for (const FadingShape* light : world.FindAll<FadingShape>())
                seen = std::max(seen, light->GetComponent<MeshRenderer>()->WorldBounds().max.z);
        EXPECT_NEAR(seen, wave.splashDistance, 0.5f) << "he stood " << distance << " m away";
        EXPECT_TRUE(ahead.Died());
    }
}

TEST_F(WeaponPartsTest, ABoomerangWithoutATargetIsNotLost) {
    WeaponGameplayController& weapon = Take("weapon_duskwing");
    Pass(1);
    Dummy& enemy = AddEnemy({0, 0, 2});
    TimeUntil([&] { return AttackerModule::instance->Attacking(); });
    Destroy(enemy.Object());
    Pass(2);
    EXPECT_TRUE(weapon.reloader->IsReady());
}

TEST_F(WeaponPartsTest, ThroughWallsItReachesLessFar) {
    AddBox({0, 1, 1}, {6, 2, 0.2f});
    Dummy& enemy = AddEnemy({0, 0, 1.8f});
    auto half = std::make_unique<ThroughWallsTargeting>();
    half->attackDistanceReduceK = 2;
    WeaponTargetingSO throughWalls;
    throughWalls.targeting = std::move(half);
    WeaponTargetCheckerBasic checker;
    checker.attackDistance = 4;
    EXPECT_EQ(checker.FindPotentialTarget(kZero), nullptr);
    checker.ApplyStatsModification(WeaponModifyType::WeaponTargeting,
                                   static_cast<const WeaponTargetingSO*>(&throughWalls));
    EXPECT_EQ(checker.FindPotentialTarget(kZero), &enemy);
    EXPECT_FLOAT_EQ(checker.GetDistance(0), 2);
}

struct CountingModification final : IWeaponModification {
    int applied = 0, hits = 0;
    void OnUpgradeApply(WeaponGameplayController&) override { ++applied; }
    void OnProjectileLaunch(WeaponGameplayController&, PlayerProjectile*) override {}
    void OnHit(WeaponGameplayController&, PlayerProjectile*, IHittable*) override { ++hits; }
};

TEST_F(WeaponPartsTest, ModificationsHearOfHitsAndAnUpgradeMayReplaceTheWeaponsOwn) {
    CountingModification own, upgrade;
    WeaponGameplayController& weapon = Take("weapon_katana");
    weapon.upgrader->intrinsicMods = {&own};
    Pass(1);
    EXPECT_EQ(own.applied, 1);
    IWeaponModification* const upgrades[] = {&upgrade};
    weapon.UpgradeWith(upgrades);
    AddEnemy({0, 0, 1.2f});
    Pass(2);
    EXPECT_EQ(own.hits, 1);
    EXPECT_EQ(upgrade.hits, 1);

    WeaponGameplayController& next = Take("weapon_katana");
    next.upgrader->intrinsicMods = {&own};
    next.DisableIntrinsicMods();
    Pass(1);
    EXPECT_EQ(own.applied, 1);

    WeaponGameplayController& chain = Take("weapon_chain");
    chain.upgrader->intrinsicMods = {&own};
    Pass(1);
    EXPECT_EQ(own.applied, 2);
    chain.UpgradeWith(upgrades);
    AddEnemy({0, 0, 1.2f});
    Pass(1);
    EXPECT_EQ(own.hits, 1) << "its upgrade has taken its place";
    EXPECT_EQ(upgrade.hits, 2);
}

TEST_F(WeaponPartsTest, ATableSaysHowManyShotsAWeaponHas) {
    const WeaponsAmmoData table{{{"weapon_shuriken", {3, 5}}}};
    EXPECT_EQ(*table.GetAmmoInfoByWeaponId("weapon_shuriken"), (std::vector{3, 5}));
    EXPECT_EQ(table.GetAmmoInfoByWeaponId("weapon_katana"), nullptr);
}

TEST_F(WeaponPartsTest, WhomTheSymbiontPushesStaysBeforeTheWall) {
    SceneObject& wall = Create("wall");
    wall.SetPosition({0, 1, 3});
    wall.AddComponent<BoxCollider>([](BoxCollider& box) { box.SetSize({20, 2, 0.4f}); });
    wall.SetStatic(true);
    Dummy& enemy = AddEnemy({0, 0, 2}, 100);
    Take("weapon_blackgoosymbiont");
    ASSERT_LT(TimeUntil([&] { return enemy.Position().z > 2.1f; }), 5);
    Pass(1.5f);
    EXPECT_LT(enemy.Position().z, 2.8f);
}

TEST_F(WeaponPartsTest, ABlowIntoTheAirIsOnlyNoted) {
    LogRecord::Keep(true);
    DLog::shown = true;
    Take("weapon_katana").attacker.attackElement->AttackAtDirection(kZero, kForward);
    DLog::shown = false;
    const std::vector<LogMessage> log = LogRecord::Take();
    LogRecord::Keep(false);
    ASSERT_FALSE(log.empty());
    EXPECT_TRUE(log.back().text.ends_with("shouldn't be directional!")) << log.back().text;
}

TEST_F(WeaponPartsTest, AValueOfTheWrongKindIsRefused) {
    WeaponMultipleAttackSequencer sequencer;
    EXPECT_THROW(sequencer.ApplyStatsModification(WeaponModifyType::ShotsPerAttack, 2.0f), std::bad_any_cast);
    EXPECT_EQ(sequencer.shotsPerAttack, 1);
}

// The weapon's events during an attack that is stopped at some moment.
TEST_F(WeaponPartsTest, WhoeverHearsThatItBeganHearsThatItEnded) {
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
    Dummy& enemy = AddEnemy({0, 0, 1.2f}, 100);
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
TEST_F(WeaponPartsTest, ABladeHitsOnlyThoseZombiesThatHeLooksAt) {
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

}  // namespace
}  // namespace game
