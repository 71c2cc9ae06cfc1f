#include "support/blood.h"
#include "game/core/config/remote_config.h"
#include "game/level_content/hazards/level_variants.h"
#include "support/furnished_floor.h"

namespace game {
namespace {

using BloodTest = FurnishedFloor;

TEST_F(BloodTest, ShowsAtHitsOnlyWhereTheRemoteConfigurationWantsIt) {
    AddSharedEffects();
    EnemyFSM& guard = AddGuard({10, 0, 10});
    guard.GetDamageable().SetHealth(10);
    for (const bool isWanted : {false, true}) {
        SCOPED_TRACE(isWanted);
        RemoteConfigInitter::ShowBlood = isWanted;
        Create("blood").AddComponent<BloodController>();
        Pass(2);  // the effects play once at the start
        ASSERT_FALSE(SomebodyBleeds());
        guard.GetHit(HitType::Melee, nullptr, 0.1f, kUp);
        EXPECT_EQ(SomebodyBleeds(), isWanted) << "a guard";
        Pass(2);
        ASSERT_FALSE(SomebodyBleeds());
        Stats().GetHit(HitType::Melee, nullptr, 0.1f, kUp);
        EXPECT_EQ(SomebodyBleeds(), isWanted) << "the hero";
    }
}

}  // namespace
}  // namespace game
