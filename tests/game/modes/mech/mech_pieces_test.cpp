#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "game/base/timer_service.h"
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

TEST_F(MechPieces, PiecesSinkIntoTheFloorBeforeTheyAreGone) {
    Create("timer").AddComponent<SingletonTimer>();
    Create("floor").AddComponent<BoxCollider>([](BoxCollider& floor) {
        floor.SetSize({40, 1, 40});
        floor.SetCenter({0, -0.5f, 0});
    });
    SceneObject &whole = Create(), &broken = Create(), &piece = broken.AddChild("piece");
    whole.SetPosition(kUp);
    piece.SetLocalPosition({0.3f, 1, 0});
    piece.AddComponent<BoxCollider>([](BoxCollider& box) { box.SetSize(Vec3(0.3f)); });
    piece.AddComponent<Rigidbody>();
    MechEnemyBreakFracture& fracture = Create().AddComponent<MechEnemyBreakFracture>();
    fracture.clearGo = &whole;
    fracture.brokenGo = &broken;
    fracture.impulse = 3;
    fracture.Init();
    fracture.Run();
    float lowest = 1;
    for (const Ref<SceneObject> left = &piece; left; world.Tick()) {
        lowest = left->Position().y;
        ASSERT_LT(Time::Now(), 20);
    }
    EXPECT_LT(lowest, -1);
}

TEST_F(MechPieces, ProgressStaysBetweenNothingAndAll) {
    EXPECT_FLOAT_EQ(MechHijack::IncreaseProgress(0.9f, 2, 1), 1);
    EXPECT_FLOAT_EQ(MechHijack::DecreaseProgress(0.9f, 2, 1), 0.4f);
    EXPECT_FLOAT_EQ(MechHijack::DecreaseProgress(0.1f, 2, 1), 0);
}

}  // namespace
}  // namespace game
