#include "engine/canvas/text.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/events/cards/add_card_popup.h"
#include "game/events/cards/card_controller.h"
#include "game/events/cards/cards_view.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/icebase/icebase_flow.h"
#include "game/events/icebase/icebase_screen.h"
#include "game/events/icebase/icebase_screen_controller.h"
#include "game/events/icebase/level_counter.h"
#include "game/events/menu/event_button.h"
#include "game/events/wheel/wheel_screen.h"
#include "game/level/flow/game_mode.h"
#include "game/screens/chests/chest_info_popup.h"
#include "game/ui/gems/gems_popup.h"
#include "game/widgets/blocker.h"
#include "game/widgets/timer_widget.h"
#include "support/begun_contract.h"

namespace game {
namespace {

// A player with the frozen base before him, whose first level brings a small chest.
class IceBaseVisit : public BegunContract {
protected:
    IceBaseVisit() { IceBaseEventFlow::SetPack(pack_); }
    ~IceBaseVisit() override { IceBaseEventFlow::iceBaseFlowPack = nullptr; }

    static IceBaseFlowState& State() { return *IceBaseFlowState::instance; }
    static int Amount(RewardType type) { return CurrencyManager::instance->GetCurrency(type); }
    static int Cards() { return CardControllerHub::instance->Get(EventType::IceBase).CalculateCardAmount(); }
    static UIIceBaseScreen& Screen() { return UISystem::Get<UIIceBaseScreen>(); }
    static bool InChain() { return InLevel() && CurrentFlow() == LevelFlowType::EventIceBase; }

    void Begin() {
        BeginAnew();
        Start();
        ASSERT_TRUE(PassUntil([] { return InCoreLoop() && UISystem::IsOpened<UIMainMenu>(); }));
        Pass(1);
    }
    // Opens the map of the frozen base. From here on, PassUntil() no longer taps the buttons that lead on.
    void Open() {
        tapsTheWayOn = false;
        const auto& key =
            dynamic_cast<UIEventButton&>(UISystem::Get<UIMainMenu>().GetEventButton(EventType::IceBase));
        Tap(key.enabledButton->Object());
        Tap(key.enabledButton->Object());  // a second tap, before the screen is there
    }
    bool TapWhenThere(const UIButton& button) {
        const Ref<const UIButton> key = &button;
        if (!PassUntil([&] { return key && key->Object().ActiveInHierarchy() && key->CanBeClicked(); }))
            return false;
        Pass(0.7f);
        Tap(button.Object());
        return true;
    }
    // Enters the next level of the chain.
    bool Play() {
        return TapWhenThere(*Screen().Buttons->playButton) && PassUntil([] { return InChain(); });
    }
    void Win() {
        const Ref<LevelFlowController> level = LevelFlowController::instance;
        GameMode::EventStartGameplay();
        GameMode::EventEndGameplay();
        GameMode::EventCompleteLevel();
        ASSERT_TRUE(PassUntil([&] { return !level && CurrentFlow() == LevelFlowType::Core; }));
    }
    void Lose() {
        Die();
        ASSERT_TRUE(TapWhenThere(*UISystem::Get<UIEventDeathScreen>().exitButton));
        ASSERT_TRUE(PassUntil([] { return CurrentFlow() == LevelFlowType::Core && Screen().IsOpened(); }));
    }

private:
    const IceBaseFlowPack pack_ = IceBaseFlowPack::Read(
        R"({"chests": [{"level": 0, "chest": 0}],
            "chains": [{"levels": [{"scene": "ice_base/guards_1"}, {"scene": "ice_base/guards_2"},
                                   {"scene": "ice_base/guards_3"}]}]})",
        "test");
};

