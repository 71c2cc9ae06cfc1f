#include "game/offers/shop_window.h"

#include "engine/input/input.h"
#include "game/core/publisher/pellum.h"
#include "game/core/sound/audio_emitter.h"
#include "game/offers/event_shop_timers.h"
#include "game/offers/offers_test.h"
#include "game/offers/roomy_shelves.h"
#include "game/offers/shop_controller.h"
#include "game/screens/chests/chest_info_popup.h"
#include "game/screens/chests/chest_screen.h"
#include "game/ui/confirm/confirm_popup.h"
#include "game/ui/gems/gems_popup.h"
#include "game/widgets/pop_up_notificator.h"

using namespace game;

class GemShopTest : public OffersTest {
protected:
    void OpenShop() {
        UISystem::BuildAndShow<UIShop>();
        Pass(1.5f);
    }
    UIPurchaseItem& Tile(size_t index) {
        return *Get<UIShop>().Object().GetComponentsInChildren<UIPurchaseItem>()[index];
    }
    bool SaysTooFewGems() { return Get<UIShop>().Object().GetComponentInChildren<UIPopUpMessage>(); }
};

TEST_F(GemShopTest, FreeGemsComeAgainAfterTheirPauseAlsoWhenTheGameWasClosed) {
    StartLevel({.WithMenuButtons = true});
    OpenShop();
    const int reward = RemoteConfigInitter::PurchasesSettings->EventFreeGemsReward;
    UIEventFreeGemsButton& tile = *Get<UIShop>().eventFreeGems;
    TapTwice(*tile.activeButton);
    EXPECT_EQ(Has(RewardType::Gems), reward);
    EXPECT_TRUE(tile.disabledButton->Object().ActiveInHierarchy());
    EXPECT_EQ(tile.timerWidget->FormatRemainingTime(), "3h 59m");

    Wait(3.0 / 24);
    StartLevel({.WithMenuButtons = true});
    OpenShop();
    EXPECT_FALSE(Get<UIShop>().eventFreeGems->activeButton->Object().ActiveInHierarchy());
    Wait(1.0 / 24);
    Tap(*Get<UIShop>().eventFreeGems->activeButton);
    EXPECT_EQ(Has(RewardType::Gems), 2 * reward) << "the open shop has noticed by itself";

    Wait(-1000);
    StartLevel({.WithMenuButtons = true});
    OpenShop();
    ASSERT_TRUE(EventShopTimersController::GetTimer(CooldownRewardTypes::FreeGems));
    Wait(4.0 / 24);
    EXPECT_TRUE(EventShopTimersController::HasFreeGems()) << "the clock had been years ahead";
}

TEST_F(GemShopTest, SellsOnceForWhatItSaysAndOnlyToWhoCanPay) {
    StartLevel({.WithMenuButtons = true});
    const int tokens = Has(RewardType::Tokens);
    OpenShop();
    Tap(*Tile(0).button);
    EXPECT_TRUE(SaysTooFewGems());
    EXPECT_FALSE(IsOpen<UIConfirmPopup>());
    EXPECT_LT(Tile(0).price->Alpha(), 1) << "one sees it before";

    const int price = std::stoi(Tile(0).price->text), amount = std::stoi(Tile(0).amountText->text);
    Give(RewardType::Gems, 3 * price);
    EXPECT_EQ(Tile(0).price->Alpha(), 1) << "while the shop is open";
    Pass(1);
    Tap(*Tile(0).button);
    Pass(0.2f);
    ASSERT_TRUE(IsOpen<UIConfirmPopup>());
    Tap(*Get<UIConfirmPopup>().confirmButton);
    EXPECT_EQ(Has(RewardType::Gems), 3 * price) << "his double tap at the price is no answer";
    Pass(0.6f);
    TapTwice(*Get<UIConfirmPopup>().confirmButton);
    EXPECT_EQ(Has(RewardType::Gems), 2 * price);
    EXPECT_EQ(Has(RewardType::Tokens), tokens + amount);
    Pass(0.4f);
    Tap(*Tile(0).button);
    EXPECT_EQ(Has(RewardType::Gems), 2 * price) << "he still taps at the question, which has gone";
    Pass(1);
    TapTwice(*Tile(0).button);
    EXPECT_FALSE(IsOpen<UIConfirmPopup>()) << "he has said that he need not be asked again";
    EXPECT_EQ(Has(RewardType::Gems), price) << "a double tap is one purchase";

    Tap(*Get<UIShop>().backButton);
    Pass(1);
    UISystem::BuildAndShow<UIShop>();
    Pass(0.2f);
    Tap(*Tile(0).button);
    EXPECT_EQ(Has(RewardType::Gems), price) << "he still taps at the key that led here";
}

