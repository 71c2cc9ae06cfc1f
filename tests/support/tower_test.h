#pragma once
#include "game/core/save/states_economy.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_hero.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/events/tower/floor_panel.h"
#include "game/events/tower/tower_controller.h"
#include "game/events/tower/tower_flow.h"
#include "game/level/flow/game_mode.h"
#include "game/screens/chests/chest_screen.h"
#include "game/screens/chests/reward_summary_view.h"
#include "game/screens/roulette/reward_roulette.h"
#include "game/widgets/blocker.h"
#include "support/begun_contract.h"
#include "support/picture_strip.h"

namespace game {

// A player in the middle of a contract, who has come far enough for the tower event. The event has just
// begun.
class TowerTest : public BegunContract {
protected:
    static TeslaFlowState& Saved() { return *TeslaFlowState::instance; }
    static int Owned(RewardType type) { return CurrencyManager::instance->GetCurrency(type); }

    static bool InHub() { return InLevel() && CurrentFlow() == LevelFlowType::EventTower; }
    static bool OnFloor() {
        return InLevel() && CurrentFlow() == LevelFlowType::EventTesla && !tower::TowerController::instance;
    }

    void Begin() {
        Start();
        ASSERT_TRUE(PassUntil([] { return InCoreLoop(); }));
    }
    void EnterHub() {
        TeslaEventFlow::instance->EnterInTower();
        Game().Tick();
        ASSERT_TRUE(PassUntil([] { return InHub(); }));
    }
    void OpenHubAgain() {
        const Ref<tower::TowerController> hub = tower::TowerController::instance;
        TeslaEventFlow::GameStart();
        ASSERT_TRUE(PassUntil([&] { return !hub && InHub(); }));
    }

    // --- in the hub
    // The button of the open floor, once it can be tapped.
    static const UIButton* OpenFloor() {
        if (!InHub() || UIBlocker::IsBlocking() || !UISystem::IsOpened<UIMainMenu>()) return nullptr;
        for (const tower::UICellOverhead* sign : Find<tower::UICellOverhead>())
            if (sign->playButton->Object().ActiveInHierarchy() && sign->playButton->CanBeClicked() &&
                IsInSight(*sign->playButton))
                return sign->playButton.Get();
        return nullptr;
    }
    // Takes what a chest and its wheel bring, and closes offers.
    void TapThroughChest() {
        if (!UISystem::instance) return;
        std::vector<const UIButton*> keys;
        if (UISystem::IsOpened<UIRewardRoulette>()) {
            const UIRewardRoulette& wheel = UISystem::Get<UIRewardRoulette>();
            keys = {wheel.rollBtn.Get(), wheel.closeBtn.Get()};
        } else if (UISystem::IsOpened<UIChestScreen>()) {
            const UIChestScreen& chest = UISystem::Get<UIChestScreen>();
            keys = {chest.skipButton.Get(), chest.openButton.Get(),
                    chest.rewardSummaryView->claimButton.Get()};
        }
        for (const auto& [type, window] : UISystem::instance->Windows())  // closes offers
            if (window->IsOpened() && window->IsPopup())
                for (const UIButton* key : window->Object().GetComponentsInChildren<UIButton>())
                    if (key->Object().Name() == "Close") keys.push_back(key);
        for (const UIButton* key : keys)
            if (key->CanBeClicked()) return Tap(key->Object());
    }
    bool WaitForOpenFloor(float seconds = kPlenty) {
        int tick = 0, open = 0;
        return PassUntil(
            [&] {
                if (++tick % 20 == 0) TapThroughChest();
                if (tick % kBetweenPictures == 0) pictures_.Take("hub");
                open = OpenFloor() ? open + 1 : 0;
                // Not just for a moment: the menu is there a little before the camera begins to fly.
                return open > 2;
            },
            seconds);
    }
    void EnterFloor() {
        ASSERT_TRUE(WaitForOpenFloor());
        Tap(OpenFloor()->Object());
        ASSERT_TRUE(PassUntil([] { return OnFloor(); }));
    }

    // --- on a floor
    // Ends the floor's level as won, without a fight.
    void WinFloor() {
        const Ref<LevelFlowController> level = LevelFlowController::instance;
        GameMode::EventStartGameplay();
        GameMode::EventEndGameplay();
        GameMode::EventCompleteLevel();
        ASSERT_TRUE(PassUntil([&] { return !level; }));
    }

    static constexpr int kBetweenPictures = 30;  // ticks
    PictureStrip pictures_;
};

}  // namespace game
