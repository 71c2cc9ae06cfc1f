#include "engine/animation/aim_solver.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/renderer.h"
#include "game/character/held_weapon.h"
#include "game/character/skin_host.h"
#include "game/enemies/bosses/bossable.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/enemies/modules/cone_attack.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/zombie_exploder_attack.h"
#include "game/projectiles/bullets.h"
#include "game/projectiles/grenades.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "support/guarded_floor.h"
#include "support/silent_sounds.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"

namespace game {
namespace {

class AttacksTest : public GuardedFloor {
protected:
    template <typename T>
    int Count() {
        return static_cast<int>(world.ActiveScene().FindAll<T>(true).size());
    }
    float Lost() { return Stats().HealthMax() - Stats().Health(); }
};

TEST_F(AttacksTest, ABurstEndsWithItsShooter) {
    PutHero({0, 0, 14});
    EnemyFSM& shooter = AddEnemy("enemy_johnny_icebase", {0, 0, 10});
    ASSERT_TRUE(PassUntil([&] { return Count<BulletProjectile>() > 0; }, 3));
    Kill(shooter);
    const int flying = Count<BulletProjectile>();
    Pass(0.5f);
    EXPECT_LE(Count<BulletProjectile>(), flying);
}

// Past a corner, an enemy may see the hero while his bullets still hit the wall.
TEST_F(AttacksTest, WhoShootsBulletsGoesOnRoundACornerUntilTheyReachTheHero) {
    AddBox({-3.6f, 1.5f, 2.5f}, {6, 3, 0.3f});
    PutHero({-0.9f, 0, 1.5f});
    for (const char* kind :
         {"enemy_johnny_icebase", "enemy_heavyjohnny", "enemy_bouncer", "enemy_deckhand"}) {
        SCOPED_TRACE(kind);
        Stats().AddHealthArmorMax();
        EnemyFSM& guard = AddEnemy(kind, {0.3f, 0, 8}, 180);
        world.Tick(2);
        dynamic_cast<HearingEnemyFSM&>(guard).HearGuaranteed(hero.Position());
        EXPECT_TRUE(PassUntil([&] { return Lost() > 0; }, 6));
        Destroy(guard.Object());
        world.Tick();
    }
}

TEST_F(AttacksTest, AConeStaysRedWhileItsOwnerIsHitAgainAndAgain) {
    PutHero({0, 0, 5});
    EnemyFSM& guard = AddEnemy("enemy_johnny", kZero);
    auto& attack = *guard.GetComponent<ConeAttackModFSM>();
    const auto isRed = [&] { return attack.cone->renderer->SharedMaterial() == attack.aggro; };
    ASSERT_TRUE(PassUntil(isRed, 2));
    for (int tick = 0; tick < 40; ++tick, world.Tick()) {
        if (tick % 8 == 0) attack.Interrupt();
        EXPECT_TRUE(isRed()) << tick;
    }
    PutHero({0, 0, -9});
    EXPECT_TRUE(PassUntil([&] { return !isRed(); }, 6));
}

TEST_F(AttacksTest, NoConeStaysRedOnceNobodyIsThere) {
    int turnedRed = 0;
    for (const EnemyKind* kind : EnemyKinds()) {
        PutHero({0, 0, 4});
        SceneObject& enemy = Place(*kind, kZero);
        world.Tick(2);
        if (IBossable* boss = enemy.GetComponent<IBossable>()) boss->StartFight();
        const auto* attack = enemy.GetComponent<ConeAttackModFSM>();
        const auto isRed = [&] { return attack->cone->renderer->SharedMaterial() == attack->aggro; };
        if (attack && attack->cone && PassUntil(isRed, 3)) {
            ++turnedRed;
            UnitsManager::instance->RemoveUnit(*PlayerTargetUnit::instance);
            EXPECT_TRUE(PassUntil([&] { return !isRed(); }, 15)) << kind->prefab.name;
            UnitsManager::instance->AddUnit(*PlayerTargetUnit::instance);
        }
        Destroy(enemy);
        Pass(0.1f);
        Stats().AddHealthArmor(10, 0);
    }
    EXPECT_GT(turnedRed, 15);
}

// The bullets start inside the shooter's body, and are hidden until they leave the gun.
TEST_F(AttacksTest, AVolleyIsSeenOnceItHasLeftTheGun) {
    PutHero({0, 0, 5});
    const EnemyFSM& shooter = AddEnemy("enemy_bouncer", kZero);
    ASSERT_TRUE(PassUntil([&] { return Count<BulletProjectile>() > 0; }, 5));
    bool seen = false;
    for (int tick = 0; tick < 20; ++tick, world.Tick())
        for (const BulletProjectile* bullet : world.ActiveScene().FindAll<BulletProjectile>()) {
            if (!bullet->immediateDisableRenderers.front()->Enabled()) continue;
            EXPECT_GT(glm::distance(bullet->Object().Position(), shooter.Position() + kUp * 1.5f), 0.7f);
            seen = true;
        }
    EXPECT_TRUE(seen);
}

TEST_F(AttacksTest, AVolleyPassesTheKnifeInItsShooter) {
    PutHero({0, 0, 5});
    EnemyFSM& shooter = AddEnemy("enemy_bouncer", kZero);
    shooter.GetDamageable().SetHealth(9);
    world.Tick();
    Instantiate(kKnife).GetComponent<PlayerProjectile>()->LaunchToTarget({0, 1, 4}, &shooter, 1);
    ASSERT_TRUE(PassUntil([&] { return shooter.GetDamageable().Health() < 9; }, 1));
    ASSERT_EQ(Lost(), 0);
    EXPECT_TRUE(PassUntil([&] { return Lost() > 0; }, 5));
}

TEST_F(AttacksTest, WhoIsSlowedHitsHalfAsOften) {
    constexpr int kEnoughToJudge = 4;
    EnemySlowBuff slime;
    slime.existTime = 60;
    ProtectHero();
    const auto hitsOf = [&](const EnemyKind& kind, bool slowed) {
        PutHero(kZero);
        SceneObject& enemy = Place(kind, {0, 0, 5}, 180);
        world.Tick(2);
        if (IBossable* boss = enemy.GetComponent<IBossable>()) boss->StartFight();
        if (slowed) enemy.GetComponent<EnemyBuffHost>()->AddBuff(slime);
        hits_ = 0;
        Pass(12);
        Destroy(enemy);
        Pass(2);  // until nothing that the enemy has left behind hurts any more
        return hits_;
    };
    for (const EnemyKind* kind : EnemyKinds()) {
        const std::string& name = kind->prefab.name;
        // Streams and poison hurt a hero as often when the enemy is slowed, and a turret can't be slowed.
        if (name == "enemy_cleaner" || name == "boss_toxic" || name == "boss_ice" || name == "turret")
            continue;
        if (const int usual = hitsOf(*kind, false); usual >= kEnoughToJudge)
            EXPECT_LT(hitsOf(*kind, true), 0.8f * static_cast<float>(usual)) << name;
    }
}

TEST_F(AttacksTest, AThrowerNeverHoldsMoreThanOneGrenade) {
    PutHero({0, 0, 14});
    EnemyFSM& thrower = AddEnemy("enemy_demolition", {0, 0, 10});
    bool hurt = false;
    for (int i = 0; i < 12 * Time::kTicksPerSecond; ++i) {
        hurt |= Lost() > 0;
        Stats().AddHealthArmor(10, 0);
        world.Tick();
        ASSERT_LE(thrower.Object().GetComponentsInChildren<GrenadeBase>(true).size(), 1u);
    }
    EXPECT_TRUE(hurt);
}

TEST_F(AttacksTest, TheBombThatGrowsInAHandGoesWithItsThrower) {
    PutHero({0, 0, 14});
    EnemyFSM& thrower = AddEnemy("enemy_demolition", {0, 0, 10});
    const auto held = [&] { return thrower.Object().GetComponentInChildren<GrenadeBase>(true); };
    ASSERT_TRUE(PassUntil([&] { return held() != nullptr; }, 5));
    Pass(0.2f);
    Kill(thrower);
    Pass(1.5f);
    ASSERT_TRUE(held());
    EXPECT_LT(held()->Object().LocalScale().x, 0.01f);
}

TEST_F(AttacksTest, AGrenadeStaysInTheHandUntilItFliesFromThere) {
    PutHero({0, 0, 14});
    EnemyFSM& thrower = AddEnemy("enemy_demolition", {0, 0, 10});
    const auto held = [&] { return thrower.Object().GetComponentInChildren<GrenadeBase>(true); };
    ASSERT_TRUE(PassUntil([&] { return held() != nullptr; }, 5));
    const Ref<GrenadeBase> grenade = held();
    Vec3 before{0};
    for (int i = 0; !grenade->Launched; ++i) {
        ASSERT_LT(i, 5 * Time::kTicksPerSecond);
        ASSERT_LT(glm::length(grenade->Object().LocalPosition()), 0.05f) << "after " << i << " ticks";
        before = grenade->Object().Position();
        if (i < 45) thrower.GetComponent<Rigidbody>()->SetVelocity({0, 0, -4});  // the thrower is pushed
        world.Tick();
    }
    EXPECT_LT(thrower.Object().Position().z, 9);
    EXPECT_LT(glm::distance(grenade->Object().Position(), before), 0.25f);
}

TEST_F(AttacksTest, NobodyFoldsUpToAimAtHim) {
    int aimed = 0;
    for (const EnemyKind* kind : EnemyKinds()) {
        SceneObject& enemy = Place(*kind, kZero);
        const EnemySkinHost* skin = enemy.GetComponent<EnemySkinHost>();
        float most = 0;
        for (int i = 0; skin && i < 3 * Time::kTicksPerSecond; ++i) {
            PutHero({0, 0, i < 135 ? 5 : 0.8f});
            Stats().AddHealthArmor(10, 0);
            if (skin->Aimer().Enabled()) most = std::max(most, Angle(skin->HitBone().Rotation() * kUp, kUp));
            world.Tick();
        }
        EXPECT_LT(most, 60) << kind->prefab.name;
        aimed += most > 0;
        Destroy(enemy);
        Pass(0.1f);
    }
    EXPECT_GT(aimed, 10);
}

TEST_F(AttacksTest, ZombiesBiteWhoeverIsNear) {
    PutHero({0, 0, 4});
    Gameplay::going = false;
    const EnemyFSM& zombie = AddEnemy("enemy_zombie", {0, 0, 10});
    Pass(0.1f);
    EXPECT_FALSE(zombie.GetTargeting()->GetTarget()) << "play has not begun";
    Gameplay::going = true;
    EXPECT_TRUE(PassUntil([&] { return Lost() > 0; }, 15));
}

TEST_F(AttacksTest, AnExploderWarnsAndBursts) {
    PutHero({0, 0, 4});
    EnemyFSM& exploder = AddEnemy("enemy_zombieexploder", {0, 0, 7});
    ASSERT_TRUE(
        PassUntil([&] { return exploder.GetComponent<ZombieExploderAttackModFsm>()->IsAttacking(); }, 10));
    Pass(0.5f);
    EXPECT_FALSE(exploder.Died());
    const ZombieExploderAttackModFsm& attack = *exploder.GetComponent<ZombieExploderAttackModFsm>();
    EXPECT_GT(attack.attackVisualization->Object().LocalScale().x, 1) << "a disc grows";
    PutHero({30, 0, 30});  // the hero gets away before the explosion
    EXPECT_TRUE(PassUntil([&] { return exploder.Died(); }, 3));
    Pass(0.5f);
    EXPECT_EQ(Lost(), 0);
}

TEST_F(AttacksTest, ARoundCanBeExchangedForAShorterOne) {
    PutHero({-50, 0, -50});
    EnemyFSM& guard = AddGuard({0, 0, 0}, 0, {{0, 0, 0}, {0, 0, 2}, {0, 0, 4}});
    ASSERT_TRUE(PassUntil([&] { return guard.Position().z > 2.5f; }));
    guard.GetComponent<PatrolModFSM>()->SetNewPoints({{5, 0, 4}}, false);
    EXPECT_TRUE(PassUntil([&] { return glm::distance(guard.Position(), Vec3(5, 0, 4)) < 0.4f; }));
    Pass(3);
    EXPECT_LT(glm::distance(guard.Position(), Vec3(5, 0, 4)), 0.4f) << "he stands there";
}

TEST_F(AttacksTest, PlayMayBeStoppedTwiceAndGoesOnAfterwards) {
    PutHero({-50, 0, -50});
    HearingEnemyFSM& guard = dynamic_cast<HearingEnemyFSM&>(AddGuard(kZero));
    Pass(0.1f);
    guard.HearGuaranteed({8, 0, 0});
    ASSERT_TRUE(PassUntil([&] { return guard.Position().x > 1; }));
    Gameplay::going = false;
    Gameplay::EventStopped();
    Gameplay::EventStopped();
    const Vec3 stood = guard.Position();
    Pass(1);
    EXPECT_LT(glm::distance(guard.Position(), stood), 0.05f);
    Gameplay::going = true;
    Gameplay::EventResumed();
    EXPECT_TRUE(PassUntil([&] { return guard.Position().x > stood.x + 2; }, 5));
}

TEST_F(AttacksTest, ABossStandsWhilePlayIsStopped) {
    for (const char* kind : {"boss_mini", "boss_tesla", "robot_yellow"}) {
        SCOPED_TRACE(kind);
        PutHero({0, 0, 6});
        const EnemyFSM& boss = AddEnemy(kind, kZero);
        ASSERT_TRUE(PassUntil([&] { return Attacks(boss) && boss.Position().z > 0.2f; }, 5));
        Gameplay::Stop();
        Pass(0.1f);
        const Vec3 stood = boss.Position();
        Pass(1);
        EXPECT_LT(glm::distance(boss.Position(), stood), 0.05f);
        Gameplay::Resume();
        EXPECT_TRUE(PassUntil([&] { return glm::distance(boss.Position(), stood) > 0.3f; }, 5));
        Destroy(boss.Object());
        Pass(0.1f);
    }
}

TEST_F(AttacksTest, ABossWhoSeesTheHeroForATickStaysOnHisRound) {
    PutHero({0, 0, 4});
    const EnemyFSM& boss = AddEnemy("boss_mini", kZero, 0, {{0, 0, 8}, kZero});
    ASSERT_TRUE(PassUntil([&] { return Sees(boss); }, 5));
    PutHero({0, 0, -40});
    EXPECT_TRUE(PassUntil([&] { return boss.Position().z > 6; }, 15));
}

TEST_F(AttacksTest, WhatFiresWithoutPauseIsSilentWhilePlayIsStopped) {
    const std::pair<const char*, AudioPlace> kLoud[] = {{"enemy_cleaner", AudioPlace::Boss_Acid_Attack},
                                                        {"boss_mini", AudioPlace::MiniBoss_Shoot},
                                                        {"robot_green", AudioPlace::MiniBoss_Shoot}};
    const SilentSounds sounds({AudioPlace::Boss_Acid_Attack, AudioPlace::MiniBoss_Shoot});

    for (const auto& [kind, sound] : kLoud) {
        SCOPED_TRACE(kind);
        const auto isHeard = [&] { return sounds.IsHeard(sound); };
        PutHero({0, 0, 4});
        SceneObject& enemy = AddEnemy(kind, kZero).Object();
        ASSERT_TRUE(PassUntil(isHeard, 8));
        Gameplay::Stop();
        Pass(0.1f);
        EXPECT_FALSE(isHeard());
        Stats().AddHealthArmor(10, 0);
        Gameplay::Resume();
        EXPECT_TRUE(PassUntil(isHeard, 8));
        Destroy(enemy);
        Pass(0.1f);
        EXPECT_FALSE(isHeard());
    }
}

TEST_F(AttacksTest, ABlowMakesWhoeverNoticesItCallOutOnce) {
    const SilentSounds sounds({AudioPlace::Enemy_Spot});
    const auto calls = [&] { return sounds.Count(AudioPlace::Enemy_Spot); };

    PutHero({0, 0, 6});
    EnemyFSM& boss = AddEnemy("boss_tesla", kZero);
    ASSERT_TRUE(PassUntil([&] { return Attacks(boss); }, 5));
    Pass(1.1f);
    ASSERT_EQ(calls(), 0);
    HeldWeapon::id = "weapon_pistol";
    HeldWeapon::hitType = HitType::Projectile;
    boss.GetHit(HitType::Projectile, PlayerTargetUnit::instance.Get(), 0.1f, -kForward);
    EXPECT_EQ(calls(), 1);
    HeldWeapon::id.clear();
    Destroy(boss.Object());
    Pass(1.1f);

    PutHero({-50, 0, -50});
    AddGuard(kZero);
    EnemyFSM& victim = AddGuard(kForward * 5.0f);
    Pass(0.5f);
    ASSERT_EQ(calls(), 0);
    NoiseTransmitter::RaiseNoise(kForward * 1.8f);
    Kill(victim);
    Pass(0.3f);
    EXPECT_EQ(calls(), 1) << "and then he sees the body";
}

}  // namespace
}  // namespace game