TEST_F(GemShopTest, ShelvesGrowOnALongScreenAndShrinkAgain) {
    StartLevel({.WithMenuButtons = true});
    OpenShop();
    const RoomyShelves& shelves = *Get<UIShop>().Object().GetComponentInChildren<RoomyShelves>();
    const float usual = shelves.shelves.front()->Size().y;
    Input::SetScreen({1080, 2520});
    Pass(0.5f);
    EXPECT_GT(shelves.content->Size().y, 0.7f * shelves.view->Size().y);
    EXPECT_LE(shelves.content->Size().y, shelves.view->Size().y) << "there is nothing to scroll";
    EXPECT_GT(Tile(0).Object().Rectangle()->Size().y, usual) << "what stands on a shelf grows with it";
    Input::SetScreen({1080, 1920});
    Pass(0.5f);
    EXPECT_FLOAT_EQ(shelves.shelves.front()->Size().y, usual);
}

TEST_F(GemShopTest, ChestOfTheEventIsPaidOnceAndShown) {
    StartLevel({.WithMenuButtons = true});
    GoTo(LevelFlowType::EventTower);
    OpenShop();
    UIEventShopChestButton& chest = *Get<UIShop>().eventBigChest;
    Tap(*chest.button);
    EXPECT_TRUE(SaysTooFewGems());
    EXPECT_FALSE(IsOpen<UIEventChestInfoPopup>());

    const int price = std::stoi(chest.price->text);
    Give(RewardType::Gems, 2 * price);
    int fromChests = 0, chests = 0;
    RewardManager::EventRewardReceived.Add(&chest, [&](const Reward& reward) {
        ++chests;
        for (const RewardItem& item : reward.items)
            if (item.type == RewardType::Gems) fromChests += item.amount;
    });
    Tap(*chest.button);
    Pass(1);
    ASSERT_TRUE(IsOpen<UIEventChestInfoPopup>());
    TapTwice(*Get<UIEventChestInfoPopup>().Info()->unlockButton);
    EXPECT_EQ(chests, 1);
    EXPECT_EQ(Has(RewardType::Gems), price + fromChests);
    EXPECT_TRUE(IsOpen<UIChestScreen>());
}

// Some windows click by themselves as they come and go, and one tap may move several of them.
TEST_F(GemShopTest, EachTapIsHeardAsOneClick) {
    const auto clicks = [&](const UIButton& key) {
        Pass(1.5f);
        Tap(key);
        return std::ranges::count_if(world.FindAll<AudioEmitter>(), [](const AudioEmitter* sound) {
            const AudioPlace place = sound->MyPlace();
            return sound->IsPlaying() &&
                   (place == AudioPlace::UI_Button_Click || place == AudioPlace::Button_Click);
        });
    };
    StartLevel({.WithMenuButtons = true});
    OpenShop();
    EXPECT_EQ(clicks(*Tile(0).button), 1) << "he can't pay";
    Give(RewardType::Gems, 1000);
    for (const bool overAnotherWindow : {false, true}) {
        SCOPED_TRACE(overAnotherWindow);
        StartLevel({.WithMenuButtons = true});
        GoTo(LevelFlowType::EventTower);
        if (overAnotherWindow) {
            UISystem::instance->StartRoutine(UIShop::VisitRoutine());
        } else {
            UISystem::BuildAndShow<UIShop>();
        }
        EXPECT_EQ(clicks(*Tile(0).button), 1);
        ASSERT_TRUE(IsOpen<UIConfirmPopup>());
        EXPECT_EQ(clicks(*Get<UIConfirmPopup>().closeButton), 1);
        EXPECT_EQ(clicks(*Get<UIShop>().eventBigChest->button), 1);
        EXPECT_EQ(clicks(*Get<UIEventChestInfoPopup>().Info()->unlockButton), 1);
        ASSERT_TRUE(IsOpen<UIChestScreen>());
    }
}

// Somebody who is short of gems goes to the shop, and goes on where he was.
TEST_F(GemShopTest, GemsPopupLeadsToTheShopAndBack) {
    StartLevel({.WithMenuButtons = true});
    bool goesOn = false;
    const auto waitForGems = [&]() -> Routine {
        co_await UISystem::SingleShowRoutine<UIGemsPopup>();
        goesOn = true;
    };
    UISystem::instance->StartRoutine(waitForGems());
    Pass(0.5f);
    TapTwice(*Get<UIGemsPopup>().shopButton);
    Pass(2);
    ASSERT_TRUE(IsOpen<UIShop>());
    EXPECT_FALSE(goesOn);
    EXPECT_TRUE(IsOpen<UIMainMenu>()) << "it waits below";
    TapTwice(*Get<UIShop>().backButton);
    Pass(0.5f);
    EXPECT_TRUE(goesOn && IsOpen<UIMainMenu>() && !IsOpen<UIShop>());

    goesOn = false;
    UISystem::instance->StartRoutine(waitForGems());
    Pass(0.5f);
    Tap(*Get<UIGemsPopup>().closeButton);
    Pass(0.5f);
    EXPECT_TRUE(goesOn && !IsOpen<UIShop>());
}
