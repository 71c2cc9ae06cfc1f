#include "engine/time/trusted_clock.h"
#include "game/base/game_update_service.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_economy.h"
#include "game/core/time/local_timer.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/quests/quest_kinds.h"
#include "game/events/quests/quest_manager.h"
#include "game/events/quests/stars_bar.h"
#include "game/level/flow/default_modes.h"
#include "game/menu/more_tokens_popup.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "game/road/progression/level_progress_node_handler.h"
#include "game/screens/counters/currency_counter.h"
#include "game/ui/hud/level_progress_node.h"
#include "support/menu_test.h"

using namespace game;

// A player who has come far enough for quests. The easy one is done when he has won a level.
class QuestsTest : public MenuTest {
protected:
    QuestsTest() {
        TrustedClock::FollowTicks(kStart);
        GameUpdateService::CommitUpdate(GameUpdateService::GameService::LevelManager);
        State().CoreLoopFlowState.CurrentPackIndex.SetValue(4);
        State().CoreLoopFlowState.CurrentLevelIndex.SetValue(1);
        State().TutorialState.AnimationFirstTime.SetValue(false);
        constexpr std::array kKinds{"CompleteLevelsQuest", "KillEnemiesInMeleeQuest", "KillSnipersQuest"};
        for (size_t slot = 0; slot < kKinds.size(); ++slot) Slot(slot).Type.SetValue(kKinds[slot]);
        const QuestConfig::Pool& easy = QuestConfig::Shared().GetPool(QuestComplexity::Easy);
        const Quest& levels = **std::ranges::find(easy, kKinds[0], &Quest::Kind);
        Slot(0).Progress.SetValue(levels.GetMaxProgress() - 1);
    }
    ~QuestsTest() override {
        RemoteConfigInitter::QuestSettings = std::make_shared<QuestSettings>();
        TrustedClock::FollowRealTime();
    }
    static constexpr Moment kStart = std::chrono::sys_days(std::chrono::year(2026) / 3 / 15);

    QuestData& Slot(size_t slot) { return State().QuestsState.CurrentQuests[slot]; }
    static int Amount(RewardType type) { return CurrencyManager::instance->GetCurrency(type); }
    int Shown(RewardType type) {
        for (const UICurrencyCounter* counter : world.FindAll<UICurrencyCounter>(true))
            if (counter->type == type) return std::stoi(counter->counterText->text);
        return -1;
    }
    static void WinLevel() { GameModeWithElevatorsIntro::ElevatorPlayerEntered(); }
    static void Open() { Quests::Get().OpenQuests(); }
};

TEST_F(QuestsTest, CompletedQuestIsPaidAtOnceAndShownOnce) {
    StartLevel();
    const int money = Amount(RewardType::Money);
    WinLevel();
    WinLevel();
    GameMode::EventCompleteLevel.Raise();
    EXPECT_TRUE(Slot(0).IsCompleted.Value());
    EXPECT_EQ(Amount(RewardType::Money), money + 50) << "one level counts once";
    EXPECT_EQ(Amount(RewardType::Stars), 1);

    StartLevel();  // the next level
    EXPECT_EQ(Shown(RewardType::Money), money) << "it is still to fly in";
    ASSERT_TRUE(Quests::Get().NeedToVisualizeCompletedQuests());
    bool isSeen = false;
    Quests::Get().ShowCompletedQuests([&] { isSeen = true; });
    Pass(8);
    EXPECT_EQ(Shown(RewardType::Money), money + 50);
    EXPECT_EQ(Get<UIQuests>().progressBar->progressText->text, "1/50");
    EXPECT_FALSE(isSeen);
    Tap(*Get<UIQuests>().closeButton);
    Tap(*Get<UIQuests>().closeButton);  // a double click
    Pass(0.5f);
    EXPECT_EQ(starts, 0) << "he only closed the window";
    EXPECT_TRUE(isSeen);
    EXPECT_FALSE(Quests::Get().NeedToVisualizeCompletedQuests());
    EXPECT_EQ(Amount(RewardType::Money), money + 50);
}

