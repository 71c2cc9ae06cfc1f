#include "game/core/save/states_events.h"
#include "game/events/icebase/icebase_flow.h"
#include "support/judged_level.h"

namespace game {
namespace {

// The chains of the frozen base, as they are played: with the hero's own weapon, the shop in the lift, and as
// much money as a player has by then.
class FairIceBase : public FairGame {
protected:
    FairIceBase() { longest_ = 300; }

    Visit PlayOnce(int chain, int level, uint64_t seed) {
        if (!StartLate(seed)) return {.stuck = true, .killer = "the menu"};
        IceBaseEventState::instance->SetStartedEventCount(chain + 1);
        IceBaseFlowState::instance->PassedLevelCount.SetValue(level);
        IceBaseEventFlow::instance->LoadSavedData();
        IceBaseEventFlow::instance->EnterCurrentLevel();
        Game().Tick();
        return PlayOut(seed);
    }
};

// The environment variable FAIR_SEEDS says how many players try each level. FAIR_CHAIN picks a chain, and
// FAIR_LEVEL one of its levels, both counted from 0.
TEST_F(FairIceBase, LevelsAreWonLessAndLessOften) {
    constexpr int kEnoughToJudge = 10;
    const int seeds = Number("FAIR_SEEDS", 0);
    if (seeds == 0) GTEST_SKIP() << "FAIR_SEEDS says how many players are to judge";
    const int onlyChain = Number("FAIR_CHAIN", -1), onlyLevel = Number("FAIR_LEVEL", -1);
    const int chains = static_cast<int>(IceBaseFlowPack::Shared().LevelPacks().size());
    for (int chain = 0; chain < chains; ++chain)
        for (int level = 0; level < IceBaseFlowPack::Shared().GetLevelCount(chain); ++level) {
            if ((onlyChain >= 0 && onlyChain != chain) || (onlyLevel >= 0 && onlyLevel != level)) continue;
            JudgedLevel judged;
            for (int seed = 1; seed <= seeds; ++seed) {
                const Visit visit = PlayOnce(chain, level, static_cast<uint64_t>(seed));
                judged.Add(visit);
                EXPECT_FALSE(visit.stuck) << chain << "." << level << " with seed " << seed << " at "
                                          << visit.end.x << " " << visit.end.z << " " << visit.killer;
            }
            judged.Print(IceBaseFlowPack::Shared().GetSceneReference(chain, level).scenePath);
            if (seeds >= kEnoughToJudge) EXPECT_GE(judged.Won() * 2, seeds) << "too hard";
        }
}

}  // namespace
}  // namespace game
