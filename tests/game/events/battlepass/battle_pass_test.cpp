#include "game/events/battlepass/battle_pass_test.h"

#include "engine/render/camera.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/battlepass/battle_pass_track.h"
#include "game/events/battlepass/level_confirm_popup.h"
#include "game/screens/chests/chest_info_popup.h"
#include "game/screens/chests/chest_screen.h"
#include "game/screens/counters/currency_receiver.h"
#include "game/screens/rewards/hero_presentation_screen.h"
#include "game/ui/gems/gems_popup.h"
#include "game/widgets/blocker.h"

using namespace game;

TEST_F(BattlePassTest, ACellPaysWhatItShowsOnce) {
    OpenPass(TagsFor(2));
    ASSERT_TRUE(IsOpen<UIBattlePassScreen>());
    EXPECT_EQ(Controller().GetUnopenedChestsAmount(), 4);
    const BattlePassConfig::CellData cell = Config().FreeCells()[0];
    ASSERT_EQ(cell.RewardType, RewardType::Money);
    const int money = Amount(RewardType::Money);
    Take(0);
    EXPECT_EQ(Amount(RewardType::Money), money + cell.Amount) << "at once, not when its icons have landed";
    Take(0);
    Pass(2);
    Take(0);
    EXPECT_EQ(Amount(RewardType::Money), money + cell.Amount);
    EXPECT_EQ(Controller().GetUnopenedChestsAmount(), 3);
    Take(5);
    EXPECT_EQ(Controller().GetUnopenedChestsAmount(), 3) << "not reached yet";
}

TEST_F(BattlePassTest, AChestOpensAndLeadsBackToTheList) {
    OpenPass(TagsFor(1));
    ASSERT_EQ(Config().PremiumCells()[0].MyMode, BattlePassConfig::CellData::Mode::SmallChest);
    const int money = Amount(RewardType::Money);
    Take(0, true);
    EXPECT_GT(Amount(RewardType::Money), money);
    Take(0, true);
    ASSERT_TRUE(IsOpen<UIChestScreen>());
    EXPECT_EQ(ChestViewController::instance->Model.Rewards.size(), 1u);
    UISystem::HideWindowAndShowPreviousWindow<UIChestScreen>();
    Pass(2);
    EXPECT_TRUE(IsOpen<UIBattlePassScreen>());
    EXPECT_EQ(Controller().GetScreenModel().StatePremium[0], CellState::Collected);
}

TEST_F(BattlePassTest, WhatIsAheadIsExplainedInsteadOfGiven) {
    OpenPass(TagsFor(1));
    Take(1);  // tokens: everybody knows what they are
    EXPECT_FALSE(IsOpen<UIEventChestInfoPopup>());
    Take(2);
    EXPECT_TRUE(IsOpen<UIEventChestInfoPopup>());
    EXPECT_EQ(Amount(RewardType::Tokens), 0);
}

TEST_F(BattlePassTest, TheHeroComesOnceAndWhoHasHimGetsSomethingElse) {
    const auto heroIn = [](const std::vector<BattlePassConfig::CellData>& cells) {
        return std::ranges::any_of(cells, &BattlePassConfig::CellData::IsHero);
    };
    OpenPass(TagsFor(30));
    const HeroType hero = Config().EventHero();
    const auto& row = Config().PremiumCells();
    const auto cell =
        static_cast<int>(std::ranges::find_if(row, &BattlePassConfig::CellData::IsHero) - row.begin());
    ASSERT_TRUE(heroIn(Controller().GetScreenModel().PremiumCells));
    Take(cell, true);
    EXPECT_TRUE(HeroManager::instance->IsUnlocked(hero));
    EXPECT_TRUE(heroIn(Controller().GetScreenModel().PremiumCells)) << "he was won here";
    Pass(10);
    EXPECT_TRUE(IsOpen<UIHeroMenu>()) << "he is presented as everybody who is new";

    // In the next event the player owns the hero already.
    BattlePassState::instance->ResetState();
    EXPECT_EQ(Amount(RewardType::Tags), 0);
    Wallet().ChangeAmount(RewardType::Tags, TagsFor(30), "test");
    EXPECT_EQ(Controller().GetScreenModel().PremiumCells[static_cast<size_t>(cell)],
              Config().InsteadOfHero());
    const int before = Amount(Config().InsteadOfHero().RewardType);
    Take(cell, true);
    EXPECT_EQ(Amount(Config().InsteadOfHero().RewardType), before + Config().InsteadOfHero().Amount);
}

