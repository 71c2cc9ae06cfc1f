#pragma once
#include "engine/canvas/canvas_system.h"
#include "engine/canvas/scroll_view.h"
#include "engine/scene/world.h"
#include "game/events/icebase/icebase_screen.h"
#include "game/events/menu/darkness.h"
#include "game/events/menu/event_button.h"
#include "game/events/missions/mission_popup.h"
#include "game/events/missions/missions_menu.h"
#include "game/events/quests/quests_window.h"
#include "game/events/tower/tower_windows.h"
#include "game/events/wheel/wheel_buttons.h"
#include "game/events/wheel/wheel_screen.h"
#include "game/menu/advert_screen.h"
#include "game/menu/more_tokens_popup.h"
#include "game/offers/offer_popup.h"
#include "game/offers/shop_window.h"
#include "game/screens/chests/chest_screen.h"
#include "game/screens/chests/reward_summary_view.h"
#include "game/screens/heroes/hero_choose_menu.h"
#include "game/screens/heroes/hero_menu.h"
#include "game/screens/results/contracts_screen.h"
#include "game/screens/results/death_screen.h"
#include "game/screens/results/gem_rush_screen.h"
#include "game/screens/results/last_chance_popup.h"
#include "game/screens/results/rate_us_screen.h"
#include "game/screens/results/tutorial_final_screen.h"
#include "game/screens/rewards/level_reward_screens.h"
#include "game/screens/rewards/mini_boss_reward_screen.h"
#include "game/screens/roulette/reward_roulette.h"
#include "game/ui/gems/gems_popup.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"

