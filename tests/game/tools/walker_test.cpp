#include <set>

#include "game/core/save/deep_save.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/icebase/icebase_flow.h"
#include "game/events/tower/event_flow_pack.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/road/progression/missions_pack.h"
#include "game/tools/debug/debug_menu.h"
#include "game/tools/debug/testers.h"
#include "support/tower_test.h"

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
    // Wins the level without a fight, and waits until it has ended.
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
    const int packs = road.GetDifferentPacksCount();
    for (int pack = 0; pack < packs; ++pack)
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

TEST_F(Walker, WinsEveryFloorOfTheTowers) {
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
}

TEST_F(Walker, WinsEveryLevelOfTheFrozenBase) {
    Begin();
    const int chains = static_cast<int>(IceBaseFlowPack::Shared().LevelPacks().size());
    for (int chain = 0; chain < chains; ++chain) {
        IceBaseEventState::instance->SetStartedEventCount(chain + 1);
        IceBaseFlowState::instance->ResetState();
        IceBaseEventFlow::instance->Stop();
        const int levels = IceBaseEventFlow::instance->GetCurrentEventLevelCount();
        for (int level = 0; level < levels; ++level) {
            IceBaseEventFlow::instance->EnterCurrentLevel();
            Game().Tick();
            ASSERT_TRUE(PassUntil([] { return InLevel() && CurrentFlow() == LevelFlowType::EventIceBase; }));
            WinLevel();
            EXPECT_EQ(IceBaseFlowState::instance->PassedLevelCount.Value(), level + 1) << level;
        }
    }
}

TEST_F(Walker, WinsEveryMission) {
    KeyValueStore::Shared().Set("G_Current_Pack", 9);
    Begin();
    const MissionsPack& missions = MissionsPack::Shared();
    MissionFlowState& place = *MissionFlowState::instance;
    for (MissionProgressData& mode : place.MissionProgress) mode.Count.SetValue(1);  // no lessons
    for (int mission = 0; mission < missions.GetMissionCount(); ++mission) {
        const auto& packs = missions.GetMission(mission).LevelPacks;
        for (size_t pack = 0; pack < packs.size(); ++pack) {
            StateDeepSave::Save(LevelFlowType::Core);
            MissionsManagerState& offered = *MissionsManagerState::instance;
            offered.CurrentMissionIndex.SetValue(0);
            offered.MissionDifficulty[0].SetValue(static_cast<int>(missions.GetMission(mission).Difficulty));
            offered.MissionCompleted[0].SetValue(false);
            place.CurrentMissionIndex.SetValue(mission);
            place.CurrentPackIndex.SetValue(static_cast<int>(pack));
            place.CurrentLevelIndex.SetValue(0);
            LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::Missions);
            LevelManager::GameStart();
            Game().Tick();
            for (const LevelInfo& level : packs[pack].levelsQueue) {
                ASSERT_TRUE(PassUntil([] { return InLevel(); }));
                EXPECT_EQ(Level(), level.scene.scenePath);
                WinLevel();
            }
            ASSERT_TRUE(PassUntil([] { return InCoreLoop(); }));
        }
    }
}

// The walker goes from one tower's end to the next one's.
TEST_F(Walker, TakesWhatTheChestsOfTheTowersHold) {
    Begin();
    EnterHub();
    int bosses = 0;
    RewardManager::EventRewardReceived.Add(
        &Game().Persistent().Create("listener"),
        [&](const Reward& reward) { bosses += reward.source == "tower_big_chest"; });
    tapsTheWayOn = false;
    const Ref<TowerResultTester> walker =
        &Game().Persistent().Create("Chest walker").AddComponent<TowerResultTester>();
    EXPECT_TRUE(PassUntil([&] { return !walker; }, 1000));
    EXPECT_GT(bosses, 10) << "of fifty scenes, 23 are the end of a boss, or 17 after a poor first chest";
}
