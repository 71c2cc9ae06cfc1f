#include "game/menu/main_menu.h"

#include "game/character/joystick.h"
#include "game/core/cloud/cloud_save_manager.h"
#include "game/core/types/reward_type.h"
#include "game/menu/advert_screen.h"
#include "game/menu/feature_buttons.h"
#include "game/menu/infinity_loop.h"
#include "game/menu/link_account_window.h"
#include "game/menu/more_tokens_popup.h"
#include "game/menu/settings.h"
#include "game/spare/screens/pointer_mask.h"
#include "game/widgets/ad_button.h"
#include "game/widgets/blocker.h"
#include "game/widgets/pop_up_notificator.h"
#include "game/widgets/special_offer_button.h"
#include "support/menu_test.h"

using namespace game;

class MainMenuTest : public MenuTest {
protected:
    int Tokens() const { return CurrencyManager::instance->GetCurrency(RewardType::Tokens); }
    AdvertScreen& Advert() { return *world.FindFirst<AdvertScreen>(true); }
};

TEST_F(MainMenuTest, TouchOfTheStickStartsTheLevelOnce) {
    StartLevel();
    EXPECT_TRUE(IsOpen<UIMainMenu>());
    EXPECT_TRUE(Get<UIMainMenu>().uiInfinityLoop->Object().ActiveInHierarchy());
    EXPECT_EQ(starts, 0);
    Touch(kMiddle);
    EXPECT_EQ(starts, 1);
    Touch(kMiddle);
    Pass(1);
    EXPECT_EQ(starts, 1);
    EXPECT_FALSE(Get<UIMainMenu>().Object().ActiveSelf());
    EXPECT_FALSE(UIBlocker::IsBlocking());
}

TEST_F(MainMenuTest, TheHandFollowsTheDotsAlsoWhenTheyWereMoved) {
    StartLevel();
    UIInfinityLoop& hint = *Get<UIMainMenu>().uiInfinityLoop;
    hint.Object().Rectangle()->SetAnchoredPosition({0, 900});
    hint.Appear();
    const auto height = [](const Ref<RectTransform>& at) { return at->Object().Position().y; };
    const auto [low, high] = std::ranges::minmax(hint.pathObjects, {}, height);
    for (float passed = 0; passed < hint.fingerAnimationTime; passed += 0.1f) {
        Pass(0.1f);
        EXPECT_GT(height(hint.finger), height(low) - 10);
        EXPECT_LT(height(hint.finger), height(high) + 10);
    }
}

TEST_F(MainMenuTest, StickCanBeUsedThroughAPointerMask) {
    StartLevel();
    AddRect(Get<UIMainMenu>(), "mask").Stretch().Object().AddComponent<UIPointerMask>();
    Touch(kMiddle);
    EXPECT_EQ(starts, 1);
}

TEST_F(MainMenuTest, FingerThatWaitsForTheIntroToEndStartsTheLevelWithoutAMenu) {
    world.LoadScene("level");
    Pass(0.2f);
    StartLevel();
    EXPECT_TRUE(IsOpen<UIMainMenu>());
    world.LoadScene("level");
    Pass(0.3f);
    Touch(kMiddle);
    starts = 0;
    Pass(2);
    EXPECT_EQ(starts, 1);
    EXPECT_FALSE(IsOpen<UIMainMenu>());
}

TEST_F(MainMenuTest, PlayButtonStartsTheLevelOnce) {
    StartLevel({.WithMenuButtons = true, .WithPlayButton = true});
    UIMainMenu& menu = Get<UIMainMenu>();
    Touch(kMiddle);
    EXPECT_EQ(starts, 0) << "the stick is off";
    ASSERT_TRUE(menu.playButton->Object().ActiveInHierarchy());
    EXPECT_EQ(menu.playButton->Object().LocalScale(), Vec3(1));
    Tap(*menu.playButton);
    Tap(*menu.playButton);
    EXPECT_EQ(starts, 1);
    Pass(1);
    EXPECT_EQ(starts, 1);
    EXPECT_FALSE(menu.Object().ActiveSelf());
}

TEST_F(MainMenuTest, ShowsOnlyButtonsThatLeadSomewhere) {
    const auto row = [&] { return Get<UIMainMenu>().buttonsPanel->ActiveSelf(); };
    const auto missions = [&] { return world.FindFirst<UIMissionsButton>() != nullptr; };
    StartLevel({.WithMenuButtons = true});
    EXPECT_TRUE(row() && missions());
    EXPECT_TRUE(Get<UIMainMenu>().settings->ActiveSelf());
    EXPECT_FALSE(Get<UIMainMenu>().limitedOfferButton->Object().ActiveSelf());
    EXPECT_FALSE(Get<UIMainMenu>().questButton->ActiveSelf());
    StartLevel();
    EXPECT_FALSE(row() || Get<UIMainMenu>().settings->ActiveSelf());
}

