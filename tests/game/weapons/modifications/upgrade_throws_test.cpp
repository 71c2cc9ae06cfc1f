/*
 * Checks upgrades that move bodies or shots: the chain hook, the whirlwind, bombs, shards and a
 * wide swing. Where the shot itself matters, a test makes it by hand and calls the upgrade's hooks
 * in order, OnProjectileLaunch before OnHit, because the hook's wire appears at launch and the hit
 * decides what becomes of it. Then time passes in short steps, and distances to the hero, health
 * and stun are compared at each stage.
 */
#include "engine/animation/animator.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/skin_host.h"
#include "game/level_content/minigames/wire.h"
#include "game/weapons/modifications/upgrade_hits.h"

namespace game {
namespace {

using modifications::Modification;

// Finds the zone among the hero's children by name. The result of the search is used without a
// check, so the zone must exist by then; the test calls this only after a whirlwind has struck and
// the world has ticked.
const Renderer& ZoneUnder(const SceneObject& hero) {
    const auto parts = hero.GetComponentsInChildren<MeshRenderer>();
    return **std::ranges::find_if(
        parts, [](const MeshRenderer* part) { return part->Object().Name() == "Glowbrand zone"; });
}

TEST_F(UpgradeHitsTest, AHookDragsEverybodyNearAndFlingsSomeAway) {
    struct Situation {
        const char* kind;
        // The enemy's health, and what he has lost once he is caught, and once the hero has struck him.
        float health, caught, struck;
        bool dazed, flung;
    };
    // The hook does not take the last point: an enemy_johnny with 1 health is still alive when he
    // is caught and dies only of the blow. The boss loses nothing to the hook and 1 to the blow.
    const Situation situations[] = {{"enemy_johnny", 5, 1, 2, true, true},
                                    {"enemy_johnny", 1, 0, 1, true, false},
                                    {"enemy_zombie", 5, 1, 2, true, false},
                                    {"enemy_melee", 5, 1, 2, false, false},
                                    {"boss_tompson", 5, 0, 1, false, true}};  // a boss leaps away by himself
    const Modification hook = modifications::ChainPull(0.5f);
    for (const Situation& now : situations) {
        SCOPED_TRACE(std::string(now.kind) + ", health " + std::to_string(now.health));
        // Takes away what armour the hero has, so that the 0.5 found after the hit is what this
        // hook gave and not a sum over the rows.
        Stats().AddHealthArmor(0, -Stats().Armor());
        EnemyFSM& enemy = AddAwake(kPlace * 1.4f, now.kind, now.health);
        PlayerProjectile& shot = Throw(kChainHook, {&enemy});
        hook->OnUpgradeApply(weapon);
        hook->OnProjectileLaunch(weapon, &shot);
        EXPECT_TRUE(world.FindFirst<Wire>());
        hook->OnHit(weapon, &shot, &enemy);
        EXPECT_EQ(Stats().Armor(), 0.5f);
        // Stages since the hit: at 0.55 s the enemy is beside the hero and the wire is gone, at
        // 0.65 s the blow has landed, at 0.95 s he has been flung or has stayed, and at 1.65 s the
        // daze is over.
        Pass(0.55f);
        EXPECT_EQ(now.health - Health(&enemy), now.caught);
        EXPECT_FALSE(world.FindFirst<Wire>());
        EXPECT_LT(FromHero(enemy), 1.5f);
        Pass(0.1f);
        EXPECT_EQ(now.health - Health(&enemy), now.struck);
        EXPECT_EQ(enemy.Stunned(), now.dazed);
        Pass(0.3f);
        EXPECT_EQ(FromHero(enemy) > 2.5f, now.flung);
        Pass(0.7f);
        // By now only the dead still count as stunned; whoever lives has recovered.
        EXPECT_EQ(enemy.Stunned(), enemy.Died());
        Clear();
    }
}

TEST_F(UpgradeHitsTest, WhomASnowballKillsFliesWithIt) {
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
    PlayerProjectile& ball = AddShot(kPlace);
    // The ball's direction is fixed, so the body of the enemy it kills must travel the same way,
    // more than 0.4 along x in 0.3 s.
    ball.SetConstantFlightDirection(kRight);
    const Modification frost = modifications::Frost();
    frost->OnHit(weapon, &ball, &enemy);
    Pass(0.3f);
    EXPECT_GT(enemy.GetSkinHost()->RootBone().Object().Position().x, 0.4f);
}

// The enemy dies in both rounds; only with `eats` is his body no longer drawn.
TEST_F(UpgradeHitsTest, NothingIsLeftOfWhoIsEaten) {
    for (const bool eats : {true, false}) {
        const Modification hook = modifications::ChainPull(0, eats);
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
        PlayerProjectile& shot = Throw(kChainHook, {&enemy});
        hook->OnProjectileLaunch(weapon, &shot);
        hook->OnHit(weapon, &shot, &enemy);
        Pass(0.7f);
        EXPECT_TRUE(enemy.Died());
        EXPECT_EQ(enemy.GetSkinHost()->BodyRenderer().Enabled(), !eats);
        Clear();
    }
}

TEST_F(UpgradeHitsTest, AWideSwingReachesAllAround) {
    // The plain sword comes first as a control: with the same enemies in the same places it must
    // miss the two who are behind and aside.
    for (const bool wide : {false, true}) {
        WeaponGameplayController& sword = Take("weapon_quannkatana");
        if (wide) modifications::WideSwing(3.4f, 360)->OnUpgradeApply(sword);
        AttackerModule::instance->SetPaused(false);
        const EnemyFSM &before = AddEnemy({0, 0, 1.2f}), &behind = AddEnemy({0, 0, -2}, 9),
                       &aside = AddEnemy({2.8f, 0, 0}, 9);
        // The death of the enemy in front proves that a swing has happened; without it, unhurt
        // bystanders would prove nothing.
        EXPECT_LT(TimeUntil([&] { return before.Died(); }), 3);
        Pass(0.2f);
        EXPECT_EQ(Health(&behind) < 9, wide);
        EXPECT_EQ(Health(&aside) < 9, wide);
        // Stops the attacks before the next round places its enemies.
        AttackerModule::instance->SetPaused(true);
        Clear();
    }
}

// The wire must go in two cases: the target dies before the hook arrives, or the hook hits
// somebody else. Whoever was in the way then loses 1 like from any hit, but he is not dazed.
TEST_F(UpgradeHitsTest, AHookLetsGoOfWhoeverDiesAndOfWhomItMissed) {
    const Modification hook = modifications::ChainPull();
    hook->OnUpgradeApply(weapon);
    for (const bool dies : {true, false}) {
        EnemyFSM &aimedAt = AddAwake(kPlace), &inTheWay = AddAwake(kPlace * 0.5f);
        PlayerProjectile& shot = Throw(kChainHook, {&aimedAt});
        hook->OnProjectileLaunch(weapon, &shot);
        if (dies) {
            Kill(aimedAt);
        } else {
            hook->OnHit(weapon, &shot, &inTheWay);
        }
        Pass(0.1f);
        EXPECT_FALSE(world.FindFirst<Wire>());
        EXPECT_EQ(Health(&inTheWay), dies ? kTough : kTough - 1);
        EXPECT_FALSE(inTheWay.Stunned());
        Clear();
    }
}

TEST_F(UpgradeHitsTest, TheHeroStrikesNoneWhoDiedOnTheHook) {
    const Modification hook = modifications::ChainPull();
    hook->OnUpgradeApply(weapon);
    for (const bool dies : {true, false}) {
        EnemyFSM& enemy = AddAwake(kPlace);
        PlayerProjectile& shot = Throw(kChainHook, {&enemy});
        hook->OnProjectileLaunch(weapon, &shot);
        hook->OnHit(weapon, &shot, &enemy);
        if (dies) Kill(enemy);
        const auto strikes = [&] { return hero.GetComponent<Animator>()->IsInState("Hit", 2); };
        // The search lasts one second, so a result below 1 means that the blow was seen. If the
        // enemy died on the hook, it must run out.
        EXPECT_EQ(TimeUntil(strikes, 1) < 1, !dies);
        Clear();
    }
}

TEST_F(UpgradeHitsTest, AWhirlwindSucksInWhoIsNotBehindAWall) {
    EnemyFSM& struck = AddAwake({0, 0, -3});
    const EnemyFSM &open = AddAwake({3, 0, 0}), &boxer = AddAwake({0, 0, 3}, "enemy_melee"),
                   &walled = AddAwake({-3, 0, 0}), &away = AddAwake({6, 0, 0});
    // A wall between the hero and the enemy on the left, who would otherwise be as near as the
    // others at a distance of 3.
    AddBox({-1.5f, 1, 0}, {0.2f, 2, 3});
    Strike(modifications::ForceWhirlwind(), struck);
    world.Tick();
    const auto zone = [&] { return ZoneUnder(hero).SharedMaterial()->GetColor().a; };
    EXPECT_GT(zone(), 0.5f);
    Pass(0.7f);
    EXPECT_EQ(zone(), 0);
    // At 0.7 s the struck one, the open one and the boxer have been drawn in and lifted off the
    // ground. The walled one and the one at 6 have not moved at all, so their positions can be
    // compared exactly.
    for (const EnemyFSM* pulled : std::initializer_list<const EnemyFSM*>{&struck, &open, &boxer}) {
        EXPECT_LT(FromHero(*pulled), 2);
        EXPECT_GT(pulled->Position().y, 0.3f);
    }
    EXPECT_EQ(walled.Position().x, -3);
    EXPECT_EQ(away.Position().x, 6);
    // The strike has come by now. It dazes the open enemy, who is then thrown 3 to 7 away from the
    // hero, while the boxer is neither dazed nor thrown and stays within 2.
    Pass(0.15f);
    EXPECT_TRUE(open.Stunned());
    EXPECT_FALSE(boxer.Stunned());
    Pass(0.9f);
    EXPECT_GT(FromHero(open), 3);
    EXPECT_LT(FromHero(open), 7);
    EXPECT_LT(FromHero(boxer), 2);
    Pass(0.2f);
    EXPECT_FALSE(open.Stunned());
    EXPECT_EQ(Health(&walled), kTough);
}

TEST_F(UpgradeHitsTest, ABombInABodyThrowsItAway) {
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
    const SceneObject& hips = enemy.GetSkinHost()->RootBone().Object();
    Kill(enemy);
    PlayerProjectile& knife = ThrowAlong(kKnife, -kForward, kPlace + kUp);
    const SceneObject& bomb = knife.Object();
    const Modification stickyBomb = modifications::StickyBomb();
    stickyBomb->OnHit(weapon, &knife, &enemy);
    // Just before the bomb goes off. The knife must still be exactly where it was thrown, although
    // it was given a direction to fly in.
    Pass(0.95f);
    EXPECT_EQ(bomb.Position(), kPlace + kUp) << "it flies no farther";
    // Taken after the dead body has had almost a second to fall, so the distance measured below
    // comes from the explosion and not from the fall.
    const Vec3 lies = hips.Position();
    EXPECT_TRUE(bomb.ActiveSelf());
    Pass(0.3f);
    EXPECT_GT(glm::distance(hips.Position(), lies), 0.5f);
    EXPECT_FALSE(bomb.ActiveSelf());

    const SceneObject& another = Strike(modifications::PanicBomb(), AddAwake(kPlace)).Object();
    Pass(2.1f);
    EXPECT_FALSE(another.ActiveSelf());
}

// At somebody all shards appear. At a wall an odd one is left out: 3 give 2, while 2 stay 2.
TEST_F(UpgradeHitsTest, ShardsFlyOnFromTheHit) {
    struct Situation {
        int count;
        bool struck;
        size_t shards;
    };
    for (const Situation& now : {Situation{2, false, 2}, {3, true, 3}, {3, false, 2}, {1, true, 1}}) {
        SCOPED_TRACE(testing::Message() << now.count << (now.struck ? " at somebody" : " at a wall"));
        EnemyFSM& enemy = AddAwake(kPlace);
        const Modification shards = modifications::Shards(now.count);
        PlayerProjectile& shot = AddShot(kPlace);
        shards->OnHit(weapon, &shot, now.struck ? &enemy : nullptr);
        // The shot is a PlayerProjectile too and would be counted among the shards.
        Destroy(shot.Object());
        Pass(0.06f);
        EXPECT_EQ(world.FindAll<PlayerProjectile>().size(), now.shards);
        for (PlayerProjectile* shard : world.FindAll<PlayerProjectile>()) {
            EXPECT_TRUE(shard->Launched);
            Destroy(shard->Object());
        }
        Clear();
    }
}

// Neither the struck enemy nor the one on the other side of him may be hurt by the shards; the one
// aside is.
TEST_F(UpgradeHitsTest, ShardsLookForSomebodyElse) {
    for (const bool explode : {false, true}) {
        EnemyFSM &struck = AddAwake(kPlace), &aside = AddAwake(kPlace + Vec3(3, 0, -3)),
                 &next = AddAwake(kPlace + Vec3(2.7f, 0, -2.7f)), &back = AddAwake(kPlace + kForward * 2.0f);
        Strike(modifications::Shards(3, explode), struck);
        Pass(0.1f);
        EXPECT_TRUE(IsMarked(aside)) << "the hero turns to others";
        Pass(0.9f);
        EXPECT_EQ(Health(&struck), kTough);
        EXPECT_LT(Health(&aside), kTough);
        // He stands about 0.4 from the one aside and is hurt only when the shards explode.
        EXPECT_EQ(Health(&next) < kTough, explode);
        EXPECT_EQ(Health(&back), kTough);
        Clear();
    }
}

}  // namespace
}  // namespace game
