#include "game/events/cards/add_card_popup.h"

#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_events.h"
#include "game/events/cards/card_controller.h"
#include "game/spare/play/events_config_helper.h"
#include "game/ui/gems/gems_popup.h"
#include "support/menu_test.h"

using namespace game;
using namespace std::chrono_literals;

namespace {

// The player has no card left; one costs 20 gems.
class AddCardPopupTest : public MenuTest {
protected:
    AddCardPopupTest() {
        TrustedClock::FollowTicks(std::chrono::sys_days(std::chrono::year(2030) / 3 / 14));
        auto config = std::make_shared<IceBaseEventConfig>();
        config->MinutesPerCard = 30;
        config->GemsPerCard = 20;
        RemoteConfigInitter::IceBaseEventConfig = config;
    }
    ~AddCardPopupTest() override {
        TrustedClock::FollowRealTime();
        RemoteConfigInitter::IceBaseEventConfig.reset();
    }

    void OpenWith(int gems) {
        StartLevel();
        IceBaseFlowState::instance->SetCardsTimerStartDateTime(TrustedClock::Now());
        Cards().Refresh();
        CurrencyManager::instance->ChangeAmount(RewardType::Gems, gems - Gems(), "test");
        AddCardPopupController::instance->Show(EventType::IceBase);
        Pass(1);
    }
    static CardController& Cards() { return CardControllerHub::instance->Get(EventType::IceBase); }
    static int Gems() { return CurrencyManager::instance->GetCurrency(RewardType::Gems); }
};

TEST_F(AddCardPopupTest, ACardIsPaidForOnceHoweverOftenHeTaps) {
    OpenWith(100);
    for (int tap = 0; tap < 8; ++tap) Tap(*Get<UIAddCardPopup>().buyButton);  // also while it closes
    EXPECT_EQ(Gems(), 80);
    EXPECT_EQ(Cards().CalculateCardAmount(), 1);
    Pass(1);
    EXPECT_FALSE(Get<UIAddCardPopup>().Object().ActiveSelf());
}

TEST_F(AddCardPopupTest, WhoseCardCameMeanwhileIsSoldNone) {
    for (const auto time : {30min, 120min}) {
        OpenWith(100);
        TrustedClock::FollowTicks(TrustedClock::Now() + time);
        Tap(*Get<UIAddCardPopup>().buyButton);
        EXPECT_EQ(Gems(), 100);
        EXPECT_FALSE(IsOpen<UIAddCardPopup>());
    }
    OpenWith(100);
    TrustedClock::FollowTicks(TrustedClock::Now() + 30min);
    Pass(1.1f);
    EXPECT_FALSE(IsOpen<UIAddCardPopup>()) << "it closes by itself";
    EXPECT_EQ(Cards().CalculateCardAmount(), 1);
}

TEST_F(AddCardPopupTest, WithTooFewGemsNothingIsSoldAndTheOfferStays) {
    OpenWith(19);
    Tap(*Get<UIAddCardPopup>().buyButton);
    EXPECT_EQ(Gems(), 19);
    EXPECT_EQ(Cards().CalculateCardAmount(), 0);
    EXPECT_TRUE(IsOpen<UIGemsPopup>());
    EXPECT_TRUE(IsOpen<UIAddCardPopup>());
}

TEST(EventsConfigHelper, WritesWhatTheRemoteConfigurationReads) {
    IceBaseEventConfig config;
    config.LevelAutocompletePrices = {50, 100};
    config.ReviveConfig.ReviveGemPrices = {30};
    const auto read = ReadRecord<IceBaseEventConfig>(WriteRecord(config), "clipboard");
    EXPECT_EQ(read.LevelAutocompletePrices, config.LevelAutocompletePrices);
    EXPECT_EQ(read.ReviveConfig.ReviveGemPrices, config.ReviveConfig.ReviveGemPrices);
}

}  // namespace
