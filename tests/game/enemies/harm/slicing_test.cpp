#include "engine/render/effects/particle_system.h"
#include "game/character/held_weapon.h"
#include "game/core/config/remote_config.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/enemies/harm/sliced_enemies.h"
#include "game/enemies/harm/sliced_enemy.h"
#include "support/guarded_floor.h"

namespace game {
namespace {

class SlicingTest : public GuardedFloor {
protected:
    ~SlicingTest() override {
        HeldWeapon::id.clear();
        HeldWeapon::canSlice = HeldWeapon::disableZombieSlicing = false;
        RemoteConfigInitter::SlicingEnemies = true;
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
        {"a guard by a blade", "enemy_johnny", true, false, true, false, true},
        {"a guard by a club", "enemy_johnny", false, false, true, false, false},
        {"a guard by what a blade has thrown over", "enemy_johnny", true, false, false, false, false},
        {"a guard in ice, who bursts", "enemy_johnny", true, false, true, true, false},
        {"a zombie by anything", "enemy_zombiebrute", false, false, false, false, true},
        {"but not by something soft", "enemy_zombie", false, true, true, false, false},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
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
        Destroy(enemy.Object());
        world.Tick();
    }
}

TEST_F(SlicingTest, WhoIsThereFromTheBeginningIsPreparedForABladeOnly) {
    struct Situation {
        const char* what;
        bool allowed, blade, firstLevel, prepared;
    };
    const Situation situations[] = {
        {"the hero holds a blade", true, true, false, true},
        {"he holds a club", true, false, false, false},
        {"he may find a blade in the first level", true, false, true, true},
        {"nobody is to be cut in this country", false, true, true, false},
    };
    SlicedEnemiesController& slicing = *SlicedEnemiesController::instance;
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        EnemyFSM& enemy = AddGuard({0, 0, 20});
        SlicedEnemiesController::StopSlicedEnemyTracking(enemy);
        RemoteConfigInitter::SlicingEnemies = situation.allowed;
        HeldWeapon::canSlice = situation.blade;
        slicing.isFirstLevel = [&] { return situation.firstLevel; };
        slicing.OnStarted();
        EXPECT_EQ(IsPrepared(enemy), situation.prepared);
        Destroy(enemy.Object());
        world.Tick();
    }
}

TEST_F(SlicingTest, PiecesThatAModeClearsAwayLieForAMomentAndThenSink) {
    HeldWeapon::id = "katana";
    HeldWeapon::canSlice = true;
    EnemyFSM& enemy = AddGuard({0, 0, 20});
    Pass(0.1f);
    Strike(enemy, 5);
    SlicedEnemy& pieces = *SlicedEnemiesController::TryGetSlicedEnemy(enemy);
    const auto left = [&] {
        return std::ranges::count_if(pieces.bodyParts, [](const auto& part) { return bool(part.visual); });
    };
    const auto all = left();
    ASSERT_GE(all, 2);
    for (const SlicedEnemy::CutParticles& cut : pieces.particles) EXPECT_TRUE(cut.particle->IsPlaying());
    pieces.StartRoutine(pieces.DestroyAllPartsRoutine());
    Pass(3.9f);
    EXPECT_EQ(left(), all);
    Pass(1.2f);
    EXPECT_EQ(left(), 0);
}

}  // namespace
}  // namespace game