namespace game {

// Whether a finger reaches the button: nothing else lies above it. A button that a list hides can be scrolled
// into view.
inline bool IsInSight(const UIButton& key) {
    const ScrollView* list = key.Object().GetComponentInParents<ScrollView>();
    const SceneObject& seen = list ? list->Object() : key.Object();
    const SceneObject* hit = World::Current().System<CanvasSystem>().Hit(seen.Rectangle()->CenterOnScreen());
    while (hit && hit != &seen) hit = hit->Parent();
    return hit;
}

// The button that leads on from whatever screen lies between the player and his level; null when there is
// none, or none that can be tapped yet. A player who taps them all sees everything, buys nothing but what the
// tutorial wants him to, closes adverts and begins a lost contract anew.
inline const UIButton* WayOn() {
    if (!UISystem::instance) return nullptr;
    for (const AdvertScreen* advert : World::Current().FindAll<AdvertScreen>())
        if (advert->closeButton->CanBeClicked()) return advert->closeButton.Get();
    if (UIBlocker::IsBlocking()) return nullptr;
    std::vector<const UIButton*> keys;
    const auto add = [&](const auto&... buttons) { (keys.push_back(buttons.Get()), ...); };
    // Offers lie over all other windows.
    for (const auto& [type, window] : UISystem::instance->Windows())
        if (const auto* offer = dynamic_cast<const UIOfferPopup*>(window.Get()); offer && offer->IsOpened())
            add(offer->closeButton);
    if (UISystem::Has(typeid(UIMoreTokensPopup)) && UISystem::IsOpened<UIMoreTokensPopup>())
        add(UISystem::Get<UIMoreTokensPopup>().closeButton);
    if (UISystem::Has(typeid(UIGemsPopup)) && UISystem::IsOpened<UIGemsPopup>())
        add(UISystem::Get<UIGemsPopup>().closeButton);
    if (UISystem::Has(typeid(UIShop)) && UISystem::IsOpened<UIShop>())
        add(UISystem::Get<UIShop>().backButton);
    if (UISystem::Has(typeid(UIHeroMenu)) && UISystem::IsOpened<UIHeroMenu>()) {
        const UIHeroMenu& menu = UISystem::Get<UIHeroMenu>();
        const UIHeroInfoMenu& page = *menu.heroInfoMenu;
        add(menu.heroChooseMenu->backButton, page.backButton, page.selectButton, page.upgradeButton);
    }
    if (UISystem::Has(typeid(UIBossRewardScreen)) && UISystem::IsOpened<UIBossRewardScreen>()) {
        const UIBossRewardGeneralParts& frame = UISystem::Get<UIBossRewardScreen>().generalUI;
        add(frame.collectButton, frame.noThanksButton);
    }
    if (UISystem::Has(typeid(UIMiniBossRewardScreen)) && UISystem::IsOpened<UIMiniBossRewardScreen>()) {
        const UIBossRewardGeneralParts& frame = UISystem::Get<UIMiniBossRewardScreen>().generalUI;
        add(frame.collectButton, frame.noThanksButton);
    }
    if (UISystem::Has(typeid(UIDeathScreen)) && UISystem::IsOpened<UIDeathScreen>()) {
        const UIDeathScreen& death = UISystem::Get<UIDeathScreen>();
        add(death.restartBtn, death.lastChanceObject->loseProgressButton);
    }
    if (UISystem::Has(typeid(UIGemRushScreen)) && UISystem::IsOpened<UIGemRushScreen>())
        add(UISystem::Get<UIGemRushScreen>().claimBtn);
    if (UISystem::Has(typeid(UIDarknessEventTool)) && UISystem::IsOpened<UIDarknessEventTool>())
        if (const auto* event =
                UISystem::Get<UIDarknessEventTool>().buttonHolder->GetComponentInChildren<UIEventButton>())
            add(event->enabledButton);
    if (UISystem::Has(typeid(UIChestScreen)) && UISystem::IsOpened<UIChestScreen>()) {
        const UIChestScreen& chest = UISystem::Get<UIChestScreen>();
        add(chest.rewardSummaryView->claimButton, chest.openButton, chest.skipButton);
    }
    if (UISystem::Has(typeid(UIWheelRouletteScreen)) && UISystem::IsOpened<UIWheelRouletteScreen>()) {
        const UIWheelRouletteButtons& wheel = *UISystem::Get<UIWheelRouletteScreen>().Buttons;
        add(wheel.rollButton, wheel.exitButton);
    }
    if (UISystem::Has(typeid(UITeslaEventLaunchScreen)) && UISystem::IsOpened<UITeslaEventLaunchScreen>())
        add(UISystem::Get<UITeslaEventLaunchScreen>().backButton);
    if (UISystem::Has(typeid(UIFinishScreen)) && UISystem::IsOpened<UIFinishScreen>())
        add(UISystem::Get<UIFinishScreen>().acceptButton);
    if (UISystem::Has(typeid(UIIceBaseScreen))) {
        if (UISystem::IsOpened<UIIceBaseOnboardingPopup>())
            add(UISystem::Get<UIIceBaseOnboardingPopup>().playButton);
        if (UISystem::IsOpened<UIIceBaseScreen>()) add(UISystem::Get<UIIceBaseScreen>().Buttons->backButton);
    }
    if (UISystem::Has(typeid(UIQuests)) && UISystem::IsOpened<UIQuests>())
        add(UISystem::Get<UIQuests>().closeButton);
    if (UISystem::Has(typeid(UIMissionsMenu)) && UISystem::IsOpened<UIMissionsMenu>()) {
        const UIMissionsMenu& missions = UISystem::Get<UIMissionsMenu>();
        add(missions.backButton);
        for (const auto& [difficulty, popup] : missions.missionPopupsByDifficulty) add(popup->cancelButton);
    }
    if (UISystem::Has(typeid(UIMissionsRewardScreen)) && UISystem::IsOpened<UIMissionsRewardScreen>()) {
        const UIBossRewardGeneralParts& frame = UISystem::Get<UIMissionsRewardScreen>().generalUI;
        add(frame.collectButton, frame.noThanksButton);
    }
    if (UISystem::Has(typeid(UIRewardRoulette)) && UISystem::IsOpened<UIRewardRoulette>()) {
        const UIRewardRoulette& roulette = UISystem::Get<UIRewardRoulette>();
        add(roulette.rollBtn, roulette.closeBtn);
    }
    if (const auto* screen = UIBossContractsScreen::instance.Get()) add(screen->goButton);
    if (const auto* screen = UITutorialFinalScreen::instance.Get()) add(screen->playButton);
    if (const auto* screen = UIRateUsScreen::instance.Get()) add(screen->closeButton);
    const auto found = std::ranges::find_if(
        keys, [](const UIButton* key) { return key && key->CanBeClicked() && IsInSight(*key); });
    return found == keys.end() ? nullptr : *found;
}

}  // namespace game