// A player who lost his contract comes to the menu from the heroes' screen.
TEST_F(QuestsTest, CompletedQuestsAndMoreTokensDoNotOpenTogether) {
    State().CoreLoopFlowState.CurrentLevelIndex.SetValue(0);
    State().RewardGeneratorState.PackWithHeroReward.SetValue(4);  // else a hero is offered first
    StartLevel();
    WinLevel();
    CoroutineHost::instance->StartRoutine([]() -> Routine {
        co_await Seconds(0.3f);  // before the menu
        UIHeroInfoMenu::EventUpgrading(HeroType::outfit_default);
    });
    StartLevel({.WithMenuButtons = true});
    EXPECT_TRUE(IsOpen<UIQuests>());
    EXPECT_FALSE(IsOpen<UIMoreTokensPopup>());
    Get<UIQuests>().closeButton->Click();
    Pass(1);
    UISystem::BuildAndShow<UIHeroMenu>();
    Pass(0.2f);
    Get<UIHeroMenu>().Close();
    Pass(1);
    EXPECT_TRUE(IsOpen<UIMoreTokensPopup>()) << "the offer only waits";
}

TEST_F(QuestsTest, WhoClosesTheWindowEarlyFindsHisCountersRight) {
    StartLevel();
    WinLevel();
    for (const float seconds : {0.05f, 1.2f, 2.2f, 3.4f}) {
        StartLevel();
        Slot(0).IsCompleted.SetValue(false);
        QuestManager::instance->DebugCompleteQuest(0);
        StartLevel();
        Open();
        Pass(seconds);
        UISystem::Hide<UIQuests>();
        Pass(3);
        EXPECT_EQ(Shown(RewardType::Money), Amount(RewardType::Money)) << "after " << seconds;
    }
}

TEST_F(QuestsTest, OpenedAgainWhileItFadesTheWindowStaysInSight) {
    StartLevel();
    Open();
    Pass(1);
    UISystem::Hide<UIQuests>();
    Open();
    Pass(1);
    EXPECT_EQ(Get<UIQuests>().canvasGroup->alpha, 1);
}

TEST_F(QuestsTest, WhoSpendsWhatIsStillToFlyInSeesNoDebt) {
    StartLevel();
    WinLevel();
    CurrencyManager::instance->ChangeAmount(RewardType::Money, 10 - Amount(RewardType::Money), "test");
    StartLevel();
    EXPECT_EQ(Shown(RewardType::Money), 0);
    Open();
    Pass(6);
    EXPECT_EQ(Shown(RewardType::Money), 10);
}

TEST_F(QuestsTest, TheWindowOpensByItselfWhereNoExitShowedIt) {
    StartLevel();
    WinLevel();
    StartLevel();
    EXPECT_FALSE(IsOpen<UIQuests>());
    State().CoreLoopFlowState.CurrentLevelIndex.SetValue(0);
    StartLevel();
    EXPECT_TRUE(IsOpen<UIQuests>());
    Pass(5);
    EXPECT_EQ(Shown(RewardType::Money), Amount(RewardType::Money));
}

TEST_F(QuestsTest, WhoClosedTheGameBeforeHeSawTheFullBarIsPaidNextTime) {
    State().CoreLoopFlowState.CurrentLevelIndex.SetValue(0);
    StartLevel();
    EXPECT_FALSE(IsOpen<UIQuests>());
    CurrencyManager::instance->ChangeAmount(RewardType::Stars, 50, "test");
    StartLevel();
    ASSERT_TRUE(IsOpen<UIQuests>());
    Tap(*Get<UIQuests>().closeButton);
    EXPECT_TRUE(HeroManager::instance->IsUnlocked(RemoteConfigInitter::QuestSettings->HeroType));
    EXPECT_FALSE(Quests::Get().NeedToVisualizeCompletedQuests());
}

TEST_F(QuestsTest, WithTheHeroWonTheBarBeginsAnewForTokens) {
    StartLevel();
    CurrencyManager::instance->ChangeAmount(RewardType::Stars, 53, "test");
    Open();
    const UIQuestProgressBar& bar = *UISystem::Get<UIQuests>().progressBar;
    EXPECT_EQ(bar.progressText->text, "53/50");
    for (int tenths = 0; tenths < 60 && bar.progressText->text != "3/10"; ++tenths) Pass(0.1f);
    EXPECT_EQ(bar.progressText->text, "3/10");
    EXPECT_TRUE(IsOpen<UIQuests>()) << "he sees it before his hero comes";
}

