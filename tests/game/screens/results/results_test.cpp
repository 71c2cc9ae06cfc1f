#include <gmock/gmock.h>

#include "engine/canvas/text.h"
#include "game/base/game_update_service.h"
#include "game/core/config/remote_config.h"
#include "game/economy/reward_adder.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/menu/advert_screen.h"
#include "game/screens/counters/currency_adder.h"
#include "game/screens/results/contract_card.h"
#include "game/screens/results/contracts_screen.h"
#include "game/screens/results/death_screen.h"
#include "game/screens/results/death_screen_reward.h"
#include "game/screens/results/event_death_screen.h"
#include "game/screens/results/gem_rush_screen.h"
#include "game/screens/results/last_chance_popup.h"
#include "game/screens/results/location_bar.h"
#include "game/screens/results/rate_us_screen.h"
#include "game/screens/results/tutorial_final_screen.h"
#include "support/menu_test.h"

using namespace game;

namespace {

class ResultsTest : public MenuTest {
protected:
    ~ResultsTest() override {
        UIDeathScreen::EventContractContinued.Clear();
        UIDeathScreen::EventContractRestarted.Clear();
        UIBossContractsScreen::EventLocationChanging.Clear();
        RewardManager::EventRewardReceived.Clear();
    }

    // A player who has come to this level, and knows the heroes' menu.
    void ComeTo(int pack, int level) {
        GameUpdateService::CommitUpdate(GameUpdateService::GameService::LevelManager);
        TutorialState::instance->AnimationFirstTime.SetValue(false);
        CoreLoopFlowState::instance->CurrentPackIndex.SetValue(pack);
        CoreLoopFlowState::instance->CurrentLevelIndex.SetValue(level);
        StartLevel();
        UISystem::Hide<UIMainMenu>();
        Pass(0.5f);
    }
    static int Money() { return CurrencyManager::instance->GetCurrency(RewardType::Money); }
    // An impatient player also taps a button that has already done its work.
    void TapThrice(const Component& button) {
        for (int i = 0; i < 3; ++i) Tap(button);
    }
    void CountDeathChoices() {
        UIDeathScreen::EventContractContinued.Add(nullptr, [this] { ++continued; });
        UIDeathScreen::EventContractRestarted.Add(nullptr, [this] { ++restarted; });
    }
    void WatchAdvert() {
        world.Tick(2);
        AdvertScreen& advert = *world.FindFirst<AdvertScreen>(true);
        if (!advert.Object().ActiveSelf()) return;
        world.Tick(static_cast<int>(advert.duration * Time::kTicksPerSecond) + 2);
        Tap(*advert.closeButton);
    }
    void Die() {
        UISystem::BuildAndShow<UIDeathScreen>();
        Pass(1.5f);
    }

    int continued = 0, restarted = 0;
};

}  // namespace

// --- the contracts

TEST_F(ResultsTest, FinishedContractFliesIntoTheBarAndTheNextLightsUp) {
    ComeTo(1, 3);
    UIBossContractsScreen& screen = *UIBossContractsScreen::instance;
    int closed = 0;
    screen.EventClose.Add(nullptr, [&] { ++closed; });
    const int before = Money();
    RewardAdder::instance->RewardCoefficient = 1.25f;
    screen.Build();
    const int paid = Money() - before;
    EXPECT_GT(paid, LevelProgress::Get().GetContractReward(1)) << "he earns more than others";
    screen.Appear(false);
    std::vector<std::string> amounts;
    for (const UIContractCard* card : world.FindAll<UIContractCard>(true))
        amounts.push_back(card->moneyText->text);
    EXPECT_THAT(amounts, testing::UnorderedElementsAre(
                             std::to_string(paid), std::to_string(LevelProgress::Get().GetContractReward(2))))
        << "each pays what its card says";
    EXPECT_FALSE(screen.goButton->Object().ActiveInHierarchy());
    Pass(7);
    ASSERT_EQ(world.FindAll<UIContractCard>().size(), 1u);
    EXPECT_EQ(Money(), before + paid);
    TapThrice(*screen.goButton);
    EXPECT_EQ(closed, 1);
}

TEST_F(ResultsTest, TargetsAreStruckOutAndHostagesAreNot) {
    for (const GameModeType mode : {GameModeType::Boss, GameModeType::Hostages}) {
        ComeTo(1, 3);
        Gameplay::mode = mode;
        UIBossContractsScreen::instance->Build();
        UIBossContractsScreen::instance->Appear(false);
        bool struck = false;
        for (int tick = 0; tick < 3 * Time::kTicksPerSecond; ++tick) {
            world.Tick();
            for (const UIContractCard* card : world.FindAll<UIContractCard>())
                struck |= card->crossImage->Object().ActiveSelf();
        }
        EXPECT_EQ(struck, mode == GameModeType::Boss);
    }
    Gameplay::mode = GameModeType::Default;
}

