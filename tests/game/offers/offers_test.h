#pragma once
#include "engine/time/trusted_clock.h"
#include "game/core/save/states_economy.h"
#include "game/core/save/states_events.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/icebase/icebase_event_controller.h"
#include "game/events/tower/tower_event_controller.h"
#include "game/offers/limited_hero_offer.h"
#include "game/offers/shop_window.h"
#include "support/menu_test.h"

// The game's menu with its shop and offers, on a fixed day from which the test can let time pass.
class OffersTest : public MenuTest {
protected:
    OffersTest() {
        using namespace game;
        TrustedClock::FollowTicks(std::chrono::sys_days(std::chrono::year(2026) / 5 / 1));
        SceneObject& events = world.Persistent().Create("live events");
        events.AddComponent<TeslaEventController>();
        events.AddComponent<IceBaseEventController>();

        // What the tests count on, however long the offers of the game run.
        PurchasesSettings& settings = *RemoteConfigInitter::PurchasesSettings;
        settings.EventFreeGemsCooldownInHours = 4;
        settings.LimitedHeroOfferDurationInDays = 2;
        settings.LimitedHeroOfferCooldownDurationInDays = 7;
        settings.ContractsToGetLimitedOffer = 3;
        settings.EventBoosterPack.DurationInHours = 24;
        settings.EventBoosterPack.CooldownDurationInDays = 3;
        settings.EventBoosterPack.TowerIndexToReceive = 2;
        settings.EventStartedPack.DurationInDays = 3;
        settings.EventStartedPack.TowerIndexToReceive = 1;
    }
    ~OffersTest() override { engine::TrustedClock::FollowRealTime(); }

    // The clock goes on by so much at once; the game notices within a second.
    void Wait(double days) {
        const auto time = std::chrono::duration<double>(days * 24 * 60 * 60);
        engine::TrustedClock::FollowTicks(engine::TrustedClock::Now() +
                                          std::chrono::duration_cast<std::chrono::milliseconds>(time));
        Pass(2);
    }
    void GoTo(game::LevelFlowType flow) { game::LevelManagerState::instance->SetCurrentLevelFlowType(flow); }
    static int Has(game::RewardType type) { return game::CurrencyManager::instance->GetCurrency(type); }
    static void Give(game::RewardType type, int amount) {
        game::RewardManager::ApplyReward(game::Reward::Make(true, "test", {{type, amount}}));
    }
    // As an impatient player does.
    void TapTwice(const engine::Component& button) {
        Tap(button);
        Tap(button);
    }
};
