#include "engine/animation/aim_solver.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/held_weapon.h"
#include "game/character/skin_host.h"
#include "game/enemies/bosses/bossable.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/enemies/modules/cone_attack.h"
#include "support/fight_test.h"
#include "support/silent_sounds.h"

// What all enemies who attack have in common.
namespace game {
namespace {

class AttacksTest : public FightTest {};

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
        const TableRow row(kind->prefab.name);
        PutHero({0, 0, 4});
        SceneObject& enemy = Place(*kind, kZero);
        world.Tick(2);
        if (IBossable* boss = enemy.GetComponent<IBossable>()) boss->StartFight();
        const auto* attack = enemy.GetComponent<ConeAttackModFSM>();
        const auto isRed = [&] { return attack->cone->renderer->SharedMaterial() == attack->aggro; };
        if (attack && attack->cone && PassUntil(isRed, 3)) {
            ++turnedRed;
            UnitsManager::instance->RemoveUnit(*PlayerTargetUnit::instance);
            EXPECT_TRUE(PassUntil([&] { return !isRed(); }, 15));
            UnitsManager::instance->AddUnit(*PlayerTargetUnit::instance);
        }
    }
    EXPECT_GT(turnedRed, 15);
}

TEST_F(AttacksTest, WhoIsSlowedHitsHalfAsOften) {
    constexpr int kEnoughToJudge = 4;
    EnemySlowBuff slime;
    slime.existTime = 60;
    const auto hitsOf = [&](const EnemyKind& kind, bool slowed) {
        const TableRow row(kind.prefab.name + (slowed ? ", slowed" : ""));
        PutHero(kZero);
        SceneObject& enemy = Place(kind, {0, 0, 5}, 180);
        world.Tick(2);
        if (IBossable* boss = enemy.GetComponent<IBossable>()) boss->StartFight();
        if (slowed) enemy.GetComponent<EnemyBuffHost>()->AddBuff(slime);
        hits_ = 0;
        Pass(30);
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

TEST_F(AttacksTest, NobodyFoldsUpToAimAtHim) {
    int aimed = 0;
    for (const EnemyKind* kind : EnemyKinds()) {
        const TableRow row(kind->prefab.name);
        SceneObject& enemy = Place(*kind, kZero);
        const EnemySkinHost* skin = enemy.GetComponent<EnemySkinHost>();
        float most = 0;
        for (int i = 0; skin && i < 3 * Time::kTicksPerSecond; ++i) {
            PutHero({0, 0, i < 135 ? 5 : 0.8f});
            if (skin->Aimer().Enabled()) most = std::max(most, Angle(skin->HitBone().Rotation() * kUp, kUp));
            world.Tick();
        }
        EXPECT_LT(most, 60);
        aimed += most > 0;
    }
    EXPECT_GT(aimed, 10);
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
