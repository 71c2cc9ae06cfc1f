#include "engine/render/body_renderer.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/material.h"
#include "game/character/skin_host.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/weapons/modifications/burn_mod.h"
#include "game/weapons/modifications/shock_mod.h"
#include "game/weapons/modifications/upgrades_test.h"

// Fireballs, shocks and chain lightning.
namespace game {
namespace {

using FireAndLightningTest = UpgradesTest;

TEST_F(FireAndLightningTest, WhoBurnsAwayIsNeitherFoundNorTouched) {
    const Modification fire = modifications::Burns();
    const float seconds = SettingsOf<FireballModSO>(fire).dissolveTime;
    EnemyFSM& enemy = AddAwake(kPlace);
    const auto look = [&] { return enemy.GetSkinHost()->BodyRenderer().SharedMaterial(); };
    const auto own = look();
    Strike(fire, enemy);
    EXPECT_EQ(look(), own) << "the living don't burn";
    Kill(enemy);
    Strike(fire, enemy);
    EXPECT_NE(look(), own);
    EXPECT_FALSE(enemy.TryGetRagdoll()->CanBodyBeSeen());
    Pass(seconds / 2);
    EXPECT_TRUE(enemy.TryGetRagdoll()->IsCollidersEnabled());
    EXPECT_LT(look()->GetFloat("_DissolveValue"), 0.7f);
    Pass(seconds / 2 + 0.1f);
    EXPECT_FALSE(enemy.TryGetRagdoll()->IsCollidersEnabled());
    EXPECT_GE(look()->GetFloat("_DissolveValue"), 1) << "nothing of him is left";
}

TEST_F(FireAndLightningTest, ALightningJumpsOnAndAMereShockDoesNot) {
    for (const bool jumps : {false, true}) {
        const TableRow row(jumps ? "lightning" : "a shock");
        EnemyFSM& struck = AddAwake(kPlace, "enemy_johnny", 1);  // else the lightning comes back to him
        const EnemyFSM &beside = AddAwake(kBeside),
                       &stunned = AddGuard(kPlace - kRight, "enemy_johnny", kTough);
        Strike(jumps ? modifications::ChainLightning(2) : modifications::Shocks(), struck);
        EXPECT_TRUE(struck.Died());
        EXPECT_EQ(Health(beside), jumps ? kTough - 1 : kTough);
        EXPECT_EQ(Health(stunned), kTough);
    }
}

TEST_F(FireAndLightningTest, ALightningGoesFromOneToTheNextAndIsSeenFromAbove) {
    EnemyFSM& first = AddAwake(kPlace, "enemy_johnny", 1);
    AddAwake(kPlace + kRight * 2.0f);
    AddAwake(kPlace + kRight * 2.0f + kForward * 2.0f);
    Strike(modifications::ChainLightning(3), first);
    std::vector<std::pair<float, float>> places;  // x of each lightning, and 1 if it runs along x
    for (const SpriteRenderer* part : world.FindAll<SpriteRenderer>()) {
        const SceneObject& lightning = part->Object();
        if (lightning.Name() != "Lightning") continue;
        places.emplace_back(std::round(lightning.Position().x), std::round(std::abs(lightning.Up().x)));
        EXPECT_GT(std::abs(lightning.Forward().y), 0.9f);
    }
    std::ranges::sort(places);
    EXPECT_EQ(places, (std::vector<std::pair<float, float>>{{1, 1}, {2, 0}}));
}

TEST_F(FireAndLightningTest, OnlyTheDeadTwitchAndNotForEver) {
    for (const bool dies : {true, false}) {
        const TableRow row(dies ? "a dead one" : "a living one");
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", dies ? 1 : 2);
        const auto twitches = [&] { return enemy.GetComponent<EnemyRagdollElectrifier>() != nullptr; };
        Strike(modifications::Shocks(), enemy);
        Pass(0.1f);
        EXPECT_FALSE(twitches()) << "he falls first";
        EXPECT_EQ(PassUntil(twitches, 1), dies);
        EXPECT_TRUE(PassUntil([&] { return !twitches(); }, 3));
    }
}

}  // namespace
}  // namespace game
