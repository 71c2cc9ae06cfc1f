#include "game/core/save/states_events.h"
#include "game/events/tower/event_flow_pack.h"
#include "game/events/tower/tower_flow.h"
#include "support/judged_level.h"

namespace game {
namespace {

// The floors of the towers as they are played: with empty hands, some money, and the shop in the lift.
class FairTower : public FairGame, public testing::WithParamInterface<int> {
protected:
    FairTower() { longest_ = 300; }

    Visit PlayOnce(int tower, int level, uint64_t seed) {
        if (!StartLate(seed)) return {.stuck = true, .killer = "the menu"};
        TeslaFlowState::instance->CurrentPackIndex.SetValue(tower);
        TeslaFlowState::instance->CurrentLevelIndex.SetValue(level);
        TeslaEventFlow::instance->LoadSavedData();
        LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::EventTesla);
        LevelManager::instance->InitLoopManager();
        LevelManager::instance->LoadLevel();
        Game().Tick();
        return PlayOut(seed);
    }
};

int Towers() {
    const EventFlowPack& towers = EventFlowPack::Shared();
    return static_cast<int>(towers.towerPacks.size() + towers.cyclicTowerPacks.size());
}
INSTANTIATE_TEST_SUITE_P(Towers, FairTower, testing::Range(0, Towers()));

// The environment variable FAIR_SEEDS says how many players try each floor. FAIR_FLOOR picks one floor of
// each tower, counted from 0.
TEST_P(FairTower, FloorsCanBeWon) {
    const int seeds = Number("FAIR_SEEDS", 0), only = Number("FAIR_FLOOR", -1);
    if (seeds == 0) GTEST_SKIP() << "FAIR_SEEDS says how many players are to judge";
    const TowerPack& tower = EventFlowPack::Shared().GetTowerPack(GetParam());
    for (int level = 0; level < tower.LevelCount(); ++level) {
        if (IsShop(tower.GetLevelGameMode(level)) || (only >= 0 && only != level)) continue;
        const std::string scene = tower.GetSceneReference(level);
        JudgedLevel judged;
        for (int seed = 1; seed <= seeds; ++seed)
            judged.Add(PlayOnce(GetParam(), level, static_cast<uint64_t>(seed)));
        judged.Print(std::to_string(GetParam() + 1) + "." + std::to_string(level + 1) + " " + scene);
        EXPECT_GT(judged.Won(), 0) << scene;
    }
}

}  // namespace
}  // namespace game
