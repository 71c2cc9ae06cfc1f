#include "engine/core/enum_names.h"
#include "game/base/routines.h"
#include "game/core/save/states_economy.h"
#include "game/core/types/hero_type.h"
#include "game/economy/economy_assets.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/missions/missions_manager.h"
#include "game/level/flow/contract_rewards.h"
#include "game/screens/chests/chest_screen.h"
#include "game/screens/chests/reward_summary_view.h"
#include "game/screens/counters/currency_adder.h"
#include "game/screens/counters/currency_counter.h"
#include "game/screens/counters/event_progress_bar.h"
#include "game/screens/results/contracts_screen.h"
#include "game/screens/rewards/best_prize_preview.h"
#include "game/screens/rewards/chest_visual.h"
#include "game/screens/rewards/hero_presentation_screen.h"
#include "game/screens/rewards/mini_boss_reward_screen.h"
#include "game/screens/rewards/stealth_reward_screen.h"
#include "game/ui/gems/gems_popup.h"
#include "game/widgets/ad_button.h"
#include "support/menu_test.h"

using namespace game;

// A player with an ordinary menu before him. The test notes all that he is granted from then on.
class RewardScreensTest : public MenuTest {
protected:
    RewardScreensTest() {
        CoreLoopFlowState::instance->CurrentPackIndex.SetValue(3);
        RewardGeneratorState::instance->PackWithHeroReward.SetValue(2);  // the next hero is far
        TutorialState::instance->AnimationFirstTime.SetValue(false);     // the player knows the heroes' menu
        StartLevel();
        // Adverts have no screen here: Watch() ends them.
        Pellum::EventAdvertShown.Clear();
        Pellum::EventAdvertShown.Add(nullptr, [this](const Advert&) { ++adverts; });
        RewardManager::EventRewardReceived.Add(&watcher_, [this](const Reward& reward) {
            granted.push_back(&reward);
            (reward.isFree ? free : paidFor) += 1;
        });
    }
    ~RewardScreensTest() override { Pellum::EventAdvertShown.Clear(); }

    static int Amount(RewardType type) { return CurrencyManager::instance->GetCurrency(type); }
    int Shown(RewardType type) {
        for (const UICurrencyCounter* counter : world.FindAll<UICurrencyCounter>(true))
            if (counter->type == type) return std::stoi(counter->counterText->text);
        return -1;
    }
    void ExpectCountersToBeRight() {
        for (const RewardType type : UISystem::CounterRewardTypesOrder) EXPECT_EQ(Shown(type), Amount(type));
    }
    bool CanTap(const Ref<UIButton>& button) {
        return PassUntil([&] { return button->Object().ActiveInHierarchy() && button->CanBeClicked(); });
    }
    void Watch(UIButton& button) {
        Tap(button);
        Pellum::CloseAdvert(true);
    }
    void OpenChest(std::vector<RewardPtr> rewards, int gemsPrice = 0, BestPrizeParams bestPrize = {}) {
        RewardManager::ApplyRewards(rewards);
        ChestScreenModel& model = ChestViewController::instance->Model;
        model = {};
        model.Rewards = std::move(rewards);
        model.Chest.MultiplyGemsPrice = gemsPrice;
        model.BestPrizeParams = bestPrize;
        UISystem::BuildAndShow<UIChestScreen>();
    }
    UIRewardSummaryView& Summary() { return *Get<UIChestScreen>().rewardSummaryView; }

    int adverts = 0, free = 0, paidFor = 0;
    std::vector<const Reward*> granted;

private:
    Tracked watcher_;
};

TEST_F(RewardScreensTest, CollectingShowsWhatThePlayerHasAndAnAdvertBringsMore) {
    UISystem::BuildAndShow<UIBossRewardScreen>();
    UIBossRewardScreen& screen = Get<UIBossRewardScreen>();
    const UIBossRewardGeneralParts& frame = screen.generalUI;
    EXPECT_EQ(free, 1);
    const int money = Amount(RewardType::Money);
    EXPECT_EQ(Shown(RewardType::Money), 0) << "it is in the chest yet";

    ASSERT_TRUE(CanTap(frame.collectButton));
    Tap(*frame.collectButton);
    Tap(*frame.collectButton);
    screen.OnCollectClick();
    ASSERT_TRUE(CanTap(frame.rewardedButton));
    EXPECT_EQ(Amount(RewardType::Money), money);
    EXPECT_EQ(paidFor, 0);
    ExpectCountersToBeRight();

    Watch(*frame.rewardedButton);
    EXPECT_EQ(paidFor, 1);
    Watch(*frame.rewardedButton);  // the button still reacts while it disappears
    EXPECT_EQ(paidFor, 1);
    ASSERT_TRUE(
        PassUntil([&] { return !screen.Object().ActiveSelf() || frame.rewardedButton->CanBeClicked(); }));
    ExpectCountersToBeRight();
}