TEST_F(MainMenuTest, ComesBackFromAnotherScreenReadyToPlay) {
    StartLevel({.WithMenuButtons = true, .WithPlayButton = true});
    UIHeroesButton& heroes = *world.FindFirst<UIHeroesButton>();
    Tap(heroes);
    Pass(0.5f);
    EXPECT_TRUE(IsOpen<UIHeroMenu>() && !IsOpen<UIMainMenu>());
    Get<UIHeroMenu>().Close();
    world.Tick(3);
    EXPECT_TRUE(Get<UIMainMenu>().playButton->Object().ActiveInHierarchy()) << "without growing in again";
    Pass(0.5f);
    Tap(*Get<UIMainMenu>().playButton);
    EXPECT_EQ(starts, 1);
}

TEST_F(MainMenuTest, LockedMissionsSayWhenTheyOpen) {
    StartLevel({.WithMenuButtons = true});
    UIMissionsButton& missions = *world.FindFirst<UIMissionsButton>();
    const auto message = [&] { return missions.Object().GetComponentInChildren<UIPopUpMessage>(); };
    Tap(missions);
    ASSERT_TRUE(message());
    EXPECT_EQ(message()->messageText->text, "OPENS AT CONTRACT 9");
    EXPECT_EQ(starts, 0);
    Pass(2);
    ASSERT_TRUE(message());
    EXPECT_EQ(message()->group->alpha, 1) << "until he has read it";
    Pass(0.8f);
    EXPECT_FALSE(message());
    const int before = static_cast<int>(world.FindAll<UIPopUpMessage>(true).size());
    Tap(missions);
    EXPECT_EQ(static_cast<int>(world.FindAll<UIPopUpMessage>(true).size()), before) << "the same again";
}

TEST_F(MainMenuTest, MoreTokensAreForWatchedAdvertsAlone) {
    CoreLoopFlowState::instance->CurrentPackIndex.SetValue(4);
    RewardGeneratorState::instance->PackWithHeroReward.SetValue(4);  // else a hero is offered first
    StartLevel({.WithMenuButtons = true, .WithPlayButton = true});
    UIMainMenu& menu = Get<UIMainMenu>();
    const auto lookAtHeroes = [&] {
        UISystem::BuildAndShow<UIHeroMenu>();
        Pass(0.2f);
        Get<UIHeroMenu>().Close();
        Pass(5);
    };
    lookAtHeroes();
    EXPECT_FALSE(IsOpen<UIMoreTokensPopup>()) << "nothing was spent on a hero";
    UIHeroInfoMenu::EventUpgrading(kFirstHero);
    lookAtHeroes();
    ASSERT_TRUE(IsOpen<UIMoreTokensPopup>());
    EXPECT_FALSE(UIBlocker::IsBlocking());
    EXPECT_FALSE(menu.playButton->Object().ActiveSelf());

    UIMoreTokensPopup& popup = Get<UIMoreTokensPopup>();
    const int before = Tokens();
    Tap(*popup.claimButton);
    EXPECT_EQ(Time::Scale(), 0) << "the game stands still behind an advert";
    Tap(*Advert().closeButton);
    Pass(1);
    EXPECT_EQ(Tokens(), before);
    EXPECT_TRUE(IsOpen<UIMoreTokensPopup>());

    Tap(*popup.claimButton);
    Pass(Advert().duration + 0.1f);
    Tap(*Advert().closeButton);
    EXPECT_EQ(Tokens(), before + 20);
    Tap(*popup.claimButton);
    EXPECT_FALSE(Advert().Object().ActiveSelf()) << "a second advert would be for nothing";
    Pass(3);
    EXPECT_EQ(Tokens(), before + 20);
    EXPECT_FALSE(popup.Object().ActiveSelf());

    lookAtHeroes();
    EXPECT_FALSE(IsOpen<UIMoreTokensPopup>()) << "once in a level";
    Tap(*menu.playButton);
    EXPECT_EQ(starts, 1);
}