// A full bar is emptied and paid for in one step, whenever the player turns away.
TEST_F(QuestsTest, FullBarPaysTheHeroOnceAndThenTokens) {
    const HeroType prize = RemoteConfigInitter::QuestSettings->HeroType;
    // At once, before the bar is emptied, and while the hero's lock breaks.
    for (const float seconds : {0.1f, 1.0f, 2.2f}) {
        FindRecord<&UnlockedHeroData::Type>(State().HeroManagerState.UnlockedHeroes, prize)
            ->IsUnlocked.SetValue(false);
        StartLevel();
        CurrencyManager::instance->ChangeAmount(RewardType::Stars, 62 - Amount(RewardType::Stars), "test");
        EXPECT_TRUE(Quests::Get().NeedToShowProgressBarHeroReward());
        Open();
        Pass(seconds);
        UISystem::Hide<UIQuests>();
        EXPECT_EQ(Amount(RewardType::Stars), 12) << "after " << seconds;
        EXPECT_TRUE(HeroManager::instance->IsUnlocked(prize)) << "after " << seconds;
        EXPECT_EQ(Quests::Get().GetMaxBarProgress(), 10);

        const int tokens = Amount(RewardType::Tokens);
        Pass(15);
        if (!IsOpen<UIQuests>()) Open();
        Pass(10);
        EXPECT_EQ(Amount(RewardType::Stars), 2) << "after " << seconds;
        EXPECT_EQ(Amount(RewardType::Tokens), tokens + 150);
        EXPECT_EQ(Shown(RewardType::Tokens), tokens + 150);
    }
}

TEST_F(QuestsTest, WithoutAHeroTheBarPaysTokens) {
    const HeroType prize = std::exchange(RemoteConfigInitter::QuestSettings->HeroType, kNoHero);
    StartLevel();
    const int tokens = Amount(RewardType::Tokens);
    CurrencyManager::instance->ChangeAmount(RewardType::Stars, 10 - Amount(RewardType::Stars), "test");
    Open();
    Pass(10);
    EXPECT_EQ(Amount(RewardType::Tokens), tokens + 150);
    RemoteConfigInitter::QuestSettings->HeroType = prize;
}

TEST_F(QuestsTest, TheRowOfLevelsGivesWayToWhatTheBarPays) {
    StartLevel();
    HeroManager::instance->Unlock(RemoteConfigInitter::QuestSettings->HeroType, "test");
    CurrencyManager::instance->ChangeAmount(RewardType::Stars, 12, "test");
    LevelProgressNodeHandler::instance->ShowProgressBar(false);
    const SceneObject& levels = LevelProgressNodeHandler::instance->levelProgressNode->Object();
    Open();
    Pass(0.5f);
    EXPECT_TRUE(levels.ActiveSelf());
    Pass(7);
    EXPECT_EQ(Amount(RewardType::Stars), 2);
    EXPECT_FALSE(levels.ActiveSelf());
}

TEST_F(QuestsTest, NewOnesComeWhenTheirTimeIsOver) {
    StartLevel();
    const std::string begun = State().QuestsState.Date.Value();
    EXPECT_FALSE(begun.empty()) << "the time begins with the first level";
    const auto begin = [&](std::chrono::hours ago) {
        State().QuestsState.Date.SetValue(LocalTimer::FromDateTimeToString(TrustedClock::Now() - ago));
    };
    const auto isNew = [&] { return Slot(0).Progress.Value() == 0 && QuestManager::NewQuestsAppeared; };

    begin(std::chrono::hours(11));
    Pass(1);
    EXPECT_FALSE(isNew());
    Open();
    Pass(1);
    begin(std::chrono::hours(12));  // while the window is open
    Pass(4);
    EXPECT_TRUE(isNew());
    EXPECT_EQ(Get<UIQuests>().items[0]->GetData().CurrentProgress, 0);
    EXPECT_FLOAT_EQ(Get<UIQuests>().items[2]->Object().LocalScale().x, 1);
    UISystem::Hide<UIQuests>();
    EXPECT_FALSE(QuestManager::NewQuestsAppeared);

    Slot(0).Progress.SetValue(1);
    begin(std::chrono::hours(24 * 30));  // the game was closed for a month
    StartLevel();
    EXPECT_TRUE(isNew());
    EXPECT_TRUE(LocalTimer::IsRunning(State().QuestsState.Date.Value(), 60));

    QuestManager::NewQuestsAppeared = false;
    begin(-std::chrono::hours(24 * 900));  // the clock was years ahead, and is right again
    StartLevel();
    EXPECT_FALSE(isNew());
    EXPECT_TRUE(LocalTimer::IsRunning(State().QuestsState.Date.Value(), 60));

    RemoteConfigInitter::QuestSettings->ResetTimerMinutes = -5;
    StartLevel();
    Pass(30);
    EXPECT_FALSE(QuestManager::NewQuestsAppeared) << "a minute at least";
}

