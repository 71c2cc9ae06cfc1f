
#include "engine/animation/aim_solver.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "game/base/math_ext.h"
#include "game/core/units/breakable.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/enemies/modules/spray_attack.h"
#include "game/projectiles/bullets.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "support/fight_test.h"
#include "support/targets.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"

// Bullets and sprays of enemies: who sees and hears them, and where they go.
namespace game {
namespace {

class ShotsTest : public FightTest {};

TEST_F(ShotsTest, OneSeesWhoFires) {
    for (const char* kind :
         {"enemy_johnny", "enemy_johnny_icebase", "enemy_bouncer", "enemy_deckhand", "enemy_sniper",
          "enemy_withshield", "enemy_mortar", "boss_tesla", "robot_yellow"}) {
        const TableRow row(kind);
        PutHero({0, 0, 4});
        SceneObject& guard = AddEnemy(kind, kZero).Object();
        const auto flashes = [&] {
            return std::ranges::any_of(
                guard.GetComponentsInChildren<ParticleSystem>(),
                [](const ParticleSystem* flash) { return !flash->Particles().empty(); });
        };
        ASSERT_TRUE(PassUntil(flashes, 4));
        const LineRenderer* trace = guard.GetComponentInChildren<LineRenderer>(true);
        EXPECT_TRUE(!trace || trace->Enabled()) << "what hits at once leaves a trace";
    }
}

TEST_F(ShotsTest, AGunPointsAtTheHeroUntilItsOwnerIsStunned) {
    PutHero({0, 0, 4});
    EnemyFSM& guard = AddGuard(kZero);
    AimSolver& aim = guard.GetSkinHost()->Aimer();
    ASSERT_TRUE(PassUntil([&] { return aim.Enabled(); }, 2));
    PutHero({1, 0, 3});
    Pass(0.1f);
    EXPECT_LT(glm::distance(aim.Target().Position(), PlayerTargetUnit::instance->HitBone().Position()), 0.1f);
    guard.Stun(HitType::Indirect, kZero);
    EXPECT_FALSE(aim.Enabled());
}

TEST_F(ShotsTest, AFightIsHeardByWhoeverStandsNear) {
    PutHero({0, 0, 4});
    AddGuard(kZero);
    const EnemyFSM& other = AddGuard({1.5f, 0, -0.5f}, 180);
    Pass(1);
    ASSERT_TRUE(OnHisRound(other));
    EXPECT_TRUE(PassUntil([&] { return Investigates(other); }, 20));
}

TEST_F(ShotsTest, ASniperAimsAheadOfWhoRuns) {
    constexpr float kAhead = 6;  // degrees
    for (const float side : {0.0f, 1.0f, -1.0f}) {
        const TableRow row(side == 0  ? "he stands"
                           : side > 0 ? "he runs to the right"
                                      : "he runs to the left");
        PutHero({0, 0, 8});
        AddEnemy("enemy_sniper", kZero);
        Pass(0.7f);
        if (side != 0) {
            Touch();
            world.Tick();
            Drag({side * 0.3f, 0});
        }
        ASSERT_TRUE(PassUntil([&] { return !Flying<BulletProjectile>().empty(); }, 2));
        const BulletProjectile& bullet = *Flying<BulletProjectile>().front();
        const float ahead = DeltaAngle(YawAlong(ToXZ(hero.Position() - bullet.Object().Position())),
                                       YawAlong(ToXZ(bullet.GetFlightDirection())));
        EXPECT_NEAR(ahead, side * kAhead, 4);
        LetGo();
        Pass(0.3f);
    }
}

TEST_F(ShotsTest, AShotBreaksTheWindowBeforeTheHero) {
    PutHero({0, 0, 4});
    Pane& pane = AddBox({0, 1, 2}, {2, 2, 0.1f}, layers::kGlass).AddComponent<Pane>();
    pane.only = BreakSource::FromShooting;
    AddGuard(kZero);
    EXPECT_TRUE(PassUntil([&] { return hits_ > 0; }, 2));
    EXPECT_TRUE(pane.Broken());
}

// Past a corner, an enemy may see the hero while his bullets still hit the wall.
TEST_F(ShotsTest, WhoShootsBulletsGoesOnRoundACornerUntilTheyReachTheHero) {
    AddBox({-3.6f, 1.5f, 2.5f}, {6, 3, 0.3f});
    PutHero({-0.9f, 0, 1.5f});
    for (const char* kind :
         {"enemy_johnny_icebase", "enemy_heavyjohnny", "enemy_bouncer", "enemy_deckhand"}) {
        const TableRow row(kind);
        hits_ = 0;
        EnemyFSM& guard = AddEnemy(kind, {0.3f, 0, 8}, 180);
        world.Tick(2);
        dynamic_cast<HearingEnemyFSM&>(guard).HearGuaranteed(hero.Position());
        EXPECT_TRUE(PassUntil([&] { return hits_ > 0; }, 6));
    }
}

// --- bursts and volleys

TEST_F(ShotsTest, ABurstSparesWhoStandsBeforeItsMuzzle) {
    for (const float distance : {0.8f, 1.5f}) {
        const TableRow row(std::to_string(distance) + " metres away");
        PutHero({0, 0, distance});
        AddEnemy("enemy_johnny_icebase", kZero);
        hits_ = 0;
        Pass(3);
        EXPECT_EQ(hits_ > 0, distance > 1);
    }
}

TEST_F(ShotsTest, ABurstEndsWithItsShooter) {
    PutHero({0, 0, 14});
    EnemyFSM& shooter = AddEnemy("enemy_johnny_icebase", {0, 0, 10});
    ASSERT_TRUE(PassUntil([&] { return !Flying<BulletProjectile>().empty(); }, 3));
    Kill(shooter);
    const size_t flying = Flying<BulletProjectile>().size();
    Pass(0.5f);
    EXPECT_LE(Flying<BulletProjectile>().size(), flying);
}

// The bullets start inside the shooter's body, and are hidden until they leave the gun.
TEST_F(ShotsTest, AVolleyIsSeenOnceItHasLeftTheGun) {
    PutHero({0, 0, 5});
    const EnemyFSM& shooter = AddEnemy("enemy_bouncer", kZero);
    ASSERT_TRUE(PassUntil([&] { return !Flying<BulletProjectile>().empty(); }, 5));
    bool seen = false;
    for (int tick = 0; tick < 20; ++tick, world.Tick())
        for (const BulletProjectile* bullet : world.ActiveScene().FindAll<BulletProjectile>()) {
            if (!bullet->immediateDisableRenderers.front()->Enabled()) continue;
            EXPECT_GT(glm::distance(bullet->Object().Position(), shooter.Position() + kUp * 1.5f), 0.7f);
            seen = true;
        }
    EXPECT_TRUE(seen);
}

TEST_F(ShotsTest, AVolleyPassesTheKnifeInItsShooter) {
    PutHero({0, 0, 5});
    EnemyFSM& shooter = AddEnemy("enemy_bouncer", kZero);
    shooter.GetDamageable().SetHealth(9);
    world.Tick();
    Instantiate(kKnife).GetComponent<PlayerProjectile>()->LaunchToTarget({0, 1, 4}, &shooter, 1);
    ASSERT_TRUE(PassUntil([&] { return shooter.GetDamageable().Health() < 9; }, 1));
    ASSERT_EQ(hits_, 0);
    EXPECT_TRUE(PassUntil([&] { return hits_ > 0; }, 5));
}

TEST_F(ShotsTest, FoamOfWhoIsSlowedCrawls) {
    float reach[2]{};
    for (const bool slowed : {false, true}) {
        const TableRow row(slowed ? "slowed" : "as usual");
        PutHero({0, 0, 4});
        EnemyFSM& cleaner = AddEnemy("enemy_cleaner", kZero);
        Pass(0.05f);
        EnemySlowBuff slime;
        slime.existTime = 60;
        if (slowed) cleaner.GetComponent<EnemyBuffHost>()->AddBuff(slime);
        const auto& foam = *cleaner.GetComponent<SprayAttackModFSM>()->shootVfx;
        ASSERT_TRUE(PassUntil([&] { return !foam.Particles().empty(); }, 2));
        Pass(0.2f);
        for (const Particle& drop : foam.Particles())
            reach[slowed] = std::max(reach[slowed], drop.position.z);
    }
    EXPECT_LT(reach[true], 0.8f * reach[false]);
}

}  // namespace
}  // namespace game
