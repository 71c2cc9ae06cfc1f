#include "game/events/battlepass/battle_pass_controller.h"
#include "support/tower_test.h"

namespace game {
namespace {

class PassInTower : public TowerTest {
protected:
    void OpenPass() {
        ASSERT_TRUE(WaitForOpenFloor());
        const auto* button = Game().FindFirst<UIBattlePassButton>();
        ASSERT_TRUE(button);
        Pass(2);  // the last tag has landed
        pictures_.Take("pass button");
        Tap(button->button->Object());
        ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIBattlePassScreen>(); }));
        ASSERT_TRUE(PassUntil([] { return !UIBlocker::IsBlocking(); }));
        Pass(2);
        pictures_.Take("pass");
    }
    std::vector<UIBattlePassCell*> OpenCells() {
        std::vector<UIBattlePassCell*> cells = Game().FindAll<UIBattlePassCell>();
        std::erase_if(cells, [](const UIBattlePassCell* cell) { return !cell->button->autoScale; });
        return cells;
    }
};

TEST_F(PassInTower, AWonFloorRaisesThePassAndWhatWasTakenStaysTaken) {
    Begin();
    const BattlePassConfig& pass = BattlePassConfig::Shared();
    CurrencyManager::instance->ChangeAmount(RewardType::Tags, pass.GetTagsOfLevel(0) - 1, "test");
    EnterHub();
    EnterFloor();
    WinFloor();
    ASSERT_NO_FATAL_FAILURE(OpenPass());
    const size_t prizes = 2 * static_cast<size_t>(pass.GetCurrentLevel());
    EXPECT_GT(prizes, 0u);
    ASSERT_EQ(OpenCells().size(), prizes);

    const int money = Owned(RewardType::Money);
    Tap(OpenCells().front()->Object());
    const int prize = pass.FreeCells()[0].Amount;
    EXPECT_EQ(Owned(RewardType::Money), money + prize);
    KillAndStart();
    ASSERT_TRUE(PassUntil([] { return InHub(); }));
    EXPECT_EQ(Owned(RewardType::Money), money + prize);
    ASSERT_NO_FATAL_FAILURE(OpenPass());
    EXPECT_EQ(OpenCells().size(), prizes - 1);

    Tap(UISystem::Get<UIBattlePassScreen>().backButton->Object());
    ASSERT_TRUE(PassUntil([] { return OpenFloor() != nullptr; }));
}

}  // namespace
}  // namespace game
