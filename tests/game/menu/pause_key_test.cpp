#include "game/menu/pause_screen.h"

#include "game/base/game_speed.h"
#include "game/character/player_stats_handler.h"
#include "game/level/flow/game_mode.h"
#include "game/level/flow/revive_popup.h"
#include "game/screens/heroes/event_hero_window.h"
#include "support/played_game.h"

using namespace game;

// What the escape key does in a level. In the menu and its windows: settings_test.cpp.
class PauseKeyTest : public PlayedGame {};

TEST_F(PauseKeyTest, StopsPlayAlsoWhenTheShardsAreCounted) {
    Start();
    ASSERT_TRUE(SteerIntoPlay());
    LetGo();
    UISystem::Get<UIEventHeroWindow>().SetRewardAmount(EventType::Tesla, 5);
    UISystem::BuildAndShow<UIEventHeroWindow>();
    Pass(0.5f);
    ASSERT_TRUE(UISystem::IsOpened<UIEventHeroWindow>());
    TapKey("Escape");
    EXPECT_TRUE(GameSpeed::IsPaused());
    EXPECT_FALSE(UISystem::IsOpened<UIEventHeroWindow>());
    TapKey("Escape");
    EXPECT_FALSE(GameSpeed::IsPaused());
}

TEST_F(PauseKeyTest, LeavesAPuzzleBeforeItStopsPlay) {
    Start("device_rooms/keypad");
    ASSERT_TRUE(WalkTo({7.5f, 9.3f}));
    ASSERT_TRUE(PassUntil(&Errands::PuzzleWaits, 3));
    TapKey("Escape");
    EXPECT_FALSE(Errands::PuzzleWaits());
    EXPECT_FALSE(GameSpeed::IsPaused());
    TapKey("Escape");
    EXPECT_TRUE(GameSpeed::IsPaused());
}

// The towers' bosses end a level without ending play before.
TEST_F(PauseKeyTest, DoesNotStopWhatLeadsOn) {
    Start();
    ASSERT_TRUE(SteerIntoPlay());
    LetGo();
    GameMode::EventCompleteLevel();
    TapKey("Escape");
    EXPECT_FALSE(GameSpeed::IsPaused()) << "nobody could go on: the screen closes above the pause";
}

TEST_F(PauseKeyTest, DoesNotGiveUpTheLevelOfAHeroWhoCanComeBack) {
    Start();
    ASSERT_TRUE(SteerIntoPlay());
    LetGo();
    LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::EventIceBase);
    PlayerStatsHandler::instance->Death(kZero, true);
    const UIRevivePopup& offer = UISystem::Get<UIRevivePopup>();
    ASSERT_TRUE(PassUntil([&] { return offer.IsOpened() && offer.closeButton->CanBeClicked(); }));
    Pass(0.5f);
    TapKey("Escape");
    EXPECT_TRUE(offer.IsOpened());
    EXPECT_FALSE(GameSpeed::IsPaused()) << "the offer would run out behind it";
}

TEST_F(PauseKeyTest, LeadsOnFromTheShop) {
    KeyValueStore::Shared().Set("G_Current_Pack", 3);
    Start();
    ASSERT_TRUE(PassUntil([&] {
        const UIProposalScreen* shop = UIProposalScreen::instance.Get();
        if (shop && shop->baseObject->ActiveSelf()) return shop->continueButton->button->CanBeClicked();
        if (InLevel()) PassMenuAndShop();
        return false;
    }));
    Pass(0.5f);
    EXPECT_FALSE(Playing());
    tapsTheWayOn = false;
    TapKey("Escape");
    ASSERT_TRUE(PassUntil(&Playing, 5));
    EXPECT_FALSE(GameSpeed::IsPaused());
}
