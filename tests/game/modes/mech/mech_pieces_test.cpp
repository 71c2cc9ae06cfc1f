#include "engine/scene/scene_object.h"
#include "game/modes/mech/mech_enemies_controller.h"
#include "game/modes/mech/mech_enemy_behaviours.h"
#include "game/modes/mech/mech_hijack.h"
#include "support/world_test.h"

namespace game {
namespace {

class MechPieces : public WorldTest {};

TEST_F(MechPieces, EnemiesFireInBatches) {
    MechEnemy enemy;
    enemy.ShootingConfig = {.ShotInterval = 0.2f, .ShotsInBatch = 3, .BatchInterval = 1};
    MechEnemyCooldownService cooldowns;
    std::vector<float> waits;
    for (int shot = 0; shot < 7; ++shot) {
        waits.push_back(cooldowns.GetOrDefault(enemy));
        EXPECT_FALSE(cooldowns.TryElapse(enemy, waits.back() / 2));
        EXPECT_TRUE(cooldowns.TryElapse(enemy, waits.back()));
        cooldowns.Reset(enemy);
    }
    EXPECT_EQ(waits, (std::vector{1.0f, 0.2f, 0.2f, 1.0f, 0.2f, 0.2f, 1.0f}));
}

TEST_F(MechPieces, PiecesFlyUpAndNotTooFarAside) {
    SceneObject& whole = Create();
    MechEnemyBreakFracture fracture;
    fracture.clearGo = &whole;
    fracture.verticalSpreadAngleLimit = 45;
    const auto angle = [&](Vec3 part) { return Angle(kUp, fracture.CalculatePartImpulseDirection(part)); };
    EXPECT_NEAR(angle(kZero), 0, 0.1f);
    EXPECT_NEAR(angle({std::sin(Radians(30)), std::cos(Radians(30)), 0}), 30, 0.1f);
    EXPECT_NEAR(angle({0, std::cos(Radians(80)), std::sin(Radians(80))}), 45, 0.1f);
    EXPECT_NEAR(angle(-kUp), 45, 0.1f);
    EXPECT_GT(fracture.CalculatePartImpulseDirection({-1, 0, 0}).x, -0.8f);
    EXPECT_LT(fracture.CalculatePartImpulseDirection({-1, 0, 0}).x, -0.6f);
}

TEST_F(MechPieces, ProgressStaysBetweenNothingAndAll) {
    EXPECT_FLOAT_EQ(MechHijack::IncreaseProgress(0.9f, 2, 1), 1);
    EXPECT_FLOAT_EQ(MechHijack::DecreaseProgress(0.9f, 2, 1), 0.4f);
    EXPECT_FLOAT_EQ(MechHijack::DecreaseProgress(0.1f, 2, 1), 0);
}

}  // namespace
}  // namespace game