TEST_F(ResultsTest, LastContractOfALocationOpensTheNextOne) {
    ComeTo(2, 3);
    UIBossContractsScreen& screen = *UIBossContractsScreen::instance;
    // In the game, the end of the level has saved the next place before the screen asks for it.
    UIBossContractsScreen::EventLocationChanging.Add(nullptr, [] {
        CoreLoopFlowState::instance->CurrentPackIndex.SetValue(3);
        LevelManager::instance->LoadSavedData();
    });
    int closed = 0;
    screen.EventClose.Add(nullptr, [&] { ++closed; });
    screen.Build();
    const int money = Money();
    screen.Appear(false);
    Pass(14);
    EXPECT_EQ(CoreLoopFlow::instance->PackIndex(), 3);
    EXPECT_EQ(world.FindAll<UIContractCard>().size(), 2u);
    EXPECT_TRUE(screen.locationUnlocked->Object().ActiveInHierarchy());
    EXPECT_EQ(Money(), money);
    TapThrice(*screen.goButton);
    EXPECT_EQ(closed, 1);
}

// The tutorial's location has one contract: the way on must not open it again and again.
TEST_F(ResultsTest, LocationWithOneContractHasAWayOn) {
    ComeTo(0, 3);
    UIBossContractsScreen& screen = *UIBossContractsScreen::instance;
    int locations = 0;
    UIBossContractsScreen::EventLocationChanging.Add(nullptr, [&] { ++locations; });  // still the same place
    screen.Build();
    screen.Appear(false);
    Pass(20);
    EXPECT_EQ(locations, 1);
    EXPECT_FALSE(screen.locationUnlocked->Object().ActiveInHierarchy()) << "he stays in the office";
    EXPECT_TRUE(screen.goButton->CanBeClicked());
}

TEST_F(ResultsTest, CardCountsItsMoneyDownInFiveSteps) {
    ComeTo(1, 3);
    UIBossContractsScreen& screen = *UIBossContractsScreen::instance;
    screen.Appear(false);
    auto& card = *world.FindAll<UIContractCard>(true).front();
    card.Object().SetActive(true);
    card.Build(1, 23);
    card.ReduceMoney(0.4f);
    std::vector<std::string> seen;
    for (int i = 0; i < 40; ++i) {
        if (seen.empty() || seen.back() != card.moneyText->text) seen.push_back(card.moneyText->text);
        world.Tick();
    }
    EXPECT_EQ(seen, (std::vector<std::string>{"19", "15", "11", "7", "3"}));
}

// --- a lost contract

TEST_F(ResultsTest, OnTheFirstLevelThereIsNothingToGoOnWith) {
    ComeTo(1, 0);
    CountDeathChoices();
    Die();
    UIDeathScreen& screen = Get<UIDeathScreen>();
    EXPECT_FALSE(screen.lastChanceObject->Object().ActiveInHierarchy());
    TapThrice(*screen.restartBtn);
    Pass(1);
    EXPECT_EQ(restarted, 1);
    EXPECT_EQ(continued, 0);
}

TEST_F(ResultsTest, AContractBeginsAnewAndAMissionIsLeft) {
    ComeTo(1, 0);
    const std::pair<LevelFlowType, std::string> keys[] = {{LevelFlowType::Core, "RESTART"},
                                                          {LevelFlowType::Missions, "LEAVE"}};
    for (const auto& [flow, word] : keys) {
        LevelManagerState::instance->SetCurrentLevelFlowType(flow);
        Die();
        EXPECT_EQ(Get<UIDeathScreen>().restartBtn->Object().GetComponentInChildren<Text>()->text, word);
        UISystem::Hide<UIDeathScreen>();
        Pass(0.5f);
    }
}

TEST_F(ResultsTest, WhoWatchesTheAdvertGoesOn) {
    ComeTo(1, 2);
    CountDeathChoices();
    Die();
    UILastChancePopup& chance = *Get<UIDeathScreen>().lastChanceObject;
    ASSERT_TRUE(chance.Object().ActiveInHierarchy());
    Tap(*chance.reviveButton);
    EXPECT_EQ(continued, 0);
    WatchAdvert();
    EXPECT_EQ(continued, 1);
    Tap(*chance.reviveButton);
    EXPECT_FALSE(world.FindFirst<AdvertScreen>()) << "he has chosen";
    Tap(*chance.loseProgressButton);
    Pass(3);
    EXPECT_EQ(continued, 1);
    EXPECT_EQ(restarted, 0);
}

TEST_F(ResultsTest, WhoTapsOnAfterHisFallHasChosenNothing) {
    ComeTo(1, 2);
    int chosen = 0;
    const auto tapOnThenRest = [&](std::initializer_list<Ref<UIButton>> keys) {
        for (const Ref<UIButton>& key : keys) key->Clicked.Add(nullptr, [&] { ++chosen; });
        for (int i = 0; i < 20; ++i) {
            for (const Ref<UIButton>& key : keys) Tap(*key);
            Pass(0.2f);
        }
        EXPECT_EQ(chosen, 0);
        Pass(0.7f);
        Tap(**keys.begin());
        EXPECT_EQ(std::exchange(chosen, 0), 1);
    };
    UISystem::BuildAndShow<UIDeathScreen>();
    const UILastChancePopup& chance = *Get<UIDeathScreen>().lastChanceObject;
    tapOnThenRest({chance.loseProgressButton, chance.reviveButton});
    UISystem::BuildAndShow<UIEventDeathScreen>();  // where another try can cost a card
    const UIEventDeathScreen& event = Get<UIEventDeathScreen>();
    tapOnThenRest({event.retryButton, event.exitButton});
}

