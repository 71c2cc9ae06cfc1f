#include <set>

#include "game/events/icebase/icebase_flow.h"
#include "game/events/tower/event_flow_pack.h"
#include "support/tower_test.h"
#include "game/level/modes/game_mode_controller.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/tools/debug/debug_menu.h"
#include "game/tools/debug/testers.h"

using namespace game;

namespace {

class Walker : public TowerTest {
protected:
    ~Walker() override { UIDebugMenu::staysActive = AutoContractTester::isTesting = false; }
    void Begin() {
        Start();
        UIDebugMenu::staysActive = true;
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    }
    // Wins it without a fight, and sees it end.
    void WinLevel() {
        const Ref<LevelFlowController> level = LevelFlowController::instance;
        const std::string path = Level();
        GameMode::EventStartGameplay();
        GameModeController::instance->WinLevelDebug();
        ASSERT_TRUE(PassUntil([&] { return !level && InLevel(); })) << path;
    }
};

}  // namespace

TEST_F(Walker, GoesThroughAllContractsAndTheirChests) {
    KeyValueStore::Shared().Set("G_Current_Pack", 0);
    KeyValueStore::Shared().Set("G_Current_Level", 0);
    Begin();
    const CoreLoopPack& road = *CoreLoopFlow::coreLoopPack;
    std::set<std::string> expected, seen;
    for (int pack = 0; pack < 9; ++pack)
        for (int level = 0; level < road.GetLevelCount(pack); ++level)
            expected.insert(road.GetLevelPack(pack).GetScene(level).scenePath);
    AutoTestBossRewards& walker = *Game().FindFirst<AutoTestBossRewards>();
    walker.stepsAmount = 1000;
    walker.StartTest();
    tapsTheWayOn = false;
    constexpr int kTicksForALevel = 90 * 100;
    for (int left = kTicksForALevel; left > 0 && seen != expected; --left) {
        Game().Tick();
        if (seen.insert(Level()).second) left = kTicksForALevel;
    }
    AutoContractTester::isTesting = false;
    SCOPED_TRACE("stopped in " + Level() + " after " + std::to_string(AutoContractTester::stepsCounter) +
                 " steps");
    for (const std::string& level : expected) EXPECT_TRUE(seen.contains(level)) << level;
}

TEST_F(Walker, WinsEveryFloorOfTheTowersAndEveryLevelOfTheFrozenBase) {
    Begin();
    EnterHub();
    const int towers = static_cast<int>(TeslaEventFlow::eventFlowPack->towerPacks.size());
    int floors = 0;
    for (int tower = 0; tower < towers; ++tower) {
        Saved().CurrentPackIndex.SetValue(tower);
        for (int floor = 0; floor < TeslaEventFlow::LevelCount(); ++floor, ++floors) {
            Saved().CurrentPackIndex.SetValue(tower);
            Saved().CurrentLevelIndex.SetValue(floor);
            TeslaEventFlow::instance->LoadSavedData();
            TeslaEventFlow::instance->EnterInLevel();
            Game().Tick();
            ASSERT_TRUE(PassUntil([] { return OnFloor(); }));
            WinLevel();
        }
        Saved().CurrentPackIndex.SetValue(tower);
    }
    EXPECT_GT(floors, 0);
    TeslaEventFlow::instance->ExitFromTower();
    Game().Tick();
    ASSERT_TRUE(PassUntil([] { return InCoreLoop(); }));

    const int levels = IceBaseEventFlow::instance->GetCurrentEventLevelCount();
    for (int level = 0; level < levels; ++level) {
        IceBaseEventFlow::instance->EnterCurrentLevel();
        Game().Tick();
        ASSERT_TRUE(PassUntil([] { return InLevel() && CurrentFlow() == LevelFlowType::EventIceBase; }));
        WinLevel();
        EXPECT_EQ(IceBaseFlowState::instance->PassedLevelCount.Value(), level + 1) << level;
    }
}
