#include "engine/render/effects/particle_system.h"
#include "game/core/config/remote_config.h"
#include "game/core/effects/ps_pool.h"
#include "game/level_content/hazards/level_variants.h"
#include "support/furnished_floor.h"
#include "templates/core/effects/shared_effects.h"

namespace game {
namespace {

using BloodTest = FurnishedFloor;

TEST_F(BloodTest, ShowsAtHitsOnlyWhereTheRemoteConfigurationWantsIt) {
    Create("effects").AddComponent<PSPool>([](PSPool& pool) { pool.particlesPools = SharedEffects(); });
    EnemyFSM& guard = AddGuard({10, 0, 10});
    guard.GetDamageable().SetHealth(10);
    const auto bleeds = [&] {
        return std::ranges::any_of(world.ActiveScene().FindAll<PSWrapper>(), [](const PSWrapper* effect) {
            return effect->psType == PSType::Blood && effect->GetComponent<ParticleSystem>()->IsPlaying();
        });
    };
    for (const bool isWanted : {false, true}) {
        SCOPED_TRACE(isWanted);
        RemoteConfigInitter::ShowBlood = isWanted;
        Create("blood").AddComponent<BloodController>();
        Pass(2);  // the effects play once at the start
        ASSERT_FALSE(bleeds());
        guard.GetHit(HitType::Melee, nullptr, 0.1f, kUp);
        EXPECT_EQ(bleeds(), isWanted) << "a guard";
        Pass(2);
        ASSERT_FALSE(bleeds());
        Stats().GetHit(HitType::Melee, nullptr, 0.1f, kUp);
        EXPECT_EQ(bleeds(), isWanted) << "the hero";
    }
}

}  // namespace
}  // namespace game