TEST_F(ResultsTest, WhoGivesUpSeesHisConsolationAndBeginsAnew) {
    ComeTo(1, 3);
    CountDeathChoices();
    std::map<RewardType, int> granted;
    RewardManager::EventRewardReceived.Add(nullptr, [&](const Reward& reward) {
        for (const RewardItem& item : reward.items) granted[item.type] += item.amount;
    });
    for (int death = 1; death <= 2; ++death) {  // the window is built again for the second
        Die();
        const std::map<RewardType, int> all = granted;
        EXPECT_FALSE(all.empty());
        TapThrice(*Get<UIDeathScreen>().lastChanceObject->loseProgressButton);
        Pass(14);
        EXPECT_EQ(restarted, death);
        EXPECT_EQ(granted, all) << "shown, not given again";
        UISystem::Hide<UIDeathScreen>();
        Pass(0.5f);
    }
    EXPECT_EQ(continued, 0);
}

// --- a gem rush

struct Claim {
    const char* name;
    bool advert;
};
class GemRushScreenTest : public ResultsTest, public testing::WithParamInterface<Claim> {};

TEST_P(GemRushScreenTest, WalletGetsWhatTheScreenShows) {
    ComeTo(1, 1);
    RewardAdder::instance->TrackReward({RewardType::Money, 70});
    const int before = Money();
    UISystem::BuildAndShow<UIGemRushScreen>();
    EXPECT_EQ(Money(), before + 70);
    Pass(4);
    UIGemRushScreen& screen = Get<UIGemRushScreen>();
    EXPECT_EQ(screen.rewardCollectedText->text, "70");
    UIButton& button = GetParam().advert ? *screen.claimMultiplyBtn : *screen.claimBtn;
    for (int i = 0; i < 3; ++i) {
        Tap(button);
        WatchAdvert();
    }
    screen.OnClaim();  // taps that still arrive
    screen.OnClaimx3();
    Pass(5);
    EXPECT_EQ(Money(), before + 70 * (GetParam().advert ? RemoteConfigInitter::GemRushRewardMultiplier : 1));
    EXPECT_FALSE(screen.Object().ActiveSelf());
}
INSTANTIATE_TEST_SUITE_P(All, GemRushScreenTest,
                         testing::Values(Claim{"plain", false}, Claim{"advert", true}),
                         [](const auto& test) { return std::string(test.param.name); });

// --- the end of the tutorial

TEST_F(ResultsTest, TutorialPaysOnceAndEndsOnce) {
    ComeTo(0, 3);
    UITutorialFinalScreen& screen = *UITutorialFinalScreen::instance;
    int closed = 0, landed = 0;
    UICurrencyAdder::FlyIn.Add(&screen, [&](UICurrencyAdder&, const RewardItem&, int n) { landed += n; });
    screen.EventClose.Add(nullptr, [&] {
        ++closed;
        EXPECT_EQ(landed, RemoteConfigInitter::MoneyInTutorial) << "the level is left with money in the air";
    });
    const int before = Money();
    screen.AppearTutor();
    EXPECT_EQ(Money(), before + RemoteConfigInitter::MoneyInTutorial);
    Pass(3);
    TapThrice(*screen.playButton);
    Pass(2);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(Money(), before + RemoteConfigInitter::MoneyInTutorial);
    EXPECT_FALSE(screen.Object().ActiveSelf());
}

TEST_F(ResultsTest, TutorialWithoutMoneyShowsNone) {
    ComeTo(0, 3);
    const int usual = std::exchange(RemoteConfigInitter::MoneyInTutorial, 0);
    UITutorialFinalScreen& screen = *UITutorialFinalScreen::instance;
    screen.AppearTutor();
    Pass(3);
    EXPECT_FALSE(screen.rewardTransform->ActiveSelf());
    Tap(*screen.playButton);
    Pass(2);
    EXPECT_FALSE(screen.Object().ActiveSelf());
    RemoteConfigInitter::MoneyInTutorial = usual;
}

TEST_F(ResultsTest, RatingIsAskedForOnceHoweverItIsAnswered) {
    ComeTo(0, 3);
    UIRateUsScreen& screen = *UIRateUsScreen::instance;
    int closed = 0;
    screen.EventClose.Add(nullptr, [&] { ++closed; });
    EXPECT_FALSE(UIRateUsScreen::IsRateShown());
    screen.ShowRatePopup();
    EXPECT_TRUE(UIRateUsScreen::IsRateShown());
    Pass(3);
    TapThrice(*screen.closeButton);
    EXPECT_EQ(closed, 1);
}
