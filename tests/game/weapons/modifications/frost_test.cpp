#include "engine/animation/ragdoll.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "game/character/skin_host.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/weapons/modifications/freeze_mods.h"
#include "game/weapons/modifications/upgrades_test.h"

// Frostballs and snowy bombs.
namespace game {
namespace {

using FrostTest = UpgradesTest;

bool Frozen(const EnemyFSM& enemy) { return enemy.GetComponent<EnemyBuffHost>()->ContainsBuff(kFreezeBuff); }

TEST_F(FrostTest, GoesThroughAShield) {
    EnemyFSM& guard = AddAwake(kPlace, "enemy_withshield");
    Strike(modifications::Frost(), guard);
    EXPECT_EQ(Health(guard), kTough - 1);
}

TEST_F(FrostTest, WhomItKillsStiffensAndBurstsWhereHeLands) {
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
    Strike(modifications::Frost(), enemy);
    const EnemySkinHost& skin = *enemy.GetSkinHost();
    const auto& bone = skin.Ragdoll().Bodies().front();
    const float loose = bone->AngularDrag();
    Pass(0.15f);
    EXPECT_TRUE(skin.BodyRenderer().Enabled());
    EXPECT_GT(bone->AngularDrag(), loose + 3);
    EXPECT_TRUE(PassUntil([&] { return !skin.BodyRenderer().Enabled(); }, 3));
    EXPECT_FALSE(enemy.TryGetRagdoll()->CanBodyBeSeen());
}

TEST_F(FrostTest, WhomASnowballKillsFliesWithIt) {
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
    PlayerProjectile& ball = AddShot(kPlace);
    ball.SetConstantFlightDirection(kRight);
    const Modification frost = modifications::Frost();
    frost->OnHit(weapon, &ball, &enemy);
    Pass(0.3f);
    EXPECT_GT(enemy.GetSkinHost()->RootBone().Object().Position().x, 0.4f);
}

TEST_F(FrostTest, AnIceBombFreezesAllAroundButBossesAndGold) {
    struct Situation {
        const char* what;
        const char* kind;
        float health, lost;
        bool freezes, othersFreeze;
    };
    const Situation situations[] = {
        {.what = "a guard", .kind = "enemy_johnny", .health = 2, .freezes = true, .othersFreeze = true},
        {.what = "an armoured one is hurt as well",
         .kind = "enemy_heavyjohnny",
         .health = 3,
         .lost = 1,
         .freezes = true,
         .othersFreeze = true},
        {.what = "a weak zombie", .kind = "enemy_zombie", .health = 1, .freezes = true, .othersFreeze = true},
        {.what = "a boss is hurt instead",
         .kind = "boss_tompson",
         .health = 3,
         .lost = 1,
         .othersFreeze = true},
        {.what = "a weak boss takes all the ice", .kind = "boss_tompson", .health = 1, .freezes = true},
        {.what = "gold", .kind = "enemy_goldenrunner", .health = 3, .lost = 1},
    };
    for (const Situation& now : situations) {
        const TableRow row(now.what);
        EnemyFSM& struck = AddAwake(kPlace, now.kind, now.health);
        const EnemyFSM &beside = AddAwake(kBeside), &boss = AddAwake(kPlace - kRight * 1.3f, "boss_tompson");
        Strike(modifications::IceBomb(), struck);
        EXPECT_EQ(now.health - Health(struck), now.lost);
        EXPECT_EQ(Frozen(struck), now.freezes);
        EXPECT_EQ(Frozen(beside), now.othersFreeze);
        EXPECT_FALSE(Frozen(boss));
    }
}

TEST_F(FrostTest, WhoIsFrozenBreaksAndFreezesNewcomersOnly) {
    const Modification bomb = modifications::IceBomb();
    const float seconds = SettingsOf<IceBombModeSO>(bomb).enemyFreezeBuff.existTime;
    EnemyFSM& struck = AddAwake(kPlace, "enemy_johnny", 3);
    const EnemyFSM& neighbour = AddAwake(kPlace - kRight * 1.3f);
    Strike(bomb, struck);
    Pass(seconds * 0.75f);
    const EnemyFSM& newcomer = AddAwake(kBeside);
    Strike(bomb, struck);
    EXPECT_EQ(Health(struck), 2);
    EXPECT_TRUE(Frozen(newcomer));
    Pass(seconds * 0.3f);
    EXPECT_FALSE(Frozen(struck));
    EXPECT_FALSE(Frozen(neighbour));
    EXPECT_TRUE(Frozen(newcomer));
}

}  // namespace
}  // namespace game