TEST_F(RewardScreensTest, WhoTapsOnAtCollectOpensNoAdvert) {
    UISystem::BuildAndShow<UIBossRewardScreen>();
    const UIBossRewardGeneralParts& frame = Get<UIBossRewardScreen>().generalUI;
    const auto tapOn = [&](const UIButton& button) {
        Tap(button);
        Pass(0.1f);
    };
    ASSERT_TRUE(CanTap(frame.collectButton));
    ASSERT_TRUE(PassUntil([&] {
        tapOn(*frame.collectButton);
        return frame.rewardedButton->Object().ActiveInHierarchy();
    }));
    for (int i = 0; i < 30; ++i) tapOn(*frame.rewardedButton);
    EXPECT_EQ(adverts, 0);
    ASSERT_TRUE(CanTap(frame.rewardedButton));
    Tap(*frame.rewardedButton);
    EXPECT_EQ(adverts, 1);
}

// The thumb may still lie where the stick was.
TEST_F(RewardScreensTest, AFingerThatRestsKeepsNoKeyFromAnother) {
    Input::Press(7, {0.05f, 0.95f});
    UISystem::BuildAndShow<UIBossRewardScreen>();
    const UIBossRewardGeneralParts& frame = Get<UIBossRewardScreen>().generalUI;
    ASSERT_TRUE(CanTap(frame.collectButton));
    Tap(*frame.collectButton);
    ASSERT_TRUE(CanTap(frame.rewardedButton));
    Tap(*frame.rewardedButton);
    EXPECT_EQ(adverts, 1);
}

TEST_F(RewardScreensTest, TheEndOfAContractSaysWhatWasDone) {
    for (const auto& [mode, title, headline] :
         {std::tuple{GameModeType::Boss, "BOSS DEFEATED!", "ELIMINATED!"},
          {GameModeType::Hostages, "HOSTAGES RESCUED!", "HOSTAGES RESCUED!"}}) {
        Gameplay::mode = mode;
        BookContractRewards();
        EXPECT_EQ(Get<UIBossRewardScreen>().title->text, title);
        EXPECT_EQ(UIBossContractsScreen::instance->eliminatedText->text, headline);
    }
    Gameplay::mode = GameModeType::Default;
}

TEST_F(RewardScreensTest, ChestsTellHowLikelyAHeroLiesInThem) {
    UISystem::BuildAndShow<UIBossRewardScreen>();
    RewardScreenDataPreparer& chests = Get<UIBossRewardScreen>().dataPreparer;
    BestPrizeParams none{.possibleHero = HeroType::outfit_agirl}, most = none;
    most.modeValue = 1;
    chests.Prepare({}, none);
    EXPECT_EQ(chests.GetAndBuildBestPrizePreview(none, 0), nullptr) << "there is no chance yet";
    // A hero lies in one of the two chests in half of all cases at most. When the first chest was without
    // him, the second is likelier to have him.
    EXPECT_EQ(chests.GetAndBuildBestPrizePreview(most, 0)->chanceText->text, "25%");
    EXPECT_EQ(chests.GetAndBuildBestPrizePreview(most, 1)->chanceText->text, "33%");

    // A mini boss always brings a hero in one of five cases, half of the time on the free page.
    UISystem::BuildAndShow<UIMiniBossRewardScreen>();
    RewardScreenDataPreparer& cases = Get<UIMiniBossRewardScreen>().dataPreparer;
    cases.Prepare({}, none);
    EXPECT_EQ(cases.GetAndBuildBestPrizePreview(none, 0)->chanceText->text, "10%");
    EXPECT_EQ(cases.GetAndBuildBestPrizePreview(none, 1)->chanceText->text, "11%");
}

