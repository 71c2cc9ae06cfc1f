#include "game/offers/offers_test.h"
#include "game/core/types/hero_type.h"

#include "game/core/config/event_configs.h"
#include "game/core/save/states_hero.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/offers/booster_pack.h"
#include "game/offers/offer_buttons.h"
#include "game/offers/started_pack.h"
#include "game/screens/chests/chest_screen.h"

using namespace game;

namespace {

// What the tests need to know of each of the three offers.
struct Offer {
    const char* name;
    LevelFlowType flow;
    void (*makeDue)();
    bool (*canShow)();
    void (*give)();
    LocalTimer* (*timer)();
    UIOfferPopup& (*popup)();
    double days;   // for which the offer runs
    double pause;  // days from its start to the next; 0: it does not come again
};

void ReachTower() {
    TeslaFlowState::instance->CurrentPackIndex.SetValue(2);
    TeslaEventState::instance->SetIsEventRunning(true);
}

const Offer kOffers[] = {
    {"hero", LevelFlowType::Core, [] { CoreLoopFlowState::instance->CurrentPackIndex.SetValue(10); },
     [] { return LimitedHeroOfferController::instance->CanShow(); },
     [] { LimitedHeroOfferController::instance->GiveOffer(); },
     [] { return LimitedHeroOfferController::instance->GetTimer(); },
     []() -> UIOfferPopup& { return UISystem::Get<UILimitedHeroOfferPopup>(); }, 2, 7},
    {"booster pack", LevelFlowType::EventTower, &ReachTower,
     [] { return BoosterPackController::instance->CanShow(); },
     [] { BoosterPackController::instance->GiveOffer(); },
     [] { return BoosterPackController::instance->Timer(); },
     []() -> UIOfferPopup& { return UISystem::Get<UIBoosterPackPopup>(); }, 1, 3},
    {"start pack", LevelFlowType::EventTower, &ReachTower,
     [] { return StartedPackController::instance->CanShow(); },
     [] { StartedPackController::instance->GiveOffer(); },
     [] { return StartedPackController::instance->Timer.get(); },
     []() -> UIOfferPopup& { return UISystem::Get<UIStartedPackPopup>(); }, 3, 0},
};

class OfferTest : public OffersTest {
protected:
    void MakeDue(const Offer& offer) {
        offer.makeDue();
        GoTo(LevelFlowType::Core);
        StartLevel({.WithMenuButtons = true});
        GoTo(offer.flow);
    }
};

}  // namespace

TEST_F(OfferTest, EachOfferComesWhenItIsDueRunsOutAndComesAgainAfterItsPause) {
    for (const Offer& offer : kOffers) {
        SCOPED_TRACE(offer.name);
        TeslaFlowState::instance->CurrentPackIndex.SetValue(0);
        StartLevel({.WithMenuButtons = true});
        GoTo(offer.flow);
        EXPECT_FALSE(offer.canShow()) << "too early";
        MakeDue(offer);
        ASSERT_TRUE(offer.canShow());
        offer.give();
        Pass(1);
        EXPECT_TRUE(offer.popup().IsOpened());
        EXPECT_FALSE(offer.canShow());
        ASSERT_TRUE(offer.timer());
        EXPECT_NEAR(offer.timer()->SecondsRemains(), offer.days * 24 * 60 * 60, 5);

        // Closing the game changes nothing.
        GoTo(LevelFlowType::Core);
        StartLevel({.WithMenuButtons = true});
        GoTo(offer.flow);
        ASSERT_TRUE(offer.timer());
        UISystem::BuildAndShow(typeid(offer.popup()));
        Wait(offer.days - 0.01);
        EXPECT_TRUE(offer.timer());
        Wait(0.01);
        EXPECT_FALSE(offer.timer());
        EXPECT_FALSE(offer.popup().IsOpened()) << "there is nothing left to take";
        EXPECT_FALSE(offer.canShow());

        Wait(std::max(offer.pause - offer.days, 0.0) + 0.01);
        EXPECT_EQ(offer.canShow(), offer.pause > 0);
        GoTo(LevelFlowType::Core);
    }
}

TEST_F(OfferTest, NoOfferComesThatCannotBeTaken) {
    PurchasesSettings& settings = *RemoteConfigInitter::PurchasesSettings;
    settings.LimitedHeroOfferCooldownDurationInDays = settings.EventBoosterPack.CooldownDurationInDays = 0;
    for (const Offer& offer : kOffers) {
        SCOPED_TRACE(offer.name);
        MakeDue(offer);
        offer.give();
        Pass(1);
        ASSERT_TRUE(offer.timer()) << "without a pause";
        Wait(offer.days + 0.01);
        EXPECT_EQ(offer.canShow(), offer.pause > 0);
        GoTo(LevelFlowType::Core);
    }
    SpecialOfferState::instance->ResetState();
    settings.LimitedHeroOfferDurationInDays = settings.EventStartedPack.DurationInDays =
        settings.EventBoosterPack.DurationInHours = 0;
    for (const Offer& offer : kOffers) {
        MakeDue(offer);
        EXPECT_FALSE(offer.canShow()) << offer.name << " without a duration";
        GoTo(LevelFlowType::Core);
    }
}

