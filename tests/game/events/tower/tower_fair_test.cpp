#include <map>
#include <set>

#include "game/core/save/states_events.h"
#include "game/events/tower/event_flow_pack.h"
#include "game/events/tower/tower_flow.h"
#include "support/fair_game.h"

namespace game {
namespace {

// The floors of the towers as they are played: with empty hands, the shop in the lift, and as much money as
// one has by then.
class FairTower : public FairGame {
protected:
    Visit PlayOnce(int tower, int level, uint64_t seed) {
        if (!StartLate(seed)) return {.stuck = true, .killer = "the menu"};
        TeslaFlowState::instance->CurrentPackIndex.SetValue(tower);
        TeslaFlowState::instance->CurrentLevelIndex.SetValue(level);
        TeslaEventFlow::instance->LoadSavedData();
        LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::EventTesla);
        LevelManager::instance->InitLoopManager();
        LevelManager::instance->LoadLevel();
        Game().Tick();
        FairPlayer player(seed);
        std::optional<Visit> visit;
        while (!visit) {
            PlayOn(player, Style::Fair);
            visit = Ended();
        }
        End();
        return *visit;
    }
};

// The fair player can neither aim through a scope, nor hold out against waves, nor cut a shield's power.
bool HeKnowsHow(GameModeType mode) {
    return mode != GameModeType::Sniper && mode != GameModeType::ZombieSurvival &&
           mode != GameModeType::EventBoss && !IsShop(mode);
}

// FAIR_SEEDS says how many players judge.
TEST_F(FairTower, FloorsCanBeWon) {
    const int seeds = Number("FAIR_SEEDS", 0);
    if (seeds == 0) GTEST_SKIP() << "FAIR_SEEDS says how many players are to judge";
    EventFlowPack& towers = EventFlowPack::Shared();
    const int count = static_cast<int>(towers.towerPacks.size() + towers.cyclicTowerPacks.size());
    std::set<std::string> seen;
    for (int tower = 0; tower < count; ++tower)
        for (int level = 0; level < towers.GetTowerPack(tower).LevelCount(); ++level) {
            const std::string scene = towers.GetTowerPack(tower).GetSceneReference(level);
            if (!HeKnowsHow(towers.GetTowerPack(tower).GetLevelGameMode(level)) || !seen.insert(scene).second)
                continue;
            int won = 0;
            std::map<std::string, int> killers;
            for (int seed = 1; seed <= seeds; ++seed) {
                const Visit visit = PlayOnce(tower, level, static_cast<uint64_t>(seed));
                won += visit.won;
                if (!visit.won) ++killers[visit.stuck ? "stuck" : visit.killer];
            }
            std::printf("%-24s %3d%% won; ", scene.c_str(), 100 * won / seeds);
            for (const auto& [killer, times] : killers) std::printf(" %s %d ", killer.c_str(), times);
            std::printf("\n");
            std::fflush(stdout);
            EXPECT_GT(won, 0) << scene;
        }
}

}  // namespace
}  // namespace game
