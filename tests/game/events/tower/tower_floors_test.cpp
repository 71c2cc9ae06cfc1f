#include <set>

#include "game/events/tower/event_flow_pack.h"
#include "game/level/flow/game_mode_controller.h"
#include "support/tower_test.h"

namespace game {
namespace {

class TowerFloors : public TowerTest {};

// Every floor of every tower, each level once: it begins in its mode, and its end leads back to the hub.
TEST_F(TowerFloors, AllCanBeEnteredAndLeft) {
    Begin();
    EnterHub();
    EventFlowPack& towers = EventFlowPack::Shared();
    const int count = static_cast<int>(towers.towerPacks.size() + towers.cyclicTowerPacks.size());
    std::set<std::string> seen;
    for (int tower = 0; tower < count; ++tower)
        for (int level = 0; level < towers.GetTowerPack(tower).LevelCount(); ++level) {
            const TowerPack& pack = towers.GetTowerPack(tower);
            const std::string scene = pack.GetSceneReference(level);
            if (!seen.insert(scene).second) continue;
            SCOPED_TRACE(scene);
            for (PrefsWrapperInt* reached : {&Saved().CurrentLevelIndex, &Saved().CurrentUnlockedLevelIndex,
                                             &Saved().CurrentRewardLevelIndex})
                reached->SetValue(level);
            Saved().CurrentPackIndex.SetValue(tower);
            Saved().NeedGiveReward.SetValue(false);
            TeslaEventFlow::instance->LoadSavedData();
            TeslaEventFlow::instance->EnterInLevel();
            Game().Tick();
            ASSERT_TRUE(PassUntil([&] { return Level() == scene && InLevel(); }));
            EXPECT_EQ(GameModeController::instance->GetActiveModeType(), pack.GetLevelGameMode(level));
            EXPECT_FALSE(LevelFlowController::GetParameters().WithMenuButtons)
                << "they lead out of the event";
            Pass(3);
            pictures_.Take(scene.substr(scene.rfind('/') + 1));
            const Ref<LevelFlowController> played = LevelFlowController::instance;
            GameMode::EventStartGameplay();
            Pass(1);
            GameMode::EventEndGameplay();
            GameMode::EventCompleteLevel();
            ASSERT_TRUE(PassUntil([&] { return !played && InHub(); }));
        }
}

}  // namespace
}  // namespace game
