#include "engine/render/body_renderer.h"
#include "engine/render/camera.h"
#include "game/base/shader_utils.h"
#include "game/character/skin_host.h"
#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/core/types/hero_type.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/events/cards/card_controller.h"
#include "game/events/tower/keys_to_gems.h"
#include "game/events/tower/tower_windows.h"
#include "game/menu/main_menu.h"
#include "game/menu/more_tokens_popup.h"
#include "game/screens/counters/currency_counter.h"
#include "support/tower_test.h"

namespace game {
namespace {

class TowerHub : public TowerTest {};

TEST_F(TowerHub, FirstVisitOfACycleBringsGemsAndTheViewOfTheTowerOnce) {
    knowsTheEvents = false;
    Start();
    ASSERT_TRUE(PassUntil([] {
        return UISystem::instance && UISystem::IsOpened<UITeslaEventLaunchScreen>() &&
               !UISystem::IsAnimating<UITeslaEventLaunchScreen>();
    })) << "the menu leads him there";
    pictures_.Take("launch");
    int begun = 0;
    TeslaEventFlow::EventTowerEventStarted.Add(&Game().Persistent().Create("listener"), [&] { ++begun; });
    const int gems = Owned(RewardType::Gems) + RemoteConfigInitter::TeslaEventConfig->FreeStartGems;
    for (int visit = 0; visit < 2; ++visit) {
        if (visit == 0) {
            const UIButton& launch = *UISystem::Get<UITeslaEventLaunchScreen>().launchButton;
            Tap(launch.Object());
            Tap(launch.Object());
            ASSERT_TRUE(PassUntil([] { return InHub(); }));
        } else {
            OpenHubAgain();
        }
        Pass(1);
        EXPECT_EQ(UIBlocker::IsBlocking(), visit == 0) << "while the camera flies over it";
        ASSERT_TRUE(WaitForOpenFloor());
        EXPECT_EQ(Owned(RewardType::Gems), gems);
        const auto counters = Game().FindAll<UICurrencyCounter>(true);
        const auto shown = std::ranges::find(counters, RewardType::Gems, &UICurrencyCounter::type);
        ASSERT_NE(shown, counters.end());
        EXPECT_EQ((*shown)->counterText->text, std::to_string(gems));
        EXPECT_EQ(begun, 1);
    }
}

TEST_F(TowerHub, EachKeyBecomesTwoGemsHoweverOftenTheButtonIsTapped) {
    Begin();
    CurrencyManager::instance->ChangeAmount(RewardType::Keys, 7, "test");
    const int gems = Owned(RewardType::Gems);
    TeslaEventFlow::instance->EnterInTower();
    Game().Tick();
    ASSERT_TRUE(PassUntil([] {
        return UISystem::IsOpened<UIKeysToGemsPopup>() && !UISystem::IsAnimating<UIKeysToGemsPopup>();
    }));
    Pass(1);
    pictures_.Take("keys");
    const UIKeysToGemsPopup& popup = UISystem::Get<UIKeysToGemsPopup>();
    for (int tap = 0; tap < 3; ++tap) Tap(popup.confirmButton->Object());
    Tap(popup.closeButton->Object());
    EXPECT_EQ(Owned(RewardType::Keys), 0);
    EXPECT_EQ(Owned(RewardType::Gems), gems + 14);
    EXPECT_TRUE(PassUntil([] { return !UISystem::IsOpened<UIKeysToGemsPopup>(); }));
    EXPECT_TRUE(WaitForOpenFloor());
    EXPECT_EQ(Owned(RewardType::Gems), gems + 14);
}

TEST_F(TowerHub, FingerThatLiesOnTheScreenMeanwhileDoesNotKeepTheMenuAway) {
    Begin();
    TeslaEventFlow::instance->EnterInTower();
    Steer(kForward);
    ASSERT_TRUE(PassUntil([] { return InHub(); }));
    Pass(1);
    LetGo();
    EXPECT_TRUE(WaitForOpenFloor());
}

TEST_F(TowerHub, RoofAndDoorsOfTheCabinHideHim) {
    Begin();
    EnterHub();
    ASSERT_TRUE(WaitForOpenFloor());
    const auto shinesThrough = [] {
        const Material& worn = *Character::instance->SkinHost().BodyRenderer().SharedMaterial();
        return worn.GetColor(ShaderUtils::FlatSilhouetteColor).a > 0;
    };
    EXPECT_FALSE(shinesThrough());
    HeroManager::instance->Unlock(HeroType::outfit_trooper, "test");
    HeroManager::instance->Select(HeroType::outfit_trooper);
    Pass(1);
    EXPECT_FALSE(shinesThrough());
}

TEST_F(TowerHub, KeepsUpWithTheFingerAlsoOnALongPhone) {
    Begin();
    Input::SetScreen({540, 1260});
    EnterHub();
    ASSERT_TRUE(WaitForOpenFloor());
    const auto height = [] {
        return Camera::Main()->WorldToViewportPoint(tower::TowerController::FirstFloor()).y;
    };
    const float before = height();
    Input::Press(1, {0.05f, 0.3f});
    for (int tick = 1; tick <= 60; ++tick) {
        Input::Move(1, {0.05f, 0.3f + 0.005f * static_cast<float>(tick)});
        Game().Tick();
    }
    EXPECT_NEAR(before - height(), 0.3f, 0.02f);
    Input::SetScreen({540, 960});
}

TEST_F(TowerHub, HasNoWayToTheQuestsAfterAnOfferEither) {
    Begin();
    EnterHub();
    ASSERT_TRUE(WaitForOpenFloor());
    UISystem::BuildAndShow<UIMoreTokensPopup>();
    Pass(1);
    UISystem::Hide<UIMoreTokensPopup>();
    Pass(1);
    EXPECT_FALSE(UISystem::Get<UIMainMenu>().questButton->ActiveSelf());
}

TEST_F(TowerHub, WithPlayCardsAFloorTakesOneAndWithoutOneItStaysShut) {
    Begin();
    auto config = std::make_shared<TeslaEventConfig>(*RemoteConfigInitter::TeslaEventConfig);
    config->CardsEnabled = true;
    RemoteConfigInitter::TeslaEventConfig = config;
    EnterHub();
    CardController& cards = CardControllerHub::instance->Get(EventType::Tesla);
    ASSERT_TRUE(WaitForOpenFloor());
    while (cards.CalculateCardAmount() > 0) cards.SpendCard();
    Pass(0.5f);
    EXPECT_EQ(OpenFloor(), nullptr);
    pictures_.Take("no cards");
    cards.AddCardIfPossible();
    ASSERT_TRUE(WaitForOpenFloor());
    EnterFloor();
    EXPECT_EQ(CardControllerHub::instance->Get(EventType::Tesla).CalculateCardAmount(), 0);
}

}  // namespace
}  // namespace game