// A player who has won all heroes gets tokens in their place.
TEST_F(RewardScreensTest, TheBonusHidesNothingElseOfItsChest) {
    for (UnlockedHeroData& hero : HeroManagerState::instance->UnlockedHeroes) hero.IsUnlocked.SetValue(true);
    RewardGeneratorState::instance->PackWithHeroReward.SetValue(-100);  // the next hero is likely
    const auto hasBonus = [&] {
        return !granted.empty() &&
               std::ranges::count(granted.back()->items, RewardType::Tokens, &RewardItem::type) == 2;
    };
    for (int contract = 0; contract < 100 && !hasBonus(); ++contract) UISystem::Build<UIBossRewardScreen>();
    ASSERT_TRUE(hasBonus());

    UISystem::Show<UIBossRewardScreen>();
    UIBossRewardScreen& screen = Get<UIBossRewardScreen>();
    ASSERT_TRUE(CanTap(screen.generalUI.collectButton));
    Tap(*screen.generalUI.collectButton);
    const std::vector<SceneObject*> cards = screen.offerParent->Object().Children();
    ASSERT_TRUE(PassUntil([&] { return std::ranges::all_of(cards, &SceneObject::ActiveSelf); }));
    Pass(0.8f);  // until the last card lies in its row
    const auto bonus = std::ranges::find(cards, "Bonus tokens", &SceneObject::Name);
    ASSERT_NE(bonus, cards.end());
    for (const SceneObject* card : cards)
        if (card != *bonus)
            EXPECT_FALSE((*bonus)->Rectangle()->Contains(card->Rectangle()->CenterOnScreen()));
}

TEST_F(RewardScreensTest, DeclinedPageIsNeverGranted) {
    UISystem::BuildAndShow<UIBossRewardScreen>();
    const UIBossRewardGeneralParts& frame = Get<UIBossRewardScreen>().generalUI;
    ASSERT_TRUE(CanTap(frame.collectButton));
    Tap(*frame.collectButton);
    ASSERT_TRUE(CanTap(frame.noThanksButton));
    Tap(*frame.noThanksButton);
    Pass(2);
    EXPECT_FALSE(IsOpen<UIBossRewardScreen>());
    EXPECT_FALSE(Get<UIBossRewardScreen>().Object().ActiveSelf());
    EXPECT_EQ(paidFor, 0);
}

TEST_F(RewardScreensTest, ScreensWithoutAButtonPlayByThemselves) {
    UISystem::BuildAndShow<UIStealthRewardScreen>();
    EXPECT_EQ(free, 1);
    ASSERT_TRUE(PassUntil([] { return !Get<UIStealthRewardScreen>().Object().ActiveSelf(); }));
    EXPECT_EQ(Shown(RewardType::Money), Amount(RewardType::Money));

    UISystem::BuildAndShow<UIMiniBossRewardScreen>();
    UIMiniBossRewardScreen& screen = Get<UIMiniBossRewardScreen>();
    ASSERT_TRUE(PassUntil([&] {
        return !screen.Object().ActiveSelf() || screen.generalUI.rewardedButton->Object().ActiveSelf();
    }));
    ExpectCountersToBeRight();
}

TEST_F(RewardScreensTest, LookingAtAMissionsRewardTwiceGivesItOnce) {
    for (int i = 0; i < 5; ++i) UISystem::Build<UIMissionsRewardScreen>();
    EXPECT_TRUE(granted.empty());
}

TEST_F(RewardScreensTest, HeroComesAndLeavesNothingBehind) {
    const auto present = [&](const RewardItem& item) {
        return CoroutineHost::instance->StartRoutine(
            RewardManager::ShowRewardItemRoutine(item, {300, 500, 0}, CurrencyAnimations::None));
    };
    present({RewardType::Hero, 1});
    EXPECT_FALSE(IsOpen<UIHeroPresentationScreen>());
    for (const HeroSO* hero : EconomyAssets::Shared().heroPool.heroes) {
        const RoutineHandle showing = present({RewardType::Hero, 1, hero->heroType});
        EXPECT_TRUE(IsOpen<UIHeroPresentationScreen>());
        EXPECT_EQ(Get<UIHeroPresentationScreen>().heroNameText->text, hero->HeroName().Value());
        const CanvasGroup& ground = *Get<UIHeroPresentationScreen>().GetBackground(hero->rarity).backGround;
        float seen = 1;
        EXPECT_TRUE(PassUntil(
            [&] {
                if (ground.Object().ActiveInHierarchy()) seen = ground.alpha;
                return !showing.Running();
            },
            1.9f));
        EXPECT_LT(seen, 0.1f) << "the rest vanishes at once";
        Pass(0.1f);
        EXPECT_FALSE(Get<UIHeroPresentationScreen>().Object().ActiveSelf());
    }
}

