#include "engine/canvas/text.h"
#include "engine/core/random.h"
#include "game/character/player_stats_handler.h"
#include "game/core/save/states_flow.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/reward_adder.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/events/quests/quest_manager.h"
#include "game/level/flow/contract_rewards.h"
#include "game/level_content/hostages/hostage.h"
#include "game/menu/advert_screen.h"
#include "game/road/progression/core_loop_pack.h"
#include "game/screens/counters/currency_counter.h"
#include "game/screens/results/contracts_screen.h"
#include "game/screens/results/gem_rush_screen.h"
#include "game/screens/rewards/level_reward_screens.h"
#include "support/played_game.h"

using namespace game;

namespace {

// Contract after contract, with all that lies between them.
class ContractLoopTest : public PlayedGame {
protected:
    ~ContractLoopTest() override {
        RewardManager::EventRewardReceived.Clear();
        CurrencyManager::EventChanged.Clear();
    }

    static int SavedPack() { return CoreLoopFlowState::instance->CurrentPackIndex.Value(); }
    static int Amount(RewardType type) { return CurrencyManager::instance->GetCurrency(type); }
    static PlayerStatsHandler& Hero() { return *PlayerStatsHandler::instance; }
    int Shown(RewardType type) {
        for (const UICurrencyCounter* counter : Game().FindAll<UICurrencyCounter>(true))
            if (counter->type == type) return std::stoi(counter->counterText->text);
        return -1;
    }
    // Wins a level in which nothing hurts the hero, nor the hostages whom he frees.
    bool WinLevel() {
        if (!PassUntil([] { return InLevel() && PlayerStatsHandler::instance; })) return false;
        ProtectHero();
        for (const HostageAI* hostage : Game().FindAll<HostageAI>())
            hostage->GetComponent<Damageable>()->SetHealth(1000);
        return PlayLevel();
    }
    bool DieIn(const std::string& level) {
        const bool plays = PassUntil([&] {
            if (!InLevel() || Level() != level || PassMenuAndShop()) return false;
            Steer(kForward);
            return Playing();
        });
        LetGo();
        if (plays) Hero().GetHit(HitType::Indirect, nullptr, 1000, kZero);
        return plays;
    }
    // Watches the advert to its end and goes on.
    bool GoOn() {
        tapsTheWayOn = false;
        const UILastChancePopup& chance = *UISystem::Get<UIDeathScreen>().lastChanceObject;
        if (!PassUntil([&] { return chance.reviveButton->CanBeClicked(); })) return false;
        Pass(0.5f);
        const Ref<LevelFlowController> lost = LevelFlowController::instance;
        Tap(chance.reviveButton->Object());
        const AdvertScreen& advert = *Game().FindFirst<AdvertScreen>();
        Pass(advert.duration + 0.1f);
        Tap(advert.closeButton->Object());
        tapsTheWayOn = true;
        return PassUntil([&] { return !lost && InLevel(); });
    }
};

}  // namespace

TEST_F(ContractLoopTest, NewPlayerComesThroughThreeContracts) {
    Start();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    std::map<RewardType, int> owed;
    Tracked watcher;
    RewardManager::EventRewardReceived.Add(&watcher, [&](const Reward& reward) {
        for (const RewardItem& item : reward.items) owed[item.type] += item.amount;
    });
    CurrencyManager::EventChanged.Add(&watcher, [&](RewardType type, int delta, int, const std::string&) {
        if (delta < 0) owed[type] += delta;
    });
    const float health = Hero().HealthMax();
    bool gaveUp = false;
    const CoreLoopPack& road = CoreLoopPack::Shared();
    for (int pack = 0; pack < 3; ++pack) {
        for (int level = 0; level < road.GetLevelCount(pack); ++level) {
            ASSERT_EQ(Level(), road.GetLevelScene(pack, level).scenePath);
            if (pack == 1 && level == 1) {
                ASSERT_TRUE(DieIn(Level()));
                ASSERT_TRUE(GoOn());
                EXPECT_EQ(Level(), road.GetLevelScene(pack, level).scenePath);
                EXPECT_EQ(Hero().HealthPercentage(), 1);
            }
            if (pack == 2 && level == 2 && !std::exchange(gaveUp, true)) {
                ASSERT_TRUE(DieIn(Level()));
                const Ref<LevelFlowController> lost = LevelFlowController::instance;
                ASSERT_TRUE(PassUntil([&] { return !lost && InLevel(); }));
                level = -1;  // begins again with the first level
                continue;
            }
            ASSERT_TRUE(WinLevel()) << Level();
            for (const RewardType type : {RewardType::Money, RewardType::Tokens}) {
                EXPECT_EQ(Amount(type), owed[type]) << Level();
                // The reward of a quest flies to the counter when the player is shown the quest.
                EXPECT_EQ(Shown(type), Amount(type) - QuestManager::GetVisualizedReward(type))
                    << "the counter in " << Level();
            }
        }
        EXPECT_EQ(SavedPack(), pack + 1);
    }
    EXPECT_GT(Amount(RewardType::Money), 400);
    EXPECT_GE(HeroManager::instance->GetLevel(kFirstHero), 2) << "as he was taught";
    EXPECT_GT(Hero().HealthMax(), health) << "and he feels it";
}

