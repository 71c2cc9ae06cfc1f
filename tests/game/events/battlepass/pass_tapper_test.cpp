#include "engine/core/random.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/battlepass/battle_pass_test.h"
#include "game/screens/roulette/reward_roulette.h"
#include "game/widgets/blocker.h"

namespace game {

// Players without patience, each somewhere on the pass, with some gems.
class PassTapperTest : public BattlePassTest {
protected:
    PassTapperTest() {
        RewardManager::EventRewardReceived.Add(&watcher_, [this](const Reward& reward) {
            rewards_ += reward.source == "event_battlepass_reward";
            chests_ += reward.source == "tower_small_chest" || reward.source == "tower_big_chest";
            skipped_ += reward.source == "event_battlepass_level_skip";
        });
        CurrencyManager::EventChanged.Add(
            &watcher_, [this](RewardType type, int delta, int left, const std::string& reason) {
                EXPECT_GE(left, 0) << reason;
                payments_ += type == RewardType::Gems && reason == "event_battlepass_level_skip" && delta < 0;
            });
    }
    ~PassTapperTest() override { Pellum::EventAdvertShown.Clear(); }

    void Begin() {
        BattlePassState::instance->ResetState();
        Wallet().ChangeAmount(RewardType::Tags, random_.Range(0, TagsFor(34)), "test");
        Wallet().ChangeAmount(RewardType::Gems, random_.Range(0, 150) - Amount(RewardType::Gems), "test");
        if (random_.Chance(0.8f)) BattlePassState::instance->LevelShown.SetValue(random_.Range(0, 20));
        rewards_ = chests_ = skipped_ = payments_ = 0;
    }
    void TapSomewhere() {
        const Vec2 screen = Input::ScreenSize();
        std::vector<Button*> buttons;  // in the last window: it lies on top
        for (const UIWindow* window : world.FindAll<UIWindow>()) {
            std::vector<Button*> inSight = window->Object().GetComponentsInChildren<Button>();
            std::erase_if(inSight, [&](const Button* button) {
                const Vec2 at = button->Object().Rectangle()->CenterOnScreen();
                return at.x < 0 || at.y < 0 || at.x > screen.x || at.y > screen.y * 0.8f;
            });
            if (!inSight.empty()) buttons = std::move(inSight);
        }
        if (buttons.empty()) return;
        Button& button = *buttons[static_cast<size_t>(random_.Range(0, static_cast<int>(buttons.size())))];
        for (int taps = random_.Chance(0.3f) ? 2 : 1; taps > 0; --taps) Tap(button);
        Pellum::CloseAdvert(random_.Chance(0.5f));
        Pass(random_.Chance(0.2f) ? 3 : 0.3f * random_.Value());
    }
    void ExpectEverythingToBePaidOnce() {
        using Mode = BattlePassConfig::CellData::Mode;
        const BattlePassState& state = *BattlePassState::instance;
        int items = 0, chests = 0;
        const auto count = [&](const auto& cells, const auto& collected) {
            for (size_t i = 0; i < cells.size(); ++i) {
                if (!collected[i].Value()) continue;
                const bool isHero = cells[i].IsHero() && state.HeroUnlockedInThisEvent.Value();
                (cells[i].MyMode == Mode::Reward ? items : chests) += !isHero;
            }
        };
        count(Config().FreeCells(), state.FreeCollected);
        count(Config().PremiumCells(), state.PremiumCollected);
        EXPECT_EQ(rewards_, items);
        EXPECT_GE(chests_, chests);
        EXPECT_LE(chests_, chests + 5) << "the rest came from past the last level";
        EXPECT_EQ(payments_, skipped_);
    }

    RandomSource random_{7};
    int rewards_ = 0, chests_ = 0, skipped_ = 0, payments_ = 0;

private:
    Tracked watcher_;
};

TEST_F(PassTapperTest, EveryPrizeComesOnceAndEveryGemBuysALevel) {
    for (int player = 0; player < 100 && !HasFailure(); ++player) {
        SCOPED_TRACE(player);
        if (player % 5 == 0) {  // the game was closed in the middle
            StartLevel({.WithMenuButtons = true});
            Pellum::EventAdvertShown.Clear();
            Pellum::EventAdvertShown.Add(nullptr, [](const Advert&) {});
        }
        Begin();
        if (!UISystem::IsOpened<UIBattlePassScreen>()) Controller().OpenBattlePassScreen();
        Pass(6);
        for (int taps = random_.Range(5, 40); taps > 0; --taps) TapSomewhere();
        ExpectEverythingToBePaidOnce();
        Pass(12);
        EXPECT_FALSE(UIBlocker::IsBlocking());
    }
}

}  // namespace game
