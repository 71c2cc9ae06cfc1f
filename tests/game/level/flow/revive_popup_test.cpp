#include "game/level/flow/revive_popup.h"

#include "game/base/game_speed.h"
#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/menu/advert_screen.h"
#include "game/ui/gems/gems_popup.h"
#include "game/widgets/ad_button.h"
#include "support/menu_test.h"

using namespace game;

class RevivePopupTest : public MenuTest {
protected:
    RevivePopupTest() {
        RemoteConfigInitter::IceBaseEventConfig = std::make_shared<IceBaseEventConfig>();
        RemoteConfigInitter::IceBaseEventConfig->ReviveConfig = {.ReviveCloseButtonAppearDelayInSeconds = 2,
                                                                 .ReviveClaimDurationInSeconds = 6,
                                                                 .MaxReviveIndexForRewardedVideo = 0,
                                                                 .ReviveGemPrices = {30, 60}};
        StartLevel();
        CurrencyManager::instance->ChangeAmount(RewardType::Gems, 40, "test");
        ReviveController::instance->ReviveFlowResultAcquired.Add(
            nullptr, [this](ReviveController&, const ReviveResult& r) { result = r.Kind; });
    }
    ~RevivePopupTest() override { RemoteConfigInitter::IceBaseEventConfig = nullptr; }

    UIRevivePopup& Die() {
        result.reset();
        ReviveController::instance->InitiateReviveFlow(EventType::IceBase);
        Pass(1.5f + 0.5f);
        return Get<UIRevivePopup>();
    }
    std::optional<ReviveResultKind> result;
};

TEST_F(RevivePopupTest, CountsDownAndEndsByItself) {
    UIRevivePopup& popup = Die();
    ASSERT_TRUE(IsOpen<UIRevivePopup>());
    EXPECT_EQ(popup.gemPriceText->text, "30");
    EXPECT_EQ(popup.timerText->text, "6");
    const Color calm = popup.timerText->color;
    EXPECT_FALSE(popup.backgroundBindings[0].Root->ActiveSelf());
    EXPECT_TRUE(popup.backgroundBindings[1].Root->ActiveSelf());
    EXPECT_FALSE(popup.closeButton->Object().ActiveSelf());
    Pass(2);
    EXPECT_GT(popup.shade->Alpha(), 0.5f);
    EXPECT_TRUE(popup.closeButton->Object().ActiveSelf());
    EXPECT_EQ(popup.timerText->color, calm);
    Pass(0.6f);
    EXPECT_EQ(popup.timerText->text, "3");
    EXPECT_EQ(popup.timerText->color, popup.warningTimerTextColor);
    EXPECT_NE(popup.warningBounceRoot->LocalScale(), Vec3(1));
    Pass(4);
    EXPECT_EQ(result, ReviveResultKind::SkippedByClaimTimer);
    EXPECT_FALSE(popup.Object().ActiveSelf());
}

TEST_F(RevivePopupTest, LifeIsHadForAnAdvertOrGems) {
    AdvertScreen& advert = *world.FindFirst<AdvertScreen>(true);
    UIRevivePopup* popup = &Die();
    Tap(*popup->adButton);
    Pass(advert.duration + 2);
    EXPECT_EQ(popup->timerText->text, "6") << "the offer waits for the advert";
    Tap(*advert.closeButton);
    Pass(1);
    EXPECT_EQ(result, ReviveResultKind::PerformedForRewardedVideo);

    popup = &Die();
    EXPECT_FALSE(popup->adButton->Object().ActiveSelf());
    Tap(*popup->gemButton);
    Pass(0.1f);
    EXPECT_FALSE(result) << "60 gems are more than the player has";
    const std::string left = popup->timerText->text;
    Pass(3);
    ASSERT_TRUE(UISystem::IsOpened<UIGemsPopup>());
    EXPECT_EQ(popup->timerText->text, left) << "the offer waits while he looks for gems";
    Tap(*UISystem::Get<UIGemsPopup>().closeButton);
    Pass(0.5f);
    CurrencyManager::instance->ChangeAmount(RewardType::Gems, 20, "test");
    Tap(*popup->gemButton);
    Tap(*popup->gemButton);
    Pass(1);
    EXPECT_EQ(result, ReviveResultKind::PerformedForGems);
    EXPECT_EQ(CurrencyManager::instance->GetCurrency(RewardType::Gems), 0);
}

TEST_F(RevivePopupTest, WhoTapsOnAfterHisFallBuysNothing) {
    const UIRevivePopup& popup = Get<UIRevivePopup>();
    ReviveController::instance->InitiateReviveFlow(EventType::IceBase);
    for (int i = 0; i < 40; ++i) {
        Tap(i % 2 ? *popup.gemButton : *popup.adButton);
        Pass(0.2f);
    }
    ASSERT_TRUE(IsOpen<UIRevivePopup>()) << "his time ran out while the keys did not hear him";
    EXPECT_TRUE(popup.closeButton->Object().ActiveSelf()) << "he can leave, though";
    EXPECT_FALSE(result);
    EXPECT_FALSE(world.FindFirst<AdvertScreen>()) << "an advert runs";
    Pass(0.7f);
    Tap(*popup.gemButton);
    Pass(1);
    EXPECT_EQ(result, ReviveResultKind::PerformedForGems);
}

TEST_F(RevivePopupTest, WhoSteersOnAfterHisFallBuysNothing) {
    for (const float start : {0.1f, 0.3f, 0.5f, 0.8f}) {
        for (const bool advert : {false, true}) {
            Die();
            Pass(start);
            const UIRevivePopup& popup = Get<UIRevivePopup>();
            const UIButton& key = advert ? *popup.adButton : *popup.gemButton;
            const Vec2 middle = key.Object().Rectangle()->CenterOnScreen() / Input::ScreenSize();
            Input::Press(1, {middle.x - 0.06f, 1 - middle.y});
            Pass(0.1f);
            Input::Move(1, {middle.x + 0.06f, 1 - middle.y});
            Pass(0.6f);
            Input::Release(1);
            Pass(1);
            EXPECT_FALSE(result) << start;
            EXPECT_FALSE(world.FindFirst<AdvertScreen>()) << start;
            Pass(6);
        }
    }
}

TEST_F(RevivePopupTest, TheOfferWaitsBehindAPause) {
    const UIRevivePopup& popup = Die();
    GameSpeed::Pause(true);
    Pass(8);
    EXPECT_FALSE(result);
    EXPECT_EQ(popup.timerText->text, "6");
}

TEST_F(RevivePopupTest, AnOfferWithoutTimeIsOverAtOnce) {
    RemoteConfigInitter::IceBaseEventConfig->ReviveConfig.ReviveClaimDurationInSeconds = 0;
    const UIRevivePopup& popup = Die();
    EXPECT_EQ(popup.timerProgressImage->fillAmount, 0);
    Pass(1);
    EXPECT_EQ(result, ReviveResultKind::SkippedByClaimTimer);
    EXPECT_FALSE(popup.Object().ActiveSelf());
}