TEST_F(IceBaseVisit, WinsOpensTheChestLosesPaysSpinsAndLeaves) {
    Begin();
    IceBaseEventState::instance->SetIsStartOnboardingShown(false);
    Open();
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIIceBaseOnboardingPopup>(); }));
    ASSERT_TRUE(TapWhenThere(*UISystem::Get<UIIceBaseOnboardingPopup>().playButton));
    ASSERT_TRUE(PassUntil([] { return Screen().IsOpened(); }));

    // The player may see what is in the chest before he has won it.
    Pass(2);
    Screen().LevelsProgressView->ChestClick(0);
    Pass(0.5f);
    EXPECT_TRUE(UISystem::IsOpened<UIEventChestInfoPopup>());
    UISystem::Hide<UIEventChestInfoPopup>();

    const int cards = Cards();
    ASSERT_TRUE(Play());
    EXPECT_EQ(Cards(), cards - 1);
    const IceBaseLevelCounter* counter = Game().FindFirst<IceBaseLevelCounter>();
    ASSERT_TRUE(counter) << "he sees how far he is";
    EXPECT_TRUE(counter->label->text.ends_with(" 1/3")) << counter->label->text;
    Win();
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIChestScreen>(); })) << "the map comes by itself";
    EXPECT_EQ(State().ClaimedRewardCount.Value(), 1);
    tapsTheWayOn = true;
    ASSERT_TRUE(PassUntil([] { return Screen().IsOpened(); }));
    tapsTheWayOn = false;
    EXPECT_TRUE(Screen().CardsView->timer->timerText->Object().ActiveInHierarchy())
        << "he sees when the next card comes";

    // The player loses the second level.
    ASSERT_TRUE(Play());
    Lose();
    const UIIceBaseScreenButtons& keys = *Screen().Buttons;
    CurrencyManager::instance->ChangeAmount(RewardType::Gems, -Amount(RewardType::Gems), "test");
    ASSERT_TRUE(TapWhenThere(*keys.autocompleteLevelButton));
    Pass(0.5f);
    ASSERT_TRUE(UISystem::IsOpened<UIGemsPopup>());
    EXPECT_EQ(State().PassedLevelCount.Value(), 1);
    ASSERT_TRUE(TapWhenThere(*UISystem::Get<UIGemsPopup>().closeButton));
    const int price = std::stoi(keys.levelAutocompletePriceLabel->text);
    CurrencyManager::instance->ChangeAmount(RewardType::Gems, 3 * price, "test");
    ASSERT_TRUE(TapWhenThere(*keys.autocompleteLevelButton));
    Tap(keys.autocompleteLevelButton->Object());
    EXPECT_EQ(Amount(RewardType::Gems), 2 * price);
    EXPECT_EQ(State().PassedLevelCount.Value(), 2);
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIWheelRouletteScreen>(); }));
    EXPECT_TRUE(Screen().Object().ActiveInHierarchy()) << "the level flashes while the wheel fades in";
    EXPECT_EQ(State().ClaimedRewardCount.Value(), 2);
    tapsTheWayOn = true;  // the player spins the wheel, and leaves the map
    EXPECT_TRUE(PassUntil([] { return UISystem::IsOpened<UIMainMenu>(); }));
    EXPECT_FALSE(Screen().IsOpened());
}

TEST_F(IceBaseVisit, TheLastLevelThatWasBoughtIsShownAsWonAtTheNextVisit) {
    Begin();
    for (int level = 0; level < 2; ++level) IceBaseEventFlow::instance->IncrementPassedLevelCount();
    State().ClaimedRewardCount.SetValue(2);
    State().PresentedPassedLevelCount = 2;
    State().SameLevelStartCount.SetValue(1);
    CurrencyManager::instance->ChangeAmount(RewardType::Gems, 1000, "test");
    Open();
    ASSERT_TRUE(PassUntil([] { return Screen().IsOpened(); }));
    ASSERT_TRUE(TapWhenThere(*Screen().Buttons->autocompleteLevelButton));
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIWheelRouletteScreen>(); }));
    const auto* last =
        dynamic_cast<UIIceBaseLevelSegmentView*>(Screen().LevelsProgressView->GetSegmentViews().back());
    ASSERT_TRUE(last);
    EXPECT_EQ(last->activeRoot->alpha, 1);
    EXPECT_TRUE(Screen().eventTimerWidget->Object().ActiveSelf());
    tapsTheWayOn = true;  // the player spins the wheel, and leaves the map
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIMainMenu>(); }));
    Pass(1);
    Open();
    EXPECT_TRUE(PassUntil([&] { return last->completedRoot->alpha == 1; }));
    Pass(1);
    EXPECT_FALSE(Screen().eventTimerWidget->Object().ActiveSelf()) << "he need not hurry any more";
}

TEST_F(IceBaseVisit, WhoClosesTheGameBeforeTheLevelIsThereKeepsHisCard) {
    Begin();
    Open();
    ASSERT_TRUE(PassUntil([] { return Screen().IsOpened(); }));
    Pass(3);
    const int cards = Cards();
    ASSERT_TRUE(TapWhenThere(*Screen().Buttons->playButton));
    ASSERT_TRUE(PassUntil([&] { return Cards() == cards - 1; }, 1));
    KeyValueStore::Shared().Flush();
    KillAndStart();
    ASSERT_TRUE(PassUntil([] { return InCoreLoop(); }));
    EXPECT_EQ(Cards(), cards);
}

TEST_F(IceBaseVisit, NoChestIsLostOrComesTwiceWhenTheGameIsKilled) {
    for (const float seconds : {0.0f, 0.5f, 1.5f, 2.5f, 3.5f, 5.0f, 8.0f}) {
        Begin();
        IceBaseEventFlow::instance->EnterCurrentLevel();
        Game().Tick();
        ASSERT_TRUE(PassUntil([] { return InChain(); }));
        const HeroType hero = EventHeroes::Get().GetHeroType(EventType::IceBase);
        const int before = CurrencyManager::instance->GetShards(hero);
        Win();
        Pass(seconds);
        KeyValueStore::Shared().Flush();  // as when the player looks at something else
        KillAndStart();
        ASSERT_TRUE(PassUntil([] { return InCoreLoop(); }));
        ASSERT_TRUE(PassUntil([] {
            return UISystem::IsOpened<UIMainMenu>() &&
                   !IceBaseScreenController::instance->AreChangesAvailable();
        }));
        const ChestContents chest = ChestSettings::Of(EventType::IceBase, 0).ChestVisualData;
        const int won = CurrencyManager::instance->GetShards(hero) - before;
        EXPECT_GE(won, chest.MinShards) << seconds;
        EXPECT_LE(won, chest.MaxShards) << seconds;
        EXPECT_EQ(State().ClaimedRewardCount.Value(), 1);
        End();
    }
}

