#include <map>

#include "engine/core/random.h"
#include "game/core/types/hero_type.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/menu/advert_screen.h"
#include "game/screens/chests/chest_screen.h"
#include "game/screens/rewards/mini_boss_reward_screen.h"
#include "game/screens/rewards/stealth_reward_screen.h"
#include "support/played_game.h"

using namespace game;

// A player without patience: he taps anything at any moment, mostly where a button was or will be.
class RewardTapperTest : public PlayedGame {
protected:
    void StartAndWait() {
        ASSERT_TRUE(PassUntil([] { return UISystem::instance.Get() && CurrencyManager::instance; }));
        Pass(4);  // a new hero may be shown before the level
    }
    void OpenSomething() {
        switch (random_.Range(0, 5)) {
            case 0:
                return UISystem::BuildAndShow<UIBossRewardScreen>();
            case 1:
                return UISystem::BuildAndShow<UIMiniBossRewardScreen>();
            case 2:
                return UISystem::BuildAndShow<UIMissionsRewardScreen>();
            case 3:
                return UISystem::BuildAndShow<UIStealthRewardScreen>();
        }
        ChestScreenModel model{.Rewards = {Reward::Make(true, "chest",
                                                        {{RewardType::Money, 70},
                                                         {RewardType::Hero, 1, HeroType::outfit_agirl},
                                                         {RewardType::Gems, 20}}),
                                           Reward::Make(true, "chest", {{RewardType::Tokens, 3}})}};
        model.Chest.MultiplyGemsPrice = 20;
        RewardManager::ApplyRewards(model.Rewards);
        ChestViewController::instance->Model = model;
        UISystem::BuildAndShow<UIChestScreen>();
    }
    static UIWindow* OpenWindow() {
        for (UIWindow* window : World::Current().FindAll<UIWindow>())
            if (window->IsOpened() && !window->IsPopup() && !dynamic_cast<UIMainMenu*>(window)) return window;
        return nullptr;
    }
    void TapSomewhere() {
        std::vector<Button*> buttons;
        if (const UIWindow* window = OpenWindow())
            buttons = window->Object().GetComponentsInChildren<Button>();
        if (buttons.empty()) return Game().Tick(5);
        PlayedGame::Tap(
            buttons[static_cast<size_t>(random_.Range(0, static_cast<int>(buttons.size())))]->Object());
        if (const AdvertScreen* advert = Game().FindFirst<AdvertScreen>()) {
            if (random_.Chance(0.7f)) Pass(advert->duration + 0.1f);  // the player wants the reward
            PlayedGame::Tap(advert->closeButton->Object());
        }
        Game().Tick(random_.Range(1, random_.Chance(0.3f) ? 150 : 20));
    }
    static std::vector<int> Wallet() {
        std::vector<int> amounts;
        for (const RewardType type : {RewardType::Money, RewardType::Tokens, RewardType::Gems})
            amounts.push_back(CurrencyManager::instance->GetCurrency(type));
        return amounts;
    }

    RandomSource random_{5};
};

TEST_F(RewardTapperTest, NothingIsLostOrPaidTwiceAndThereIsAlwaysAWayOn) {
    Start();
    ASSERT_NO_FATAL_FAILURE(StartAndWait());
    std::map<RewardType, int> owed;
    Tracked watcher;
    RewardManager::EventRewardReceived.Add(&watcher, [&](const Reward& reward) {
        for (const RewardItem& item : reward.items) owed[item.type] += item.amount;
    });
    for (int player = 0; player < 500 && !HasFailure(); ++player) {
        OpenSomething();
        for (int taps = random_.Range(0, 12); taps > 0; --taps) TapSomewhere();
        if (player % 10) continue;
        // The player wants to go on, and taps until he is out.
        int taps = 0;
        while (OpenWindow() && taps < 600) TapSomewhere(), ++taps;
        EXPECT_FALSE(OpenWindow()) << "no way out of " << TypeName(typeid(*OpenWindow()));
        EXPECT_EQ(Wallet()[0], owed[RewardType::Money]);
        EXPECT_EQ(Wallet()[1], owed[RewardType::Tokens]);
    }
}

TEST_F(RewardTapperTest, WhatWasWonSurvivesTheEndOfTheGame) {
    Start();
    for (int game = 0; game < 30 && !HasFailure(); ++game) {
        ASSERT_NO_FATAL_FAILURE(StartAndWait());
        OpenSomething();
        for (int taps = random_.Range(0, 25); taps > 0; --taps) TapSomewhere();
        const std::vector<int> before = Wallet();
        KillAndStart();
        ASSERT_TRUE(PassUntil([] { return CurrencyManager::instance.Get() != nullptr; }));
        EXPECT_EQ(Wallet(), before) << "after game " << game;
    }
    EXPECT_GT(Wallet()[0], 1000) << "he hardly won anything";
}
