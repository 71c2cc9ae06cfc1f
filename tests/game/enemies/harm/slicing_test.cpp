#include <set>

#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "game/character/held_weapon.h"
#include "game/character/skin_host.h"
#include "game/core/config/remote_config.h"
#include "game/core/look/figure.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/enemies/harm/sliced_enemies.h"
#include "game/enemies/harm/sliced_enemy.h"
#include "support/guarded_floor.h"

// Who is cut in two, and what becomes of the halves.
namespace game {
namespace {

class SlicingTest : public GuardedFloor {
protected:
    ~SlicingTest() override {
        HeldWeapon::id.clear();
        HeldWeapon::canSlice = HeldWeapon::disableZombieSlicing = false;
        RemoteConfigInitter::SlicingEnemies = true;
    }
    // Adds an enemy whom the hero can cut with the blade in his hand.
    EnemyFSM& AddForBlade(const std::string& kind = "enemy_johnny") {
        HeldWeapon::id = "katana";
        HeldWeapon::canSlice = true;
        EnemyFSM& enemy = AddEnemy(kind, {0, 0, 20});
        Pass(0.1f);
        return enemy;
    }
    static bool IsPrepared(const EnemyFSM& enemy) {
        return SlicedEnemiesController::TryGetSlicedEnemy(enemy) != nullptr;
    }
};

TEST_F(SlicingTest, WhoIsCutInTwo) {
    struct Situation {
        const char* what;
        const char* kind;
        bool blade, blunt;  // whether the weapon cuts guards; whether it doesn't even cut zombies
        bool byHand, frozen, cut;
    };
    const Situation situations[] = {
        {.what = "a guard by a blade", .kind = "enemy_johnny", .blade = true, .byHand = true, .cut = true},
        {.what = "a guard by a club", .kind = "enemy_johnny", .byHand = true},
        {.what = "a guard by what a blade has thrown over", .kind = "enemy_johnny", .blade = true},
        {.what = "a guard in ice, who bursts",
         .kind = "enemy_johnny",
         .blade = true,
         .byHand = true,
         .frozen = true},
        {.what = "a zombie by anything", .kind = "enemy_zombiebrute", .cut = true},
        {.what = "but not by something soft", .kind = "enemy_zombie", .blunt = true, .byHand = true},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        HeldWeapon::id = "weapon";
        HeldWeapon::canSlice = situation.blade;
        HeldWeapon::disableZombieSlicing = situation.blunt;
        EnemyFSM& enemy = AddEnemy(situation.kind, {0, 0, 20});
        Pass(0.1f);
        if (situation.frozen) {
            EnemyFreezeBuff ice;
            ice.id = kFreezeBuff;
            enemy.GetComponent<EnemyBuffHost>()->AddBuff(ice);
        }
        Component* killer = situation.byHand ? PlayerTargetUnit::instance.Get() : nullptr;
        enemy.GetHit(HitType::Melee, killer, 9, kForward * 12.0f);
        const SlicedEnemy* pieces = SlicedEnemiesController::TryGetSlicedEnemy(enemy);
        EXPECT_EQ(pieces != nullptr, situation.cut);
        if (pieces) EXPECT_EQ(pieces->Object().WorldScale(), enemy.Object().WorldScale());
    }
}

TEST_F(SlicingTest, WhoIsThereFromTheBeginningIsPreparedForABladeOnly) {
    struct Situation {
        const char* what;
        bool allowed, blade, firstLevel, prepared;
    };
    const Situation situations[] = {
        {.what = "the hero holds a blade", .allowed = true, .blade = true, .prepared = true},
        {.what = "he holds a club", .allowed = true},
        {.what = "he may find a blade in the first level",
         .allowed = true,
         .firstLevel = true,
         .prepared = true},
        {.what = "nobody is to be cut in this country", .blade = true, .firstLevel = true},
    };
    SlicedEnemiesController& slicing = *SlicedEnemiesController::instance;
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        EnemyFSM& enemy = AddGuard({0, 0, 20});
        SlicedEnemiesController::StopSlicedEnemyTracking(enemy);
        RemoteConfigInitter::SlicingEnemies = situation.allowed;
        HeldWeapon::canSlice = situation.blade;
        slicing.isFirstLevel = [&] { return situation.firstLevel; };
        slicing.OnStarted();
        EXPECT_EQ(IsPrepared(enemy), situation.prepared);
    }
}

// --- the halves

TEST_F(SlicingTest, TheyAppearWithTheCutAndFlyApart) {
    EnemyFSM& cut = AddForBlade();
    const Ref<SlicedEnemy> pieces = SlicedEnemiesController::TryGetSlicedEnemy(cut);
    ASSERT_TRUE(pieces);
    EXPECT_FALSE(pieces->Object().ActiveSelf());
    Strike(cut, 5);
    EXPECT_FALSE(cut.GetSkinHost()->BodyRenderer().Enabled());
    const std::vector<SceneObject*> halves = SlicedEnemiesController::GetSlicedParts(cut);
    ASSERT_EQ(halves.size(), 2u);
    Pass(0.5f);
    EXPECT_GT(glm::distance(halves[0]->Position(), halves[1]->Position()), 0.5f);
}

TEST_F(SlicingTest, ABulletOfAnotherLeavesHimWhole) {
    EnemyFSM &shot = AddForBlade(), &shooter = AddForBlade();
    ASSERT_TRUE(IsPrepared(shot));
    shot.GetHit(HitType::Projectile, &shooter, 5, {0, 0, 12});
    EXPECT_TRUE(shot.Died());
    EXPECT_FALSE(IsPrepared(shot));
    EXPECT_TRUE(shot.GetSkinHost()->BodyRenderer().Enabled());
}

TEST_F(SlicingTest, TheyFlyAsFastAsTheBlowButNeverSoftly) {
    const auto flightAfter = [&](float blow) {
        EnemyFSM& enemy = AddForBlade();
        const Ref<SlicedEnemy> pieces = SlicedEnemiesController::TryGetSlicedEnemy(enemy);
        for (SlicedEnemy::BodyPart& part : pieces->bodyParts) part.impulseMultiplyer = {1, 1};
        enemy.GetHit(HitType::Melee, PlayerTargetUnit::instance.Get(), 5, {0, 0, blow});
        return pieces->TopPartVelocity().z;
    };
    EXPECT_NEAR(flightAfter(200), 200, 1);
    EXPECT_GT(flightAfter(3), 30);
    EXPECT_NEAR(flightAfter(3), flightAfter(20), 1);
}

TEST_F(SlicingTest, APieceWearsWhatTheHeroLeftHim) {
    EnemyFSM& robbed = AddForBlade();
    const FigureLook& look = *AddForBlade("enemy_heavyjohnny").GetSkinHost()->look;
    SlicedEnemiesController::SetNakedIfPossible(robbed, look);
    std::set<std::shared_ptr<Mesh>> worn;
    for (const SlicedEnemy::BodyPart& half : SlicedEnemiesController::TryGetSlicedEnemy(robbed)->bodyParts)
        for (const BodyRenderer::Part& part : dynamic_cast<BodyRenderer&>(*half.visual).Parts())
            worn.insert(part.mesh);
    EXPECT_TRUE(worn.contains(look.parts[static_cast<int>(Bone::Spine2)]));
    EXPECT_TRUE(worn.contains(look.parts[static_cast<int>(Bone::Hips)]));
}

TEST_F(SlicingTest, WhatAModeClearsAwayLiesForAMomentAndThenSinks) {
    EnemyFSM& enemy = AddForBlade();
    Strike(enemy, 5);
    SlicedEnemy& pieces = *SlicedEnemiesController::TryGetSlicedEnemy(enemy);
    const auto left = [&] {
        return std::ranges::count_if(pieces.bodyParts, [](const auto& part) { return bool(part.visual); });
    };
    const auto all = left();
    ASSERT_GE(all, 2);
    for (const SlicedEnemy::CutParticles& cut : pieces.particles) EXPECT_TRUE(cut.particle->IsPlaying());
    pieces.StartRoutine(pieces.DestroyAllPartsRoutine());
    Pass(2);
    EXPECT_EQ(left(), all);
    EXPECT_TRUE(PassUntil([&] { return left() == 0; }, 9));
}

}  // namespace
}  // namespace game