TEST_F(BattlePassTest, WhoTakesShardsInHasteStillSeesTheirHeroCome) {
    StartLevel();
    const HeroType hero = EventHeroes::Get().GetHeroType(EventType::Tesla);
    const int shards = Config().FreeCells()[5].Amount + Config().PremiumCells()[5].Amount;
    Wallet().ChangeShardsAmount(hero, EventHeroes::Get().GetNextLevelShards(EventType::Tesla) - shards,
                                "test");
    OpenPass(TagsFor(6));
    Take(5);
    Pass(0.5f);
    Take(5, true);
    EXPECT_TRUE(HeroManager::instance->IsUnlocked(hero));
    int presentations = 0;
    for (float t = 0; t < 12; t += 0.5f) {
        const bool before = IsOpen<UIHeroPresentationScreen>();
        Pass(0.5f);
        presentations += !before && IsOpen<UIHeroPresentationScreen>();
    }
    EXPECT_EQ(presentations, 1);
}

TEST_F(BattlePassTest, BeforeTheFirstLevelNoneIsSold) {
    OpenPass(0);
    const UIBattlePassVBarAndSkip* track = World::Current().FindFirst<UIBattlePassVBarAndSkip>();
    EXPECT_FALSE(track->skipButton->Object().ActiveInHierarchy());
}

TEST_F(BattlePassTest, SkippingALevelCostsOnceAndKeepsTheTags) {
    OpenPass(TagsFor(3) + 1);
    UIBattlePassScreen::SkipClicked();
    EXPECT_TRUE(IsOpen<UIGemsPopup>()) << "he has none";
    UISystem::Hide<UIGemsPopup>();
    Pass(1);

    std::vector<bool> skips;
    BattlePassController::LevelUpped.Add(&Controller(), [&](bool skipped) { skips.push_back(skipped); });
    const int price = Config().GetGemsTillNextLevel();
    Wallet().ChangeAmount(RewardType::Gems, price + 3, "test");
    UIBattlePassScreen::SkipClicked();
    Pass(1);
    Tap(*Get<UILevelConfirmPopup>().closeButton);
    Pass(1);
    EXPECT_EQ(Amount(RewardType::Gems), price + 3);

    UIBattlePassScreen::SkipClicked();
    Pass(1);
    Tap(*Get<UILevelConfirmPopup>().confirmButton);
    Tap(*Get<UILevelConfirmPopup>().confirmButton);
    UILevelConfirmPopup::Confirmed();
    EXPECT_EQ(Amount(RewardType::Gems), 3);
    EXPECT_EQ(Config().GetCurrentLevel(), 4);
    EXPECT_EQ(Config().GetCurrentLevelProgress(), 1);
    EXPECT_EQ(skips, std::vector{true});
    Pass(5);
    EXPECT_EQ(BattlePassState::instance->LevelShown.Value(), 4);
}

TEST_F(BattlePassTest, PastTheLastLevelEachFurtherOneOpensTheLastCellAgain) {
    OpenPass(TagsFor(30));
    const auto opensAt = [&](int level) {
        Wallet().ChangeAmount(RewardType::Tags, TagsFor(level) - Amount(RewardType::Tags), "test");
        return Controller().IsLastCellUnlocked();
    };
    EXPECT_FALSE(opensAt(30));
    EXPECT_TRUE(opensAt(31));
    EXPECT_EQ(Controller().GetScreenModel().SkipGemsAmount, 0) << "first he takes what is there";
    EXPECT_TRUE(opensAt(33));
    Take(30);
    EXPECT_TRUE(IsOpen<UIChestScreen>());
    EXPECT_FALSE(opensAt(33)) << "one for all levels until now";
    EXPECT_GT(Controller().GetScreenModel().SkipGemsAmount, 0);
    EXPECT_TRUE(opensAt(34));
}

