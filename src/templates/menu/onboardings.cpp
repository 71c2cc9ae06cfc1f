#include "templates/menu/onboardings.h"

#include "game/events/framework/live_event.h"
#include "game/events/icebase/icebase_onboardings.h"
#include "game/events/menu/event_onboardings.h"
#include "game/events/tower/tower_onboardings.h"
#include "game/menu/onboarding/onboarding_steps.h"
#include "game/offers/offer_onboardings.h"
#include "game/road/progression/level_manager.h"

namespace game {

Onboardings FindDueOnboardings() {
    Onboardings steps;
    if (!LevelManager::instance) return steps;  // no level is loaded yet
    const auto add = [&]<typename Step>(std::unique_ptr<Step> step) {
        if (step->CanShow()) steps.push_back(std::move(step));
    };
    add(std::make_unique<HeroUpgradeTutorOnboarding>());
    add(std::make_unique<HeroUnlockOnboarding>());
    add(std::make_unique<FinishEventOnboarding>());
    for (const auto& event : LiveEvent::All())
        if (const auto screens = event->FirstScreens(); !screens.empty())
            add(std::make_unique<StartEventOnboarding>(event->Type(), screens.front()));
    add(std::make_unique<IceBaseScreenOnboarding>());
    add(std::make_unique<KeysToGemsOnboarding>());
    add(std::make_unique<EventStartOfferOnboarding>());
    add(std::make_unique<BoosterPackOnboarding>());
    add(std::make_unique<LimitedHeroOfferOnboarding>());
    add(std::make_unique<MissionUnlockOnboarding>());
    add(std::make_unique<HeroUpgradeOnboarding>());
    return steps;
}

}  // namespace game
