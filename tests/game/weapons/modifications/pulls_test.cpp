#include "engine/animation/animator.h"
#include "engine/render/body_renderer.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/skin_host.h"
#include "game/level_content/minigames/wire.h"
#include "game/weapons/modifications/chain_pull_mod.h"
#include "game/weapons/modifications/upgrades_test.h"
#include "game/weapons/modifications/whirlwind_mod.h"

// Upgrades that drag enemies to the hero: a hook on a chain, and a whirlwind.
namespace game {
namespace {

class PullsTest : public UpgradesTest {
protected:
    // Throws a hook at the enemy.
    PlayerProjectile& ThrowHook(const Modification& hook, EnemyFSM& enemy) {
        hook->OnUpgradeApply(weapon);
        PlayerProjectile& shot = Throw(kChainHook, {&enemy});
        hook->OnProjectileLaunch(weapon, &shot);
        return shot;
    }
};

TEST_F(PullsTest, AHookDragsEverybodyNearAndFlingsSomeAway) {
    const Modification upgrade = modifications::ChainPull(0.5f);
    const auto& hook = SettingsOf<BlazePullModSO>(upgrade);
    struct Situation {
        const char* what;
        const char* kind;
        float health = 5;
        // Health that the enemy has lost once he is caught, and once the hero has struck him.
        float caught, struck;
        bool dazed, flung;
    };
    const Situation situations[] = {
        {.what = "a guard", .kind = "enemy_johnny", .caught = 1, .struck = 2, .dazed = true, .flung = true},
        {.what = "a weak one, for whom the hero's blow is left",
         .kind = "enemy_johnny",
         .health = 1,
         .caught = 0,
         .struck = 1,
         .dazed = true,
         .flung = false},
        {.what = "a zombie", .kind = "enemy_zombie", .caught = 1, .struck = 2, .dazed = true, .flung = false},
        {.what = "a leaper", .kind = "enemy_melee", .caught = 1, .struck = 2, .dazed = false, .flung = false},
        {.what = "a boss, who leaps away by himself",
         .kind = "boss_tompson",
         .caught = 0,
         .struck = 1,
         .dazed = false,
         .flung = true},
    };
    for (const Situation& now : situations) {
        const TableRow row(now.what);
        Stats().AddHealthArmor(0, -Stats().Armor());
        EnemyFSM& enemy = AddAwake(kPlace * 1.4f, now.kind, now.health);
        PlayerProjectile& shot = ThrowHook(upgrade, enemy);
        EXPECT_TRUE(world.FindFirst<Wire>());
        upgrade->OnHit(weapon, &shot, &enemy);
        EXPECT_EQ(Stats().Armor(), 0.5f);
        Pass(hook.hitTime - 0.05f);
        EXPECT_EQ(now.health - Health(enemy), now.caught);
        EXPECT_FALSE(world.FindFirst<Wire>());
        EXPECT_LT(FromHero(enemy), hook.pullMinDistance + 0.3f);
        Pass(0.1f);
        EXPECT_EQ(now.health - Health(enemy), now.struck);
        EXPECT_EQ(enemy.Stunned(), now.dazed);
        Pass(0.3f);
        EXPECT_EQ(FromHero(enemy) > hook.pullMinDistance + 1.6f, now.flung);
        EXPECT_EQ(PassUntil([&] { return !enemy.Stunned(); }, 2), !enemy.Died());
    }
}

TEST_F(PullsTest, NothingIsLeftOfWhoIsEaten) {
    for (const bool eats : {true, false}) {
        const TableRow row(eats ? "eaten" : "struck");
        const Modification hook = modifications::ChainPull(0, eats);
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
        hook->OnHit(weapon, &ThrowHook(hook, enemy), &enemy);
        EXPECT_TRUE(PassUntil([&] { return enemy.Died(); }, 2));
        world.Tick();
        EXPECT_EQ(enemy.GetSkinHost()->BodyRenderer().Enabled(), !eats);
    }
}

TEST_F(PullsTest, AHookLetsGoOfWhoeverDiesAndOfWhomItMissed) {
    const Modification hook = modifications::ChainPull();
    for (const bool dies : {true, false}) {
        const TableRow row(dies ? "he dies" : "somebody stands in the way");
        EnemyFSM &aimedAt = AddAwake(kPlace), &inTheWay = AddAwake(kPlace * 0.5f);
        PlayerProjectile& shot = ThrowHook(hook, aimedAt);
        if (dies) {
            Kill(aimedAt);
        } else {
            hook->OnHit(weapon, &shot, &inTheWay);
        }
        Pass(0.1f);
        EXPECT_FALSE(world.FindFirst<Wire>());
        EXPECT_EQ(Health(inTheWay), dies ? kTough : kTough - 1);
        EXPECT_FALSE(inTheWay.Stunned());
    }
}

TEST_F(PullsTest, TheHeroStrikesNoneWhoDiedOnTheHook) {
    const Modification hook = modifications::ChainPull();
    for (const bool dies : {true, false}) {
        const TableRow row(dies ? "he dies" : "he lives");
        EnemyFSM& enemy = AddAwake(kPlace);
        hook->OnHit(weapon, &ThrowHook(hook, enemy), &enemy);
        if (dies) Kill(enemy);
        const auto strikes = [&] { return hero.GetComponent<Animator>()->IsInState("Hit", 2); };
        EXPECT_EQ(PassUntil(strikes, 1), !dies);
    }
}

// --- the whirlwind

const Renderer& ZoneUnder(const SceneObject& hero) {
    const auto parts = hero.GetComponentsInChildren<MeshRenderer>();
    return **std::ranges::find_if(
        parts, [](const MeshRenderer* part) { return part->Object().Name() == "Glowbrand zone"; });
}

TEST_F(PullsTest, AWhirlwindSucksInWhoIsNotBehindAWallAndThenStrikes) {
    const Modification upgrade = modifications::ForceWhirlwind();
    const auto& wind = SettingsOf<GlowbrandForceSO>(upgrade);
    const float near = wind.pullDistance * 0.67f;
    EnemyFSM& struck = AddAwake({0, 0, -near});
    const EnemyFSM &open = AddAwake({near, 0, 0}), &leaper = AddAwake({0, 0, near}, "enemy_melee"),
                   &walled = AddAwake({-near, 0, 0}), &away = AddAwake({near * 2, 0, 0}),
                   &stunned = AddGuard(Vec3(1, 0, -1) * near * 0.7f, "enemy_johnny", kTough);
    AddBox({-near / 2, 1, 0}, {0.2f, 2, 3});
    Strike(upgrade, struck);
    world.Tick();
    const auto zone = [&] { return ZoneUnder(hero).SharedMaterial()->GetColor().a; };
    EXPECT_GT(zone(), 0.5f);
    Pass(wind.hitTime - 0.1f);
    EXPECT_EQ(zone(), 0);
    for (const EnemyFSM* pulled : std::initializer_list<const EnemyFSM*>{&struck, &open, &leaper}) {
        EXPECT_LT(FromHero(*pulled), wind.pullMinDistance + 0.7f);
        EXPECT_GT(pulled->Position().y, 0.3f);
        EXPECT_EQ(Health(*pulled), kTough);
    }
    EXPECT_EQ(walled.Position().x, -near);
    EXPECT_EQ(away.Position().x, near * 2);
    Pass(0.15f);
    for (const EnemyFSM* pulled : std::initializer_list<const EnemyFSM*>{&struck, &open, &leaper})
        EXPECT_EQ(Health(*pulled), kTough - wind.damage);
    EXPECT_TRUE(open.Stunned());
    EXPECT_FALSE(leaper.Stunned()) << "he keeps his feet";
    Pass(0.9f);
    EXPECT_GT(FromHero(open), wind.pullMinDistance + 1.5f);
    EXPECT_LT(FromHero(open), wind.pullMinDistance + 6);
    EXPECT_LT(FromHero(leaper), wind.pullMinDistance + 0.7f);
    EXPECT_TRUE(PassUntil([&] { return !open.Stunned(); }, 2));
    EXPECT_EQ(Health(walled), kTough);
    EXPECT_EQ(Health(stunned), kTough);
}

}  // namespace
}  // namespace game