TEST_F(BattlePassTest, NewLevelsOpenInOrderBeforeThePlayersEyes) {
    OpenPass(TagsFor(2));
    UIBattlePassScreen::BackClicked();
    Pass(1);
    Wallet().ChangeAmount(RewardType::Tags, TagsFor(12) - TagsFor(2), "test");
    std::vector<int> passed;
    Get<UIBattlePassScreen>().vBarAndSkip->LevelPassed.Add(nullptr,
                                                           [&](int level) { passed.push_back(level); });
    Controller().OpenBattlePassScreen();
    Pass(0.2f);
    EXPECT_TRUE(UIBlocker::IsBlocking());
    Pass(4);
    EXPECT_EQ(passed, (std::vector{2, 3, 4, 5, 6, 7, 8, 9, 10, 11}));
    EXPECT_FALSE(UIBlocker::IsBlocking());
}

TEST_F(BattlePassTest, TagsFlyIntoTheButtonOneByOne) {
    StartLevel({.WithMenuButtons = true});
    auto& button = *world.FindFirst<UIBattlePassButton>();
    int levels = 0;
    BattlePassController::LevelUpped.Add(&button, [&](bool) { ++levels; });
    const RewardPtr tags = Reward::Make(true, "test", {{RewardType::Tags, 5}});
    RewardManager::ApplyReward(tags);
    const int reached = Config().GetCurrentLevel(), further = Config().GetCurrentLevelProgress();
    ASSERT_GT(reached, 0);
    EXPECT_EQ(levels, reached) << "he may go on before they land";
    EXPECT_EQ(button.bar->levelText->text, "1") << "they are still to come";
    UISystem::instance->StartRoutine(
        RewardManager::ShowRewardItemRoutine(tags->items[0], Vec3(270, 600, 0), CurrencyAnimations::Circle));
    Pass(6);
    EXPECT_EQ(button.bar->levelText->text, std::to_string(reached + 1));
    EXPECT_TRUE(button.bar->levelProgressText->text.starts_with(std::to_string(further) + "/"));
    EXPECT_EQ(button.notificationsNumber->text, std::to_string(2 * reached));
}

TEST_F(BattlePassTest, WhoLooksAtHisHeroesWhileTagsFlyFindsTheirPrizesInTheButton) {
    StartLevel({.WithMenuButtons = true});
    Create().AddComponent<Camera>();  // tags fly to the button from where this camera sees them
    const auto& button = *world.FindFirst<UIBattlePassButton>();
    const auto send = [&](int amount) {
        const RewardPtr tags = Reward::Make(true, "test", {{RewardType::Tags, amount}});
        RewardManager::ApplyReward(tags);
        UIBattlePassReceiver::EventAnimateReward(tags->items[0], Vec3(0));
        Pass(0.5f);
    };
    const auto comeBack = [&] {
        Pass(1);
        Get<UIHeroMenu>().Close();
        Pass(0.1f);
    };
    send(TagsFor(1));
    EXPECT_FALSE(button.notifications->ActiveSelf()) << "they are in the air";
    UISystem::BuildAndShow<UIHeroMenu>();
    comeBack();
    EXPECT_TRUE(button.notifications->ActiveInHierarchy());
    EXPECT_EQ(button.notificationsNumber->text, "2");

    UISystem::BuildAndShow<UIHeroMenu>();
    Pass(0.5f);
    send(TagsFor(2) - TagsFor(1));
    comeBack();
    EXPECT_EQ(button.notificationsNumber->text, "4");
}

TEST_F(BattlePassTest, WhoDidNotTakeHisPrizesGetsThemWhenTheEventEnds) {
    OpenPass(TagsFor(31));
    Take(0);
    int expected = Amount(RewardType::Gems);
    for (int i = 0; i < 30; ++i)
        for (const auto* row : {&Config().FreeCells(), &Config().PremiumCells()})
            if ((*row)[static_cast<size_t>(i)].RewardType == RewardType::Gems)
                expected += (*row)[static_cast<size_t>(i)].Amount;
    TeslaEventController::instance->SetTimerRemaining(std::chrono::milliseconds(0));
    EXPECT_GE(Amount(RewardType::Gems), expected);
    EXPECT_EQ(Controller().GetUnopenedChestsAmount(), 0);
    const int gems = Amount(RewardType::Gems);
    TeslaEventController::instance->SetTimerRemaining(std::chrono::milliseconds(0));
    EXPECT_EQ(Amount(RewardType::Tags), 0) << "the next event has begun";
    EXPECT_EQ(Amount(RewardType::Gems), gems);
}