TEST_F(OfferTest, PacksOfTheTowersPromiseNoMoreTimeThanTheEventHas) {
    constexpr double kMinutesInDay = 24 * 60;
    for (const Offer& offer : kOffers) {
        if (offer.flow == LevelFlowType::Core) continue;
        SCOPED_TRACE(offer.name);
        MakeDue(offer);
        const auto towers = std::make_shared<TeslaEventConfig>();
        towers->DurationInDays = 5;
        RemoteConfigInitter::TeslaEventConfig = towers;
        TeslaEventState::instance->SetTimerStartDateString(
            LocalTimer::GetNowDateString(-4.5 * kMinutesInDay));
        offer.give();
        Pass(1);
        RemoteConfigInitter::TeslaEventConfig.reset();
        ASSERT_TRUE(offer.timer());
        EXPECT_NEAR(offer.timer()->SecondsRemains(), 0.5 * kMinutesInDay * 60, 5);
        GoTo(LevelFlowType::Core);
    }
}

TEST_F(OfferTest, EachPackIsGivenOnceAndHoldsWhatItsCardPromises) {
    for (const Offer& offer : kOffers) {
        SCOPED_TRACE(offer.name);
        MakeDue(offer);
        std::map<RewardType, int> given;
        int rewards = 0;
        RewardManager::EventRewardReceived.Add(&offer.popup(), [&](const Reward& reward) {
            if (reward.source == "EventsHeroManager") return;  // shards from the chests may bring their hero
            ++rewards;
            for (const RewardItem& item : reward.items) given[item.type] += item.amount;
        });
        offer.give();
        Pass(1);
        UIOfferPopup& popup = offer.popup();
        TapTwice(*popup.offerButton);
        Pass(0.1f);
        TapTwice(*popup.offerButton);  // while it closes
        const PurchasesSettings& settings = *RemoteConfigInitter::PurchasesSettings;
        if (offer.flow == LevelFlowType::Core) {
            EXPECT_EQ(rewards, 1);
            const auto& told = dynamic_cast<const UILimitedHeroOfferPopup&>(popup);
            EXPECT_EQ(told.moneyRewardText->text, "+" + std::to_string(given[RewardType::Money]));
            EXPECT_EQ(told.tokensRewardText->text, "+" + std::to_string(given[RewardType::Tokens]));
            EXPECT_EQ(given.count(RewardType::Hero), 1u);
        } else if (offer.pause > 0) {
            EXPECT_EQ(rewards, 1 + settings.EventBoosterPack.BigChestCount);
            EXPECT_GE(given[RewardType::Gems], settings.EventBoosterPack.GemsReward.amount);
        } else {
            EXPECT_EQ(rewards, 1);
            EXPECT_EQ(given[RewardType::Money], settings.EventStartedPack.FirstReward.amount);
            EXPECT_EQ(given[RewardType::Tokens], settings.EventStartedPack.SecondReward.amount);
            EXPECT_EQ(given[RewardType::Gems], settings.EventStartedPack.ThirdReward.amount);
        }
        Pass(5);
        EXPECT_FALSE(popup.IsOpened());

        // As after the game was killed in the middle of the show.
        GoTo(LevelFlowType::Core);
        StartLevel({.WithMenuButtons = true});
        GoTo(offer.flow);
        EXPECT_FALSE(offer.timer() || offer.canShow());
        GoTo(LevelFlowType::Core);
    }
}

TEST_F(OfferTest, HeroPackWaitsForContractsWithoutAHeroAndForAHeroToGive) {
    RewardGeneratorState::instance->PackWithHeroReward.SetValue(5);
    CoreLoopFlowState::instance->CurrentPackIndex.SetValue(8);
    StartLevel({.WithMenuButtons = true});
    EXPECT_FALSE(LimitedHeroOfferController::instance->CanShow());
    CoreLoopFlowState::instance->CurrentPackIndex.SetValue(9);
    StartLevel({.WithMenuButtons = true});
    const LimitedHeroOfferController& offer = *LimitedHeroOfferController::instance;
    ASSERT_TRUE(offer.GetTimer()) << "the menu has given it";
    const Ref<LocalTimer> shown = offer.GetTimer();
    HeroManager::instance->Unlock(HeroType::outfit_agirl, "test");
    EXPECT_EQ(offer.GetTimer(), shown.Get()) << "its countdown goes on wherever it is shown";
    for (const HeroType hero : HeroTypeExtensions::All())
        if (hero != kNoHero && hero != HeroType::outfit_zombie) HeroManager::instance->Unlock(hero, "test");
    EXPECT_FALSE(offer.GetTimer()) << "the last hero that it could give has come";
}

TEST_F(OfferTest, WhoHasTheEventsHeroIsOfferedTheUpgradePack) {
    StartLevel({.WithMenuButtons = true});
    GoTo(LevelFlowType::EventTower);
    ReachTower();
    EXPECT_EQ(BoosterPackController::GetWindowType(), typeid(UIBoosterPackPopup));
    HeroManager::instance->Unlock(EventHeroes::Get().GetHeroType(EventType::Tesla), "test");
    BoosterPackController::instance->GiveOffer();
    Pass(1);
    EXPECT_TRUE(IsOpen<UIUpgradePackPopup>() && !IsOpen<UIBoosterPackPopup>());
    const int chests = RemoteConfigInitter::PurchasesSettings->EventUpgradePack.BigChestCount;
    EXPECT_EQ(Get<UIUpgradePackPopup>().bigChestCount->text, "x" + std::to_string(chests));

    UISystem::BuildAndShow<UIShop>();
    Pass(1);
    EXPECT_TRUE(world.FindFirst<UIUpgradePackPanel>());
    EXPECT_FALSE(world.FindFirst<UIBoosterPackPanel>());
}
