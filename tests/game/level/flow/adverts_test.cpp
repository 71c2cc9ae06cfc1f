#include "game/core/features/live_events.h"
#include "game/core/publisher/pellum.h"
#include "game/core/save/game_state_manager.h"
#include "game/level/flow/level_end_functions.h"
#include "game/level/flow/zub_ad_functions.h"
#include "game/menu/advert_screen.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/hud/ui_connector.h"
#include "game/ui/transition/transition.h"
#include "support/played_game.h"

using namespace game;

namespace {
class AdvertsTest : public PlayedGame {
protected:
    AdvertsTest() {
        StartContract(0);  // the game of another test may have ended with an advert
        Pass(0.1f);
        End();
        Pellum::config.interstitials = true;
    }
    ~AdvertsTest() override { Pellum::config.interstitials = false; }

    void StartContract(int index) {
        KeyValueStore::Shared().Set("G_Current_Pack", index);
        Start();
        tapsTheWayOn = false;
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    }
    static int Shown() { return KeyValueStore::Shared().Get("G_Purchases_shown_interstitial_count", 0); }
};
}  // namespace

TEST_F(AdvertsTest, NewPlayersAreLeftInPeace) {
    StartContract(0);
    Pass(3);
    EXPECT_EQ(Shown(), 0);
    EXPECT_EQ(KeyValueStore::Shared().Get("kStartedLevel", 0), 1);
    bool wentOn = false;
    ZubAdsManager::TryShowInterstitial("end", false, [&] { wentOn = true; });
    EXPECT_TRUE(wentOn);
    EXPECT_EQ(Shown(), 0);
}

TEST_F(AdvertsTest, OneComesAfterAContractOrSoonAfterAnIntro) {
    StartContract(1);
    Pass(0.6f);
    EXPECT_EQ(Shown(), 0);
    Pass(0.4f);
    EXPECT_EQ(Shown(), 1);
    Pellum::CloseAdvert(false);

    EXPECT_FALSE(LevelEndFunctions::ShouldShowEndLevelInterstitial());
    ZubAdFunctions::ShowInterstitialAtEnd(nullptr);
    EXPECT_EQ(Shown(), 2);
    Pellum::CloseAdvert(false);
    LevelManager::instance->DebugNextLastLevel();
    ASSERT_TRUE(PassUntil([first = Ref(LevelFlowController::instance)] { return !first && InLevel(); }));
    EXPECT_TRUE(LevelEndFunctions::ShouldShowEndLevelInterstitial());
    Pass(3);
    EXPECT_EQ(Shown(), 2) << "two in a row are too many";
}

TEST_F(AdvertsTest, OneThatOpensAsTheScreenClosesCanBeTappedAway) {
    StartContract(0);
    Pass(3);
    UITransition& transition = *UIConnector::GetTransition();
    bool covered = false;
    transition.EventInEnd.Add(&transition, [&] { covered = true; });
    transition.In();
    Pellum::showRewarded("ad_rewarded_continue", nullptr);
    Pass(1);
    EXPECT_FALSE(covered) << "the game stands still";
    Tap(Game().FindFirst<AdvertScreen>()->closeButton->Object());
    Pass(1);
    EXPECT_TRUE(covered);
}

TEST_F(AdvertsTest, WhoLeavesTheTowerIsLeftInPeaceUntilTheNextLevel) {
    StartContract(1);
    ASSERT_TRUE(PassUntil([] { return Shown() == 1; }));
    Pellum::CloseAdvert(false);
    LiveEvents::EventTowerExiting();
    for (const int shown : {1, 2}) {
        LevelManager::instance->LoadLevel();
        ASSERT_TRUE(PassUntil([last = Ref(LevelFlowController::instance)] { return !last && InLevel(); }));
        Pass(3);
        EXPECT_EQ(Shown(), shown);
        Pellum::CloseAdvert(false);
    }
}