// --- event chests

TEST_F(RewardScreensTest, ChestShowsOneKindAfterTheOtherAndThenEverything) {
    UIChestScreen& screen = Get<UIChestScreen>();
    OpenChest({Reward::Make(true, "chest",
                            {{RewardType::Tokens, 4},
                             {RewardType::Money, 30},
                             {RewardType::Gems, 2},
                             {RewardType::Hero, 1, HeroType::outfit_agirl}})});
    const int money = Amount(RewardType::Money);
    EXPECT_FALSE(screen.chestCounterView->Object().ActiveSelf()) << "there is only one";
    ASSERT_TRUE(CanTap(screen.openButton));
    Tap(*screen.openButton);

    const auto seen = [&] {
        std::string names;
        for (const UIRewardItemBase* card :
             screen.offerParent->Object().GetComponentsInChildren<UIRewardItemBase>())
            names += NameOf(card->RewardItem().type) + " ";
        return names;
    };
    for (const char* kind : {"Gems ", "Money ", "Tokens "}) {
        ASSERT_TRUE(PassUntil([&] { return seen() == kind; })) << kind << "did not come, but " << seen();
        Pass(1);
        Touch(kMiddle);
    }
    ASSERT_TRUE(PassUntil([] { return IsOpen<UIHeroPresentationScreen>(); }));
    ASSERT_TRUE(CanTap(Summary().claimButton));
    Tap(*Summary().claimButton);
    ASSERT_TRUE(PassUntil([&] { return !screen.Object().ActiveSelf(); }));
    EXPECT_EQ(Amount(RewardType::Money), money);
    EXPECT_EQ(granted.size(), 1u);
    ExpectCountersToBeRight();
}

TEST_F(RewardScreensTest, ContentsAreTakenTwiceAtMost) {
    UIChestScreen& screen = Get<UIChestScreen>();
    int skips = 0;
    UIChestScreen::SkipClicked.Add(&screen, [&] { ++skips; });
    CurrencyManager::instance->ChangeAmount(RewardType::Gems, 19, "test");
    const auto toSummary = [&] {
        OpenChest({Reward::Make(true, "chest", {{RewardType::Money, 100}})}, 20);
        ASSERT_TRUE(CanTap(screen.openButton));
        Tap(*screen.openButton);
        ASSERT_TRUE(PassUntil([&] { return screen.skipButton->Object().ActiveInHierarchy(); }));
        Pass(0.5f);
        Tap(*screen.skipButton);
        Tap(*screen.skipButton);
        EXPECT_EQ(std::exchange(skips, 0), 2) << "each tap is reported";
        ASSERT_TRUE(CanTap(Summary().claimButton));
    };
    ASSERT_NO_FATAL_FAILURE(toSummary());
    Tap(*Summary().claimMultiplyGemsButton);
    EXPECT_EQ(Amount(RewardType::Gems), 19) << "one is missing";
    Pass(0.5f);
    ASSERT_TRUE(IsOpen<UIGemsPopup>()) << "he may go and get it";
    Tap(*Get<UIGemsPopup>().closeButton);
    Pass(0.5f);
    EXPECT_TRUE(Summary().claimButton->CanBeClicked());
    Watch(*Summary().claimMultiplyAdButton);
    Watch(*Summary().claimMultiplyAdButton);
    Tap(*Summary().claimButton);
    EXPECT_EQ(Amount(RewardType::Money), 200);
    ASSERT_TRUE(PassUntil([&] { return !screen.Object().ActiveSelf(); }));
    EXPECT_EQ(Shown(RewardType::Money), 200);

    CurrencyManager::instance->ChangeAmount(RewardType::Gems, 1, "test");
    ASSERT_NO_FATAL_FAILURE(toSummary());
    Tap(*Summary().claimMultiplyGemsButton);
    Tap(*Summary().claimMultiplyGemsButton);
    EXPECT_EQ(Amount(RewardType::Gems), 0);
    EXPECT_EQ(Amount(RewardType::Money), 400);
    ASSERT_TRUE(PassUntil([&] { return !screen.Object().ActiveSelf(); }));
}