TEST_F(MainMenuTest, WhoHasBoughtTheLastStarOfAllIsOfferedNoMoreTokens) {
    CoreLoopFlowState::instance->CurrentPackIndex.SetValue(4);
    RewardGeneratorState::instance->PackWithHeroReward.SetValue(4);
    for (HeroLevelData& hero : State().HeroManagerState.HeroLevels) hero.Count.SetValue(40);
    StartLevel({.WithMenuButtons = true, .WithPlayButton = true});
    UIHeroInfoMenu::EventUpgrading(kFirstHero);
    UISystem::BuildAndShow<UIHeroMenu>();
    Pass(0.2f);
    Get<UIHeroMenu>().Close();
    Pass(5);
    EXPECT_TRUE(IsOpen<UIMainMenu>());
    EXPECT_FALSE(IsOpen<UIMoreTokensPopup>());
}

TEST_F(MainMenuTest, TheQuestsComeBackAfterAnOfferInAMissionToo) {
    CoreLoopFlowState::instance->CurrentPackIndex.SetValue(4);
    RewardGeneratorState::instance->PackWithHeroReward.SetValue(4);  // else a hero is offered first
    LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::Missions);
    StartLevel({.WithMenuButtons = true});
    const Ref<SceneObject>& quests = Get<UIMainMenu>().questButton;
    ASSERT_TRUE(quests->ActiveSelf());
    UISystem::BuildAndShow<UIMoreTokensPopup>();
    Pass(1);
    EXPECT_FALSE(quests->ActiveSelf());
    UISystem::Hide<UIMoreTokensPopup>();
    EXPECT_TRUE(quests->ActiveSelf());
}

TEST_F(MainMenuTest, ClaimedTokensNoLongerOfferToClose) {
    StartLevel({.WithMenuButtons = true});
    UISystem::BuildAndShow<UIMoreTokensPopup>();
    Pass(3);  // the button to close would come in a moment
    UIMoreTokensPopup& popup = Get<UIMoreTokensPopup>();
    Tap(*popup.claimButton);
    Pass(Advert().duration + 0.1f);
    Tap(*Advert().closeButton);
    Pass(0.6f);
    EXPECT_TRUE(IsOpen<UIMoreTokensPopup>());
    EXPECT_FALSE(popup.closeButton->Object().ActiveSelf());
}

TEST_F(MainMenuTest, PlayerChoosesBetweenTwoSavedGames) {
    StartLevel({.WithMenuButtons = true});
    CloudSaveManager& saves = world.Persistent().Create("saves").AddComponent<CloudSaveManager>();
    UILinkAccountWindow& window = Get<UILinkAccountWindow>();
    window.Build();
    EXPECT_EQ(window.local.packIndex->text, "") << "there is no summary yet";
    saves.LocalUserMetadata = UserMetadata{.ContractIndex = 3, .HeroCount = 2};
    int clouds = 0, locals = 0;
    UILinkAccountWindow::CloudSaveClicked.Add(&window, [&] { ++clouds; });
    UILinkAccountWindow::LocalSaveClicked.Add(&window, [&] { ++locals; });

    UISystem::BuildAndShow<UILinkAccountWindow>();
    Pass(1);
    EXPECT_EQ(window.local.packIndex->text, "3");
    EXPECT_EQ(window.local.heroCount->text, "2");
    EXPECT_EQ(window.cloud.packIndex->text, "") << "nothing is kept elsewhere";
    Tap(*window.cloud.choose);
    EXPECT_EQ(clouds, 0);
    Tap(*window.local.choose);
    EXPECT_EQ(locals, 1);
    Pass(1);
    EXPECT_FALSE(IsOpen<UILinkAccountWindow>());

    saves.NakamaUserMetadata = UserMetadata{.ContractIndex = 7, .HeroCount = 4};
    UISystem::BuildAndShow<UILinkAccountWindow>();
    Pass(1);
    EXPECT_EQ(window.cloud.packIndex->text, "7");
    Tap(*window.cloud.choose);
    EXPECT_EQ(clouds, 1);
}

TEST_F(MainMenuTest, OfferButtonGoesWithItsOffer) {
    StartLevel({.WithMenuButtons = true});
    UISpecialOfferButton& offer = *Get<UIMainMenu>().limitedOfferButton;
    LocalTimer first(LocalTimer::GetNowDateString(), 60), second(LocalTimer::GetNowDateString(), 60);
    int clicks = 0;
    offer.Object().SetActive(true);
    offer.SetModel({&first, [] {}, ""});
    offer.SetModel({&second, [&] { ++clicks; }, ""});
    Tap(offer);
    EXPECT_EQ(clicks, 1);
    first.Completed();
    EXPECT_TRUE(offer.Object().ActiveSelf()) << "that was the offer before";
    second.Completed();
    EXPECT_FALSE(offer.Object().ActiveSelf());
}
