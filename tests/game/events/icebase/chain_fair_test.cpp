#include <cmath>
#include <map>

#include "game/core/save/states_events.h"
#include "game/enemies/bosses/robot_boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/events/icebase/icebase_flow.h"
#include "game/modes/frozen/box_frozen.h"
#include "game/modes/frozen/coffee.h"
#include "game/modes/mech/mech.h"
#include "game/modes/mech/mech_target.h"
#include "support/fair_game.h"
#include "support/mech_driver.h"

namespace game {
namespace {

// The chain of the frozen base, as it is played: with empty hands, the shop in the lift, and as much money as
// one has by then.
class FairIceBase : public FairGame {
protected:
    FairIceBase() { longest_ = 300; }

    Visit PlayOnce(int level, uint64_t seed) {
        if (!StartLate(seed)) return {.stuck = true, .killer = "the menu"};
        IceBaseFlowState::instance->PassedLevelCount.SetValue(level);
        IceBaseEventFlow::instance->LoadSavedData();
        IceBaseEventFlow::instance->EnterCurrentLevel();
        Game().Tick();
        FairPlayer player(seed);
        MechDriver driver(seed);
        std::optional<Visit> visit;
        while (!visit) {
            const MechTarget* mech = TheMech();
            if (mech && Playing()) {
                LetGo();
                Game().Tick();
                if (Playing()) driver.Play();
            } else {
                driver.LetGo();
                PlayOn(player, Style::Fair);
            }
            visit = Ended();
            if (mech && TheMech() == mech && mech->IsDead) visit = Visit{.killer = "lost the mech"};
        }
        driver.LetGo();
        End();
        return *visit;
    }

    Vec3 Goal(Style style) override {
        for (const Coffee* coffee : Find<Coffee>()) return coffee->Object().Position();
        for (const BoxFrozen* box : Find<BoxFrozen>()) {
            if (!box->IsBroken()) return box->Object().Position();
            if (box->HasBoss() && box->robotBoss && !box->robotBoss->Died())
                return box->robotBoss->Position();
        }
        if (const auto mechs = Find<Mech>(); !mechs.empty()) return WhereToStand(*mechs.front());
        return FairGame::Goal(style);
    }

private:
    static const MechTarget* TheMech() {
        const auto found = InLevel() ? Find<MechTarget>() : std::vector<MechTarget*>();
        return found.empty() ? nullptr : found.front();
    }
    // At the mech; but whoever shoots at him from near is driven off first.
    static Vec3 WhereToStand(const Mech& mech) {
        constexpr float kNear = 8;  // metres
        const EnemyFSM* guard = EnemyCollection::instance->GetNearest(HeroPlace());
        if (guard && guard->IsAggroed() && glm::distance(guard->Position(), HeroPlace()) < kNear)
            return guard->Position();
        return mech.Object().Position() - kForward * 3.0f;
    }
};

// FAIR_SEEDS says how many players judge; FAIR_LEVEL picks one of the chain, from 0.
TEST_F(FairIceBase, LevelsAreWonLessAndLessOften) {
    constexpr int kEnoughToJudge = 10;
    const int seeds = Number("FAIR_SEEDS", 0), only = Number("FAIR_LEVEL", -1);
    if (seeds == 0) GTEST_SKIP() << "FAIR_SEEDS says how many players are to judge";
    const IceBaseLevelPack& chain = IceBaseFlowPack::Shared().GetLevelPack(0);
    for (int level = 0; level < chain.GetLevelCount(); ++level) {
        if (only >= 0 && only != level) continue;
        int won = 0;
        float seconds = 0, health = 0;
        std::map<std::string, int> killers;
        for (int seed = 1; seed <= seeds; ++seed) {
            const Visit visit = PlayOnce(level, static_cast<uint64_t>(seed));
            if (visit.won) {
                ++won;
                seconds += visit.seconds;
                health += visit.healthAfter;
            } else {
                ++killers[visit.killer];
            }
            EXPECT_FALSE(visit.stuck) << level << " with seed " << seed << " at " << visit.end.x << " "
                                      << visit.end.z << " " << visit.killer;
        }
        std::printf("%-24s %3d%% won, %3.0f s, %3.0f%% health left; ",
                    chain.GetSceneReference(level).scenePath.c_str(), 100 * won / seeds,
                    seconds / std::max(won, 1), 100 * health / std::max(won, 1));
        for (const auto& [killer, count] : killers) std::printf(" %s %d ", killer.c_str(), count);
        std::printf("\n");
        std::fflush(stdout);
        if (seeds >= kEnoughToJudge) EXPECT_GE(won * 2, seeds) << "too hard";
    }
}

}  // namespace
}  // namespace game
