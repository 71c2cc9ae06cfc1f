#include "game/events/tower/floor_panel.h"
#include "game/events/tower/tower_floor.h"
#include "game/events/tower/tower_pack.h"
#include "game/events/tower/tower_test.h"
#include "game/screens/chests/chest_screen.h"
#include "game/screens/chests/reward_summary_view.h"
#include "game/screens/roulette/reward_roulette.h"
#include "game/widgets/blocker.h"

using namespace game;

class TowerClimb : public TowerTest {
protected:
    // The button of the open floor, once it can be tapped.
    static const UIButton* OpenFloor() {
        if (!InHub() || UIBlocker::IsBlocking() || !UISystem::IsOpened<UIMainMenu>()) return nullptr;
        for (const tower::UICellOverhead* sign : Find<tower::UICellOverhead>())
            if (sign->playButton->Object().ActiveInHierarchy() && sign->playButton->CanBeClicked())
                return sign->playButton.Get();
        return nullptr;
    }
    // What a chest holds, and the wheel that some have, he takes as it comes.
    void TapThroughChest() {
        std::vector<const UIButton*> keys;
        if (UISystem::IsOpened<UIRewardRoulette>()) {
            const UIRewardRoulette& wheel = UISystem::Get<UIRewardRoulette>();
            keys = {wheel.rollBtn.Get(), wheel.closeBtn.Get()};
        } else if (UISystem::IsOpened<UIChestScreen>()) {
            const UIChestScreen& chest = UISystem::Get<UIChestScreen>();
            keys = {chest.skipButton.Get(), chest.openButton.Get(),
                    chest.rewardSummaryView->claimButton.Get()};
        }
        for (const UIButton* key : keys)
            if (key->CanBeClicked()) return Tap(key->Object());
    }
    bool WaitForOpenFloor() {
        int ticks = 0;
        const bool found = PassUntil([&] {
            if (Time::Tick() % 20 == 0) TapThroughChest();
            if (++ticks % 45 == 0 && ticks < 1400) pictures_.Take("way");
            return OpenFloor() != nullptr;
        });
        if (!found)
            for (const auto& [type, window] : UISystem::instance->Windows())
                if (window->IsOpened())
                    ADD_FAILURE() << type.name() << " is open; blocked " << UIBlocker::IsBlocking();
        return found;
    }
};

TEST_F(TowerClimb, HubShowsTheNewTowerFromItsTopDown) {
    ASSERT_TRUE(EnterHub());
    for (int i = 0; i < 8; ++i) {
        pictures_.Take("intro");
        Pass(0.7f);
    }
    EXPECT_TRUE(UISystem::IsOpened<UIMainMenu>());
}

TEST_F(TowerClimb, FromTheFirstFloorToTheBossAndOverToTheNextTower) {
    ASSERT_TRUE(EnterHub());
    const int floors = TeslaEventFlow::LevelCount();
    for (int floor = 0; floor < floors; ++floor) {
        ASSERT_TRUE(WaitForOpenFloor()) << "floor " << floor;
        EXPECT_EQ(Saved().CurrentLevelIndex.Value(), floor);
        Pass(1);
        pictures_.Take("floor" + std::to_string(floor));
        Tap(OpenFloor()->Object());
        ASSERT_TRUE(PassUntil([] { return InLevel() && CurrentFlow() == LevelFlowType::EventTesla; }));
        EXPECT_EQ(Level(), TeslaEventFlow::GetTowerPack().GetSceneReference(floor).scenePath);
        Pass(2);
        pictures_.Take("level" + std::to_string(floor));
        ASSERT_TRUE(WalkToTheExit()) << Level();
        ASSERT_TRUE(PassUntil([] { return InHub(); }));
    }
    ASSERT_TRUE(WaitForOpenFloor());
    pictures_.Take("next tower");
    EXPECT_EQ(Saved().CurrentPackIndex.Value(), 1);
    EXPECT_EQ(Saved().CurrentLevelIndex.Value(), 0);
}