TEST_F(IceBaseVisit, EndsWithTheEventAndCanBeginAnewWhenItWasCovered) {
    Begin();
    Open();
    ASSERT_TRUE(PassUntil([] { return Screen().IsOpened(); }));
    Pass(3);
    // Another screen takes its place, and the player goes on from there to the menu.
    UISystem::BuildAndShow<UIMainMenu>();
    Pass(1);
    EXPECT_FALSE(Screen().IsOpened());
    Open();
    Pass(3);
    EXPECT_TRUE(Screen().IsOpened());
    EventControllerHub::Get(EventType::IceBase).SetTimerRemaining(std::chrono::seconds(1));
    Pass(4);
    EXPECT_FALSE(Screen().IsOpened());
    EXPECT_TRUE(UISystem::IsOpened<UIMainMenu>());
}

// The machine sleeps for weeks. What the old map and the windows on it sell would be for the next cycle.
TEST_F(IceBaseVisit, TheMapOfAPastCycleClosesWithAllThatLiesOnIt) {
    Begin();
    Open();
    ASSERT_TRUE(PassUntil([] { return Screen().IsOpened(); }));
    Pass(3);
    State().SetCardsTimerStartDateTime(TrustedClock::Now());
    AddCardPopupController::instance->Show(EventType::IceBase);
    Pass(1);
    ASSERT_TRUE(UISystem::IsOpened<UIAddCardPopup>());
    MoveClock(std::chrono::hours(24 * 40));
    Pass(4);
    ASSERT_EQ(IceBaseEventState::instance->StartedEventCount(), 2);
    EXPECT_FALSE(Screen().IsOpened());
    EXPECT_FALSE(UISystem::IsOpened<UIAddCardPopup>());
    EXPECT_TRUE(UISystem::IsOpened<UIMainMenu>());
}

TEST_F(IceBaseVisit, TheFirstExplanationEndsWithTheEvent) {
    Begin();
    IceBaseEventState::instance->SetIsStartOnboardingShown(false);
    Open();
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIIceBaseOnboardingPopup>(); }));
    Pass(1);
    EventControllerHub::Get(EventType::IceBase).SetTimerRemaining(std::chrono::seconds(1));
    Pass(3);
    EXPECT_FALSE(UISystem::IsOpened<UIIceBaseOnboardingPopup>());
    EXPECT_FALSE(Screen().IsOpened());
    EXPECT_TRUE(UISystem::IsOpened<UIMainMenu>());
    EXPECT_FALSE(UIBlocker::IsBlocking());
}

// For an event that is over nothing is explained any more, and nothing sold.
TEST_F(IceBaseVisit, WhatLiesOverTheMapClosesWithTheEvent) {
    Begin();
    Open();
    ASSERT_TRUE(PassUntil([] { return Screen().IsOpened(); }));
    Pass(3);
    const auto ask = [&] {
        Tap(Screen().Buttons->onboardingButton->Object());
        Pass(1);
        ASSERT_TRUE(UISystem::IsOpened<UIIceBaseOnboardingPopup>());
    };
    ask();
    TapKey("Escape");
    Pass(1);
    EXPECT_FALSE(UISystem::IsOpened<UIIceBaseOnboardingPopup>());
    EXPECT_TRUE(Screen().IsOpened()) << "only what lies on top";
    ask();
    State().SetCardsTimerStartDateTime(TrustedClock::Now());
    AddCardPopupController::instance->Show(EventType::IceBase);
    Pass(1);
    ASSERT_TRUE(UISystem::IsOpened<UIAddCardPopup>());
    CurrencyManager::instance->ChangeAmount(RewardType::Gems, 100, "test");
    const int gems = Amount(RewardType::Gems);
    EventControllerHub::Get(EventType::IceBase).SetTimerRemaining(std::chrono::seconds(0));
    UIAddCardPopup::BuyClicked();
    EXPECT_EQ(Amount(RewardType::Gems), gems);
    Pass(4);
    EXPECT_FALSE(UISystem::IsOpened<UIIceBaseOnboardingPopup>());
    EXPECT_FALSE(UISystem::IsOpened<UIAddCardPopup>());
    EXPECT_TRUE(UISystem::IsOpened<UIMainMenu>());
}

}  // namespace
}  // namespace game