TEST_F(RewardScreensTest, TheBestPrizeGoesWhenTheChestIsSkippedAtOnce) {
    UIChestScreen& screen = Get<UIChestScreen>();
    const auto& card =
        dynamic_cast<UIBestPrizeAdChestPreview&>(*screen.dataPreparer.bestPrizePreviews.front());
    const SceneObject& preview = card.Object();
    OpenChest(
        {Reward::Make(true, "chest", {{RewardType::Money, 100}})}, 0,
        {.mode = BestPrizeParams::ProbabilityMode::AsOverrideValue, .modeValue = 0.1f, .spinInstead = true});
    ASSERT_TRUE(CanTap(screen.openButton));
    EXPECT_TRUE(card.spinImage->Object().ActiveInHierarchy()) << "what he may win is a spin";
    EXPECT_FALSE(card.bestPrizeIcon->Object().ActiveInHierarchy());
    Tap(*screen.openButton);
    ASSERT_TRUE(PassUntil([&] { return screen.skipButton->Object().ActiveInHierarchy(); }));
    Pass(0.1f);
    ASSERT_TRUE(preview.ActiveInHierarchy()) << "it is on its way out";
    Tap(*screen.skipButton);
    ASSERT_TRUE(CanTap(Summary().claimButton));
    EXPECT_FALSE(preview.ActiveInHierarchy());
}

TEST_F(RewardScreensTest, ChestWithAHeroAloneCanBeLeft) {
    UIChestScreen& screen = Get<UIChestScreen>();
    OpenChest({Reward::Make(true, "chest", {{RewardType::Hero, 1, HeroType::outfit_agirl}}),
               Reward::Make(true, "chest", {{RewardType::Money, 5}})});
    for (int chest = 1; chest <= 2; ++chest) {
        ASSERT_TRUE(CanTap(screen.openButton));
        EXPECT_EQ(screen.chestCounterView->label->text, std::to_string(chest) + "/2");
        Tap(*screen.openButton);
        ASSERT_TRUE(PassUntil([&] {
            Touch(kMiddle);
            return Summary().claimButton->Object().ActiveInHierarchy() &&
                   Summary().claimButton->CanBeClicked();
        }));
        Pass(1);
        Tap(*Summary().claimButton);
    }
    EXPECT_TRUE(PassUntil([&] { return !screen.Object().ActiveSelf(); }));
}

TEST_F(RewardScreensTest, ShardsFillTheBarOfTheEventsHeroUntilHeComes) {
    constexpr HeroType kHero = HeroType::outfit_blackgoo;
    UIEventProgressBar::modelFor = [](EventType event, const std::vector<RewardPtr>& rewards) {
        return std::optional(
            UIEventProgressBar::Model{.HeroType = kHero,
                                      .EventType = event,
                                      .CurrentProgress = 8,
                                      .MaxProgress = 10,
                                      .Reward = Reward::Make(true, "test", {{RewardType::Hero, 1, kHero}})});
    };
    int flewIn = 0;
    Tracked watcher;
    UIEventProgressBar::FlewIn.Add(&watcher, [&](EventType, int amount) { flewIn += amount; });
    UIChestScreen& screen = Get<UIChestScreen>();
    OpenChest({Reward::Make(false, "chest", {{RewardType::Shards, 5, kHero}})});
    ASSERT_TRUE(CanTap(screen.openButton));
    Tap(*screen.openButton);
    ASSERT_TRUE(PassUntil([&] {
        Touch(kMiddle);
        return Summary().claimButton->Object().ActiveInHierarchy() && Summary().claimButton->CanBeClicked();
    }));
    Pass(1);
    UICurrencyAdder& elsewhere = Create("another counter").AddComponent<UICurrencyAdder>();
    UICurrencyAdder::FlyIn(elsewhere, {RewardType::Shards, 3, kHero}, 3);
    EXPECT_EQ(flewIn, 0);
    Tap(*Summary().claimButton);
    ASSERT_TRUE(PassUntil([] { return IsOpen<UIHeroPresentationScreen>(); })) << "ten are enough for him";
    EXPECT_EQ(flewIn, 5);
    EXPECT_EQ(Summary().eventProgressBar->progressText->text, "10/10");
    EXPECT_TRUE(PassUntil([&] { return !screen.Object().ActiveSelf(); }));
    UIEventProgressBar::modelFor = nullptr;
}