// A quest that was completed where quests rest, or before a new set came, must not keep the player in the
// exit of a level.
TEST_F(QuestsTest, NothingIsShownWhileTheQuestsRest) {
    StartLevel();
    WinLevel();
    State().LevelManagerState.SetCurrentLevelFlowType(LevelFlowType::EventIceBase);
    EXPECT_EQ(UICurrencyCounter::notYetShown(RewardType::Money), 0) << "counters tell all that he has";
    QuestManager::instance->Restart();
    EXPECT_FALSE(Quests::Get().NeedToVisualizeCompletedQuests());
    Open();
    Pass(2);
    for (const Ref<UIQuestItem>& row : Get<UIQuests>().items) EXPECT_FALSE(row->Object().ActiveSelf());
    UISystem::Hide<UIQuests>();
    State().LevelManagerState.SetCurrentLevelFlowType(LevelFlowType::Core);
}

TEST_F(QuestsTest, ACompletedQuestOfAnEarlierSetHasNoRowAndNoStars) {
    StartLevel();
    const int money = Amount(RewardType::Money);
    WinLevel();
    State().QuestsState.Date.SetValue(
        LocalTimer::FromDateTimeToString(TrustedClock::Now() - std::chrono::hours(20)));
    StartLevel();
    Open();
    Pass(6);
    EXPECT_EQ(Get<UIQuests>().progressBar->progressText->text, "1/50");
    for (const Ref<UIQuestItem>& row : Get<UIQuests>().items) EXPECT_FALSE(row->GetData().IsCompleted);
    EXPECT_EQ(Shown(RewardType::Money), money + 50);
}

TEST_F(QuestsTest, RestartListensOnceAndLockingStopsAll) {
    StartLevel();
    QuestManager& manager = *QuestManager::instance;
    const auto listeners = [] {
        return std::vector{Quest::Updated.Count(),
                           UIQuestProgressBar::RewardAnimationEnded.Count(),
                           UIQuests::DebugReset.Count(),
                           Get<UIQuests>().Hiding.Count(),
                           Get<UIMainMenu>().Showing.Count(),
                           GameModeWithElevatorsIntro::ElevatorPlayerEntered.Count()};
    };
    const std::vector<int> before = listeners();
    manager.Restart();
    manager.Restart();
    EXPECT_EQ(listeners(), before);

    RemoteConfigInitter::QuestSettings->StartsAtContractIndex = -1;
    manager.Restart();
    EXPECT_EQ(Quest::Updated.Count(), 0);
    WinLevel();
    EXPECT_FALSE(Slot(0).IsCompleted.Value());
}

TEST_F(QuestsTest, ShopsOfferWhatAQuestWantsUntilThePlayerHoldsIt) {
    Slot(1).Type.SetValue("KillEnemiesWithAkQuest");
    Slot(2).Type.SetValue("KillEnemiesWithRpgQuest");
    StartLevel();
    EXPECT_EQ(QuestManager::GetQuestWeapon().size(), 2u);
    QuestManager::instance->DebugCompleteQuest(2);
    ASSERT_EQ(QuestManager::GetQuestWeapon().size(), 1u);
    PlayerInventory::instance->itemsCollection = &ItemsCatalogue();
    PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetWeaponById("weapon_ak47"), false, false);
    EXPECT_TRUE(QuestManager::GetQuestWeapon().empty());
}
