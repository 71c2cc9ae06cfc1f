#include <gmock/gmock.h>

#include "engine/core/random.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/wheel/wheel_screen.h"
#include "game/events/wheel/wheel_screen_controller.h"
#include "game/screens/rewards/hero_presentation_screen.h"
#include "game/ui/gems/gems_popup.h"
#include "support/menu_test.h"

namespace game {
namespace {

class Wheel : public MenuTest {
protected:
    Wheel() {
        TutorialState::instance->AnimationFirstTime.SetValue(false);
        StartLevel();
        RewardManager::EventRewardReceived.Add(&watcher_, [this](const Reward& reward) {
            if (reward.source == "ice_base_roulette") granted.push_back(reward.items.front());
        });
    }
    static UIWheelRouletteScreen& Screen() { return Get<UIWheelRouletteScreen>(); }
    static UIWheelRouletteButtons& Keys() { return *Screen().Buttons; }
    static int Gems() { return CurrencyManager::instance->GetCurrency(RewardType::Gems); }
    static void GiveGems(int amount) {
        CurrencyManager::instance->ChangeAmount(RewardType::Gems, amount, "test");
    }
    // Also taps the presentation of a new hero away, should one come.
    template <typename Condition>
    bool PassUntil(Condition condition, float seconds = 30) {
        for (float t = 0; t < seconds && !condition(); t += Time::kTick) {
            world.Tick();
            if (IsOpen<UIHeroPresentationScreen>() && Time::Tick() % 30 == 0) Touch(kMiddle);
        }
        return condition();
    }
    bool TapWhenThere(UIButton& button) {
        if (!PassUntil([&] { return button.Object().ActiveInHierarchy() && button.CanBeClicked(); }))
            return false;
        Pass(0.6f);  // until the button has grown to its full size
        Tap(button);
        return true;
    }
    void Begin() {
        done = false;
        WheelRouletteScreenController::instance->StartRoutine([this]() -> Routine {
            co_await WheelRouletteScreenController::instance->PresentRoutine(EventType::IceBase);
            done = true;
        });
    }
    // Waits until the wheel stands, with the prize below its pointer.
    bool WaitForPrize() {
        return PassUntil([] { return Screen().SlotContainer->IsRolling(); }) &&
               PassUntil([] { return !Screen().SlotContainer->IsRolling(); });
    }
    bool WheelShowsWhatWasGranted() {
        const int slot = Screen().SlotContainer->SlotAtTop();
        const auto* top = Screen()
                              .SlotContainer->slotsParent->Children()[static_cast<size_t>(slot)]
                              ->GetComponent<UIWheelRouletteSlot>();
        const RewardItem& item = granted.back();
        return top->amountText->text == std::to_string(item.amount) &&
               top->icon->sprite == WheelRouletteScreenInitializer::GetSlotIconSprite(item);
    }

    bool done = false;
    std::vector<RewardItem> granted;

private:
    Tracked watcher_;
};

TEST(WheelSlots, NeighboursInTheListStandOnOppositeHalves) {
    const auto order = [](int count) {
        std::vector<RewardItem> items;
        for (int i = 0; i < count; ++i) items.push_back({RewardType::Money, i});
        std::vector<int> slots;
        for (const RewardItem& item : WheelRouletteScreenController::OrderSlotRewardItems(items))
            slots.push_back(item.amount);
        return slots;
    };
    EXPECT_THAT(order(8), testing::ElementsAre(0, 2, 4, 6, 1, 3, 5, 7));
    EXPECT_THAT(order(7), testing::ElementsAre(0, 2, 4, 6, 1, 3, 5));
}

TEST_F(Wheel, StopsAtWhatWasGrantedAndNeverTwiceAtTheSame) {
    GiveGems(1000);
    for (int visit = 0; visit < 12; ++visit) {
        Random::Seed(static_cast<uint64_t>(visit));
        granted.clear();
        Begin();
        ASSERT_EQ(granted.size(), 1u) << "the prize is his before anything is shown";
        ASSERT_TRUE(TapWhenThere(*Keys().rollButton));
        ASSERT_TRUE(WaitForPrize());
        EXPECT_TRUE(WheelShowsWhatWasGranted()) << visit;
        const int first = Screen().SlotContainer->SlotAtTop();
        if (visit == 0) {
            ASSERT_TRUE(PassUntil([] { return UIButton::WayBack() == Keys().exitButton.Get(); }));
            TapKey("Escape");
        } else if (visit % 3 == 0) {
            ASSERT_TRUE(TapWhenThere(*Keys().exitButton));
        } else {
            const int gems = Gems();
            ASSERT_TRUE(TapWhenThere(*Keys().rerollGemsButton));
            Tap(*Keys().rerollGemsButton);  // once more, by mistake
            ASSERT_EQ(granted.size(), 2u);
            const int won = granted.back().type == RewardType::Gems ? granted.back().amount : 0;
            EXPECT_EQ(Gems(), gems - std::stoi(Keys().rerollPriceText->text) + won);
            ASSERT_TRUE(WaitForPrize());
            EXPECT_TRUE(WheelShowsWhatWasGranted()) << visit;
            EXPECT_NE(Screen().SlotContainer->SlotAtTop(), first);
        }
        ASSERT_TRUE(PassUntil([&] { return done; }));
        EXPECT_FALSE(IsOpen<UIWheelRouletteScreen>());
    }
}

TEST_F(Wheel, WithoutGemsOrAnAdvertThereIsNoOtherSpinButAWayOut) {
    Random::Seed(3);
    Pellum::EventAdvertShown.Clear();
    Tracked player;
    Pellum::EventAdvertShown.Add(&player, [](const Advert&) {});
    Begin();
    GiveGems(-Gems());
    ASSERT_TRUE(TapWhenThere(*Keys().rollButton));
    ASSERT_TRUE(WaitForPrize());
    ASSERT_TRUE(TapWhenThere(*Keys().rerollGemsButton));
    Pass(0.5f);
    ASSERT_TRUE(IsOpen<UIGemsPopup>());
    Tap(*Get<UIGemsPopup>().closeButton);
    ASSERT_TRUE(TapWhenThere(*Keys().rerollAdButton));
    Pellum::CloseAdvert(false);  // not watched to its end
    Pass(1);
    EXPECT_EQ(granted.size(), 1u);
    ASSERT_TRUE(TapWhenThere(*Keys().rerollAdButton));
    Pellum::CloseAdvert(true);
    Pass(0.1f);
    EXPECT_EQ(granted.size(), 2u);
    EXPECT_TRUE(PassUntil([&] { return done; }));
}

}  // namespace
}  // namespace game
