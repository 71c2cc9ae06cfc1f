#include "game/weapons/modifications/explosion_mods.h"

#include "game/enemies/brain/module_kinds.h"
#include "game/weapons/modifications/shards_mod.h"
#include "game/weapons/modifications/upgrades_test.h"

// Upgrades with explosions: at the hit, out of a body, on a running enemy, and of shards.
namespace game {
namespace {

using BlastsTest = UpgradesTest;

TEST_F(BlastsTest, ABombGoesOffWhenItsTimeIsUpAndHurtsWhoStandsThere) {
    using namespace modifications;
    const Modification inABody = StickyBomb(), onARunner = PanicBomb();
    struct Situation {
        const char* what;
        Modification upgrade;
        float fuse;            // seconds
        float struck, beside;  // health that whom it hit and his neighbour lose
    };
    const Situation situations[] = {
        {.what = "at once, but whom it hit had his share", .upgrade = Explodes(2), .struck = 0, .beside = 1},
        {.what = "in a body",
         .upgrade = inABody,
         .fuse = SettingsOf<ExplosiveAndRecoilOnHitModSO>(inABody).detonationTime,
         .struck = 1,
         .beside = 1},
        {.what = "on a running enemy",
         .upgrade = onARunner,
         .fuse = SettingsOf<PanicAndExplosionOnHitModSO>(onARunner).detonationTime,
         .struck = 1,
         .beside = 1},
    };
    for (const Situation& now : situations) {
        const TableRow row(now.what);
        EnemyFSM& struck = AddAwake(kPlace);
        const EnemyFSM &beside = AddAwake(kBeside), &away = AddAwake(kPlace + kRight * 7.0f),
                       &stunned = AddGuard(kPlace - kRight * 1.3f, "enemy_johnny", kTough);
        const SceneObject& bomb = Strike(now.upgrade, struck).Object();
        if (now.fuse > 0) {
            Pass(now.fuse - 0.1f);
            EXPECT_EQ(Health(struck) + Health(beside), 2 * kTough) << "too early";
            Pass(0.2f);
            EXPECT_FALSE(bomb.ActiveSelf());
        }
        EXPECT_EQ(kTough - Health(struck), now.struck);
        EXPECT_EQ(kTough - Health(beside), now.beside);
        EXPECT_EQ(Health(stunned), kTough);
        EXPECT_EQ(Health(away), kTough);
    }
}

TEST_F(BlastsTest, AShotIntoAWallExplodesThere) {
    const EnemyFSM& enemy = AddAwake(kPlace);
    modifications::Explodes(2)->OnHit(weapon, &AddShot(kBeside), nullptr);
    EXPECT_EQ(Health(enemy), kTough - 1);
}

TEST_F(BlastsTest, GuardsComeToLookWithinItsNoise) {
    const Modification blast = modifications::Explodes(2);
    const float noise = SettingsOf<ExplosionOnHitModSO>(blast).explosionHeardRadius;
    EnemyFSM& struck = AddAwake(kPlace);
    const EnemyFSM &near = AddAwake(kPlace + kRight * (noise - 0.5f)),
                   &far = AddAwake(kPlace + kRight * (noise + 0.5f));
    Strike(blast, struck);
    EXPECT_EQ(near.Current(), near.HearMod());
    EXPECT_NE(far.Current(), far.HearMod());
}

TEST_F(BlastsTest, ARunningBombGoesOffAtOnceAtABoss) {
    EnemyFSM &boss = AddAwake(kPlace, "boss_tompson"), &beside = AddAwake(kBeside);
    Strike(modifications::PanicBomb(), boss);
    EXPECT_FALSE(boss.Stunned());
    EXPECT_EQ(Health(boss), kTough - 1);
    EXPECT_EQ(Health(beside), kTough - 1);
    world.Tick();
    EXPECT_FALSE(world.FindFirst<PlayerProjectile>());
}

TEST_F(BlastsTest, ABombInABodyThrowsItAwayAndIsGone) {
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
    const SceneObject& hips = enemy.GetSkinHost()->RootBone().Object();
    Kill(enemy);
    PlayerProjectile& knife = ThrowAlong(kKnife, -kForward, kPlace + kUp);
    const SceneObject& bomb = knife.Object();
    const Modification upgrade = modifications::StickyBomb();
    upgrade->OnHit(weapon, &knife, &enemy);
    Pass(SettingsOf<ExplosiveAndRecoilOnHitModSO>(upgrade).detonationTime - 0.05f);
    EXPECT_EQ(bomb.Position(), kPlace + kUp) << "it flies no farther";
    const Vec3 lies = hips.Position();
    EXPECT_TRUE(bomb.ActiveSelf());
    Pass(0.3f);
    EXPECT_GT(glm::distance(hips.Position(), lies), 0.5f);
    EXPECT_FALSE(bomb.ActiveSelf());
}

// --- shards

TEST_F(BlastsTest, ShardsFlyOnFromTheHit) {
    struct Situation {
        const char* what;
        int count;
        bool atSomebody;
        size_t fly;
    };
    for (const Situation& now : {Situation{"two", 2, false, 2},
                                 {"three, the middle one through whom they hit", 3, true, 3},
                                 {"of three at a wall none flies straight on", 3, false, 2},
                                 {"a single one", 1, true, 1}}) {
        const TableRow row(now.what);
        EnemyFSM& enemy = AddAwake(kPlace);
        const Modification upgrade = modifications::Shards(now.count);
        PlayerProjectile& shot = AddShot(kPlace);
        upgrade->OnHit(weapon, &shot, now.atSomebody ? &enemy : nullptr);
        Destroy(shot.Object());
        Pass(SettingsOf<ShardsGenerationModSO>(upgrade).appearDelay + 0.02f);
        EXPECT_EQ(world.FindAll<PlayerProjectile>().size(), now.fly);
        for (const PlayerProjectile* shard : world.FindAll<PlayerProjectile>()) EXPECT_TRUE(shard->Launched);
    }
}

TEST_F(BlastsTest, ShardsLookForSomebodyElse) {
    for (const bool explode : {false, true}) {
        const TableRow row(explode ? "exploding" : "plain");
        EnemyFSM &struck = AddAwake(kPlace), &aside = AddAwake(kPlace + Vec3(3, 0, -3)),
                 &next = AddAwake(kPlace + Vec3(2.7f, 0, -2.7f)), &back = AddAwake(kPlace + kForward * 2.0f);
        Strike(modifications::Shards(3, explode), struck);
        Pass(0.1f);
        EXPECT_TRUE(IsMarked(aside)) << "the hero turns to others";
        Pass(0.9f);
        EXPECT_EQ(Health(struck), kTough);
        EXPECT_LT(Health(aside), kTough);
        EXPECT_EQ(Health(next) < kTough, explode);
        EXPECT_EQ(Health(back), kTough);
    }
}

}  // namespace
}  // namespace game
