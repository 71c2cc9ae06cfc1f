#include <map>

#include "game/economy/rewards/event_heroes.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/tower/tower_pack.h"
#include "support/tower_test.h"

namespace game {
namespace {

class TowerClimb : public TowerTest {
protected:
    TowerClimb() {
        listener_ = RewardManager::EventRewardReceived.Add(
            nullptr, [this](const Reward& reward) { ++granted_[reward.source]; });
    }
    ~TowerClimb() override { RewardManager::EventRewardReceived.Remove(listener_); }

    std::map<std::string, int> granted_;  // how often each source gave a reward, also over a restart

private:
    int listener_;
};

TEST_F(TowerClimb, FromTheFirstFloorToTheBossAndOverToTheNextTower) {
    Begin();
    EnterHub();
    const int floors = TeslaEventFlow::LevelCount();
    for (int floor = 0; floor < floors; ++floor) {
        ASSERT_TRUE(WaitForOpenFloor()) << "floor " << floor;
        EXPECT_EQ(Saved().CurrentLevelIndex.Value(), floor);
        Pass(1);
        pictures_.Take("floor " + std::to_string(floor + 1));
        EnterFloor();
        EXPECT_EQ(Level(), TeslaEventFlow::GetTowerPack().GetSceneReference(floor).scenePath);
        Pass(2);
        pictures_.Take("fight " + std::to_string(floor + 1));
        ASSERT_TRUE(WalkToTheExit()) << Level();
        ASSERT_TRUE(PassUntil([] { return InHub(); }));
    }
    ASSERT_TRUE(WaitForOpenFloor());
    pictures_.Take("next tower");
    EXPECT_EQ(Saved().CurrentPackIndex.Value(), 1);
    EXPECT_EQ(Saved().CurrentLevelIndex.Value(), 0);
}

// The game may lose its power at any moment between two floors: the tags and the chest of the first come
// once.
TEST_F(TowerClimb, WhoIsInterruptedBetweenTwoFloorsHasTheRewardOnce) {
    constexpr float kStep = 0.68f;  // seconds from one trial to the next
    bool arrived = false;
    for (float wait = Time::kTick; !arrived && !HasFailure(); wait += kStep) {
        SCOPED_TRACE("after " + std::to_string(wait) + " seconds");
        Begin();
        EnterHub();
        EnterFloor();
        const Ref<LevelFlowController> level = LevelFlowController::instance;
        GameMode::EventStartGameplay();
        GameMode::EventEndGameplay();
        GameMode::EventCompleteLevel();
        arrived = WaitForOpenFloor(wait) && !level;
        KillAndStart();
        ASSERT_TRUE(WaitForOpenFloor());
        EXPECT_EQ(Saved().CurrentLevelIndex.Value(), 1);
        EXPECT_EQ(Owned(RewardType::Tags), EventHeroes::Get().GetTowerTags(false));
        EXPECT_EQ(std::exchange(granted_["tower_small_chest"], 0), 1);
        End();
        BeginAnew();
    }
}

// The game may also lose its power after the boss, on the way to the next tower.
TEST_F(TowerClimb, WhoIsInterruptedBehindTheBossComesToTheNextTowerAllTheSame) {
    constexpr float kStep = 1.08f;
    bool arrived = false;
    for (float wait = Time::kTick; !arrived && !HasFailure(); wait += kStep) {
        SCOPED_TRACE("after " + std::to_string(wait) + " seconds");
        Begin();
        EnterHub();
        const int floors = TeslaEventFlow::LevelCount();
        for (PrefsWrapperInt* reached : {&Saved().CurrentLevelIndex, &Saved().CurrentUnlockedLevelIndex,
                                         &Saved().CurrentRewardLevelIndex})
            reached->SetValue(floors - 1);
        OpenHubAgain();
        EnterFloor();
        const Ref<LevelFlowController> level = LevelFlowController::instance;
        GameMode::EventStartGameplay();
        GameMode::EventCompleteLevel();
        arrived = WaitForOpenFloor(wait) && !level;
        KillAndStart();
        ASSERT_TRUE(WaitForOpenFloor());
        EXPECT_EQ(Saved().CurrentPackIndex.Value(), 1);
        EXPECT_EQ(Saved().CurrentLevelIndex.Value(), 0);
        EXPECT_EQ(Owned(RewardType::Tags), EventHeroes::Get().GetTowerTags(true));
        EXPECT_EQ(std::exchange(granted_["tower_big_chest"], 0), 1);
        End();
        BeginAnew();
    }
}

// Earlier versions left this behind when they were closed between the boss's chest and the flight to the next
// tower.
TEST_F(TowerClimb, FinishedTowerWithoutARewardLeadsStraightToTheNext) {
    Begin();
    EnterHub();
    Saved().CurrentLevelIndex.SetValue(TeslaEventFlow::LevelCount());
    OpenHubAgain();
    ASSERT_TRUE(WaitForOpenFloor());
    EXPECT_EQ(Saved().CurrentPackIndex.Value(), 1);
    EXPECT_EQ(Owned(RewardType::Tags), 0);
    EnterFloor();
    EXPECT_EQ(Level(), TeslaEventFlow::GetTowerPack().GetSceneReference(0).scenePath);
}

}  // namespace
}  // namespace game