TEST_F(ContractLoopTest, NothingFlashesBetweenTheBossesChestAndTheNextContracts) {
    KeyValueStore::Shared().Set("G_Current_Pack", 1);
    Start();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    BookContractRewards();
    ShowContractRewards([] {});
    const auto& chest = UISystem::Get<UIBossRewardScreen>();
    const Image &before = *chest.generalUI.shade, &after = *UIBossContractsScreen::instance->shadeImage;
    const float dark = after.Alpha();
    ASSERT_TRUE(PassUntil([&] { return !chest.IsOpened(); }));
    const auto isDark = [&](const Image& shade) {
        return shade.Object().ActiveInHierarchy() && shade.Alpha() == dark;
    };
    EXPECT_FALSE(PassUntil([&] { return !isDark(before) && !isDark(after); }, 1));
}

// A player who taps without patience on the screens between the levels, too. The device may lose its power
// meanwhile.
class ResultTapperTest : public ContractLoopTest, public testing::WithParamInterface<int> {
protected:
    // Opens one of the screens. When the screen lets the player go on, `leaves_` counts it.
    const SceneObject& OpenSomething(int which) {
        switch (which) {
            case 0: {
                UIBossContractsScreen& screen = *UIBossContractsScreen::instance;
                screen.EventClose.AddOnce<&Leaves::Count>(&leaves_);
                screen.Build();
                screen.Appear(false);
                return screen.Object();
            }
            case 1: {
                UITutorialFinalScreen& screen = *UITutorialFinalScreen::instance;
                screen.EventClose.AddOnce<&Leaves::Count>(&leaves_);
                screen.AppearTutor();
                return screen.Object();
            }
            case 2:
                RewardAdder::instance->TrackReward({RewardType::Money, 60});
                UISystem::BuildAndShow<UIGemRushScreen>();
                UISystem::Get<UIGemRushScreen>().Hiding.AddOnce<&Leaves::Count>(&leaves_);
                return UISystem::Get<UIGemRushScreen>().Object();
            default:
                UIDeathScreen::EventContractContinued.AddOnce<&Leaves::Count>(&leaves_);
                UIDeathScreen::EventContractRestarted.AddOnce<&Leaves::Count>(&leaves_);
                UISystem::BuildAndShow<UIDeathScreen>();
                return UISystem::Get<UIDeathScreen>().Object();
        }
    }
    void TapSomewhere(const SceneObject& screen) {
        const std::vector<Button*> buttons = screen.GetComponentsInChildren<Button>();
        if (!buttons.empty()) {
            const Ref<Button> button = buttons[random_.Range(0, static_cast<int>(buttons.size()))];
            Tap(button->Object());
            if (button && random_.Chance(0.3f)) Tap(button->Object());
        }
        if (const AdvertScreen* advert = Game().FindFirst<AdvertScreen>()) {
            if (random_.Chance(0.7f)) Pass(advert->duration + 0.1f);  // the player wants the reward
            Tap(advert->closeButton->Object());
        }
        Game().Tick(random_.Range(1, 40));
    }

    struct Leaves final : Tracked {
        int count = 0;
        void Count() { ++count; }
    };
    Leaves leaves_;
    RandomSource random_{static_cast<uint64_t>(GetParam())};
};

INSTANTIATE_TEST_SUITE_P(Groups, ResultTapperTest, testing::Range(11, 16));

TEST_P(ResultTapperTest, NothingIsLostOrPaidTwiceAndThereIsAlwaysAWayOn) {
    Start();
    int owed = 0;
    Tracked watcher;
    RewardManager::EventRewardReceived.Add(&watcher, [&](const Reward& reward) {
        for (const RewardItem& item : reward.items)
            if (item.type == RewardType::Money) owed += item.amount;
    });
    for (int player = 0; player < 100 && !HasFailure(); ++player) {
        SCOPED_TRACE(player);
        ASSERT_TRUE(PassUntil([] { return UIBossContractsScreen::instance && InLevel(); }));
        const int before = Amount(RewardType::Money) - owed;
        leaves_.count = 0;
        const Ref<const SceneObject> screen = &OpenSomething(player % 4);
        tapsTheWayOn = false;
        const bool loses = random_.Chance(0.1f);
        for (int taps = loses ? random_.Range(0, 15) : 500; taps > 0 && leaves_.count == 0; --taps)
            TapSomewhere(*screen);
        if (!loses) EXPECT_EQ(leaves_.count, 1) << "no way out";
        for (int i = 0; i < 3 && screen->ActiveInHierarchy(); ++i) TapSomewhere(*screen);
        EXPECT_LE(leaves_.count, 1);
        const int money = Amount(RewardType::Money);
        EXPECT_EQ(money, before + owed);
        tapsTheWayOn = true;
        if (loses) {
            KillAndStart();
            ASSERT_TRUE(PassUntil([] { return CurrencyManager::instance.Get() != nullptr; }));
            EXPECT_EQ(Amount(RewardType::Money), money) << "after the device lost its power";
        } else {
            UISystem::Hide<UIDeathScreen>();
            UISystem::Hide<UIGemRushScreen>();
            UIBossContractsScreen::instance->Object().SetActive(false);
        }
    }
}

TEST_F(ContractLoopTest, WhoSatStillGoesOnWithHisFirstTap) {
    Start();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    CoreLoopFlowState::instance->CurrentLevelIndex.SetValue(1);
    KeyValueStore::Shared().Flush();
    KillAndStart();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    ASSERT_TRUE(DieIn(Level()));
    const UIButton& goOn = *UISystem::Get<UIDeathScreen>().lastChanceObject->reviveButton;
    tapsTheWayOn = false;
    ASSERT_TRUE(PassUntil([&] { return goOn.Object().ActiveInHierarchy(); }));
    Pass(0.3f);
    Tap(goOn.Object());
    EXPECT_TRUE(Game().FindFirst<AdvertScreen>());
}
