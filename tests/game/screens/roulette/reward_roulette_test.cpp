#include "game/screens/roulette/reward_roulette.h"

#include "game/economy/economy_assets.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/screens/chests/chest_screen.h"
#include "game/screens/counters/event_progress_bar.h"
#include "game/screens/rewards/reward_item.h"
#include "game/screens/roulette/roulette_reward_item.h"
#include "game/ui/gems/gems_popup.h"
#include "game/widgets/ad_button.h"
#include "support/menu_test.h"

using namespace game;

// A player who won spins of the roulette.
class RewardRouletteTest : public MenuTest {
protected:
    RewardRouletteTest() {
        StartLevel();
        Pellum::EventAdvertShown.Clear();
        Pellum::EventAdvertShown.Add(nullptr, [](const Advert&) {});
        RewardManager::EventRewardReceived.Add(&watcher_, [this](const Reward& reward) {
            if (reward.source == "tower_roulette") won.push_back(reward.items.front());
        });
    }
    ~RewardRouletteTest() override { Pellum::EventAdvertShown.Clear(); }

    static int Amount(RewardType type) { return CurrencyManager::instance->GetCurrency(type); }
    static UIRewardRoulette& Roulette() { return Get<UIRewardRoulette>(); }
    // Gives the player spins and presents them, as a chest does that held them.
    void PresentSpins(int count) {
        const RewardPtr spins = Reward::Make(true, "test", {{RewardType::Roulette, count}});
        RewardManager::ApplyReward(spins);
        won.clear();
        presenting = UISystem::instance->StartRoutine(
            RewardManager::ShowRewardItemRoutine(spins->items.front(), Vec3(0), nullptr));
        Pass(1.2f);
    }
    // The prize on which the light has stopped.
    RewardItem PrizeInLight() {
        for (const UIRouletteItemFrame* frame : world.FindAll<UIRouletteItemFrame>())
            if (frame->rootTakenToShow->ActiveSelf() && !seen_.contains(frame)) {
                seen_.insert(frame);
                return frame->GetComponent<UIRewardItemBase>()->RewardItem();
            }
        return {};
    }
    void Spin() {
        Roulette().Roll();
        Roulette().Roll();
        Pass(8);
    }

    std::vector<RewardItem> won;
    RoutineHandle presenting;

private:
    Tracked watcher_;
    std::set<const UIRouletteItemFrame*> seen_;
};

TEST_F(RewardRouletteTest, ThePrizeIsBookedFirstAndTheLightStopsOnIt) {
    PresentSpins(1);
    ASSERT_TRUE(IsOpen<UIRewardRoulette>());
    ASSERT_EQ(won.size(), 1u) << "before anybody spins";
    EXPECT_EQ(Amount(RewardType::Roulette), 0);
    Spin();
    EXPECT_EQ(PrizeInLight(), won[0]);
    EXPECT_TRUE(presenting.Running());

    // The player spins once more: for gems that he does not have, then for an advert.
    CurrencyManager::instance->Spend(RewardType::Gems, Amount(RewardType::Gems), "test");
    Roulette().RerollForGems();
    EXPECT_TRUE(IsOpen<UIGemsPopup>());
    UISystem::Hide<UIGemsPopup>();
    Pass(1);
    EXPECT_EQ(won.size(), 1u);
    Tap(*Roulette().rerollForAdsBtn);
    Pellum::CloseAdvert(true);
    ASSERT_EQ(won.size(), 2u);
    EXPECT_NE(PrizeInLight(), won[1]) << "not yet";
    for (float t = 0; t < 8 && IsOpen<UIRewardRoulette>(); t += Time::kTick) world.Tick();
    EXPECT_EQ(PrizeInLight(), won[1]);
    Pass(2);
    EXPECT_FALSE(presenting.Running()) << "it closes by itself after the second prize";
}

TEST_F(RewardRouletteTest, ATapWhileItClosesBuysNothing) {
    CurrencyManager::instance->ChangeAmount(RewardType::Gems, 1000, "test");
    PresentSpins(1);
    Spin();
    const int gems = Amount(RewardType::Gems);
    Roulette().Close();
    Roulette().RerollForGems();
    Roulette().Reroll();
    Tap(*Roulette().rerollForGemsBtn);
    Pass(2);
    EXPECT_EQ(Amount(RewardType::Gems), gems);
    EXPECT_EQ(won.size(), 1u);
    EXPECT_FALSE(presenting.Running());
}

TEST_F(RewardRouletteTest, ASpinThatWasNotComeToIsStillThere) {
    CurrencyManager::instance->ChangeAmount(RewardType::Roulette, 1, "the game was closed before it");
    StartLevel();
    PresentSpins(1);
    Spin();
    Roulette().Close();
    Pass(3);
    ASSERT_TRUE(IsOpen<UIRewardRoulette>());
    Spin();
    Roulette().Close();
    Pass(2);
    EXPECT_EQ(won.size(), 2u);
    EXPECT_FALSE(presenting.Running());
}

TEST_F(RewardRouletteTest, TheSpinsOfAPackComeEachWithItsChest) {
    CurrencyManager::instance->ChangeAmount(RewardType::Roulette, 1, "of a chest that is still closed");
    PresentSpins(1);
    Spin();
    Roulette().Close();
    Pass(3);
    EXPECT_FALSE(presenting.Running());
    EXPECT_EQ(Amount(RewardType::Roulette), 1);
}

TEST_F(RewardRouletteTest, AThousandSpinsStopOnWhatWasGrantedAndARerollNeverOnTheSame) {
    CurrencyManager::instance->ChangeAmount(RewardType::Gems, 1000000, "test");
    Time::SetScale(4);
    UIRewardRoulette& roulette = Roulette();
    const auto passUntil = [&](auto condition) {
        for (int tick = 0; tick < 1000 && !condition(); ++tick) world.Tick();
        ASSERT_TRUE(condition());
    };
    const auto expectLightOnPrize = [&] {
        const int place = roulette.simulator.CurrentPosition;
        EXPECT_EQ(place, roulette.ChosenIndex());
        const SceneObject& lit = *roulette.places[static_cast<size_t>(place)];
        EXPECT_EQ(lit.GetComponentInChildren<UIRewardItemBase>()->RewardItem(), won.back());
    };
    for (int spin = 0; spin < 500 && !HasFatalFailure(); ++spin) {
        UISystem::BuildAndShow<UIRewardRoulette>();
        passUntil([&] { return roulette.rollBtn->Interactable(); });
        for (const Ref<SceneObject>& place : roulette.places)
            if (place->GetComponentInChildren<UIRewardItemBase>()->RewardItem().type == RewardType::Hero)
                EXPECT_EQ(place, roulette.places.back()) << "the main prize keeps its place";
        roulette.Roll();
        passUntil([&] { return !roulette.IsRolling(); });
        expectLightOnPrize();
        const int first = roulette.ChosenIndex();
        roulette.RerollForGems();
        EXPECT_NE(roulette.ChosenIndex(), first);
        passUntil([&] { return !roulette.IsOpened(); });
        expectLightOnPrize();
        passUntil([&] { return !roulette.IsAnimating(); });
    }
    EXPECT_EQ(won.size(), 1000u);
}
