#include "game/character/player_stats_handler.h"
#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_hero.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/events/icebase/icebase_screen.h"
#include "game/events/icebase/icebase_screen_controller.h"
#include "game/events/tower/tower_flow.h"
#include "game/events/tower/tower_windows.h"
#include "game/level/flow/revive_popup.h"
#include "game/screens/heroes/hero_choose_menu.h"
#include "game/screens/heroes/hero_menu.h"
#include "game/screens/heroes/hero_unlock_panel.h"
#include "game/screens/results/event_death_screen.h"
#include "support/played_game.h"

using namespace game;
using namespace std::chrono_literals;

namespace {

// Events end and begin while the player is in them, in front of them, or away. He always comes home to his
// contract, with what he had in it.
class CyclesInPlay : public PlayedGame {
protected:
    CyclesInPlay() {
        KeyValueStore& saved = KeyValueStore::Shared();
        saved.Set("G_Current_Pack", 16);
        for (int service = 0; service < 3; ++service)
            saved.Set("G_GameService_" + std::to_string(service), std::string("1.0.0"));
        saved.Set("T_AnimationFirstTime", 0);
        saved.Set("G_Inv_SecondaryWeapon", std::string("katana"));
        saved.Flush();
        Start();
        ExpectHome();
    }

    bool Wait(LevelFlowType flow) {
        return PassUntil([=] { return InLevel() && CurrentFlow() == flow; });
    }
    void ExpectHome() {
        EXPECT_TRUE(Wait(LevelFlowType::Core));
        EXPECT_TRUE(PassUntil([] { return UISystem::IsOpened<UIMainMenu>(); }));
        EXPECT_EQ(PlayerInventoryItemsState::instance->CurrentWeapon.Value(), "katana");
    }
    void EnterHub() {
        TeslaEventFlow::instance->EnterInTower();
        Game().Tick();
        ASSERT_TRUE(Wait(LevelFlowType::EventTower));
        EXPECT_NE(PlayerInventoryItemsState::instance->CurrentWeapon.Value(), "katana");
    }
    static void EndPhase(EventType event) { EventControllerHub::Get(event).SetTimerRemaining(1s); }
    static bool Runs(EventType event) { return EventControllerHub::Get(event).TryGetEventTimer(); }
};

TEST_F(CyclesInPlay, FromTheHubHeIsSentHomeInEachOfThreeCycles) {
    for (int cycle = 1; cycle <= 3; ++cycle) {
        SCOPED_TRACE(cycle);
        EXPECT_EQ(TeslaEventState::instance->StartedEventCount(), cycle);
        EnterHub();
        EndPhase(EventType::Tesla);
        Pass(3);
        ExpectHome();
        EXPECT_FALSE(Runs(EventType::Tesla));
        EndPhase(EventType::Tesla);
        Pass(3);
        EXPECT_TRUE(Runs(EventType::Tesla));
    }
}

TEST_F(CyclesInPlay, FromAFloorHeComesHomeAfterItsEnd) {
    EnterHub();
    TeslaEventFlow::instance->EnterInLevel();
    Game().Tick();
    ASSERT_TRUE(Wait(LevelFlowType::EventTesla));
    EndPhase(EventType::Tesla);
    ASSERT_TRUE(SteerIntoPlay());
    LetGo();
    Pass(3);
    EXPECT_FALSE(Runs(EventType::Tesla));
    EXPECT_EQ(CurrentFlow(), LevelFlowType::EventTesla);
    PlayerStatsHandler::instance->Death(kZero, true);
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIRevivePopup>(); }));
    UIRevivePopup::CloseButtonClicked();
    ASSERT_TRUE(PassUntil([] {
        return UISystem::IsOpened<UIEventDeathScreen>() && !UISystem::IsAnimating<UIEventDeathScreen>();
    }));
    Tap(UISystem::Get<UIEventDeathScreen>().exitButton->Object());
    ExpectHome();
}

TEST_F(CyclesInPlay, WhoStandsAtTheDoorWhenItClosesGoesOnPlaying) {
    LiveEvents::Get(EventType::Tesla).Open();
    Pass(1);
    ASSERT_TRUE(UISystem::IsOpened<UITeslaEventLaunchScreen>());
    EndPhase(EventType::Tesla);
    Pass(3);
    EXPECT_FALSE(UISystem::IsOpened<UITeslaEventLaunchScreen>());
    ExpectHome();

    LiveEvents::Get(EventType::IceBase).Open();
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIIceBaseScreen>(); }));
    EndPhase(EventType::IceBase);
    Pass(3);
    EXPECT_TRUE(PassUntil([] { return !UISystem::IsOpened<UIIceBaseScreen>(); }));
    ExpectHome();
}

TEST_F(CyclesInPlay, WhoLacksTheShardsOfAnEventIsLedToIt) {
    const auto openPage = [&](EventType event) {
        UISystem::BuildAndShow<UIHeroMenu>();
        Pass(1);
        UIHeroChooseMenu::EventChosen(EventHeroes::Get().GetHeroType(event));
    };
    const auto wantStar = [&](EventType event) {
        HeroManager::instance->Unlock(EventHeroes::Get().GetHeroType(event), "test");
        openPage(event);
        UISystem::Get<UIHeroMenu>().heroInfoMenu->UpgradeButton_OnClick();
    };
    openPage(EventType::Tesla);
    UISystem::Get<UIHeroMenu>().heroInfoMenu->missionsHeroUnlocker->OnSpecialMissionsClick();
    ASSERT_TRUE(Wait(LevelFlowType::EventTower)) << "without another screen on the way";
    wantStar(EventType::Tesla);
    Pass(1);
    EXPECT_TRUE(UISystem::IsOpened<UIHeroMenu>()) << "he is there already";
    TeslaEventFlow::instance->ExitFromTower();
    ExpectHome();

    wantStar(EventType::Tesla);
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UITeslaEventLaunchScreen>(); }));
    Pass(1);
    UITeslaEventLaunchScreen::BackButtonClicked();
    EXPECT_TRUE(PassUntil([] { return UISystem::IsOpened<UIHeroMenu>(); }));
    wantStar(EventType::IceBase);
    EXPECT_TRUE(PassUntil([] { return UISystem::IsOpened<UIIceBaseScreen>(); }));
}

TEST_F(CyclesInPlay, WhoBeginsTheWholeGameAnewFindsTheFirstCycleWhenHeIsThereAgain) {
    ASSERT_TRUE(Runs(EventType::Tesla));
    LevelManager::instance->ResetGame();
    ASSERT_TRUE(PassUntil([last = Ref(LevelFlowController::instance)] { return !last && InLevel(); }));
    ASSERT_FALSE(Runs(EventType::Tesla));
    CoreLoopFlowState::instance->CurrentPackIndex.SetValue(16);
    EventControllerHub::Get(EventType::Tesla).Refresh();
    EXPECT_EQ(TeslaEventState::instance->StartedEventCount(), 1);
}

TEST_F(CyclesInPlay, WhoWasAwayFindsTheNextCycleFromItsStart) {
    EnterHub();
    MoveClock(24h * 40);
    KillAndStart();
    ExpectHome();
    EXPECT_EQ(TeslaEventState::instance->StartedEventCount(), 2);
    const float whole = RemoteConfigInitter::TeslaEventConfig->DurationInDays * 24 * 60 * 60;
    EXPECT_GT(*LiveEvents::Get(EventType::Tesla).TimeLeft(), whole - 600);
}

}  // namespace
