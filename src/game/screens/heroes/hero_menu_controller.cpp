#include "game/screens/heroes/hero_menu_controller.h"

#include <algorithm>
#include <functional>

#include "game/base/collection_ext.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/screens/heroes/hero_info_menu.h"
#include "game/screens/heroes/hero_menu.h"

namespace game {

bool HeroMenuController::HasNotifications() { return HeroNotifications::HasHeroNotifications(); }
bool HeroMenuController::IsHeroNotified(HeroType hero) { return HeroNotifications::IsNotified(hero); }

void HeroMenuController::OnEnabled() {
    SingletonMono::OnEnabled();
    Listen<&HeroMenuController::OnHeroUpgrading>(UIHeroInfoMenu::EventUpgrading);
    Listen<&HeroMenuController::OnHeroSelected>(UIHeroInfoMenu::EventSelected);
}

void HeroMenuController::OnStarted() { HeroNotifications::Init(); }
void HeroMenuController::OnDestroyed() { HeroNotifications::NeedToRefreshNotifications = true; }

void HeroMenuController::OnHeroUpgrading(HeroType hero) {
    HeroManager::instance->Upgrade(hero);
    // The tutorial opens the hero's page without a tap on his card, so he is noted as watched here.
    HeroNotifications::HeroMenu_EventHeroWatched(hero);
}

void HeroMenuController::OnHeroSelected(HeroType hero) {
    if (hero != HeroManager::GetSelected()) HeroManager::instance->Select(hero);
}

// --- who could be upgraded

void HeroMenuController::HeroNotifications::Init() {
    UIHeroMenu::EventHeroInfoWatched.Remove<&HeroMenu_EventHeroWatched>();
    UIHeroMenu::EventHeroInfoWatched.Add<&HeroMenu_EventHeroWatched>();
    if (NeedToRefreshNotifications) RefreshNotifications();
}

bool HeroMenuController::HeroNotifications::HasHeroNotifications() {
    if (NeedToRefreshNotifications) RefreshNotifications();
    return std::ranges::any_of(heroesNotificationEnabled_, &ShouldBeNotified);
}

bool HeroMenuController::HeroNotifications::IsNotified(HeroType hero) {
    return Contains(heroesNotificationEnabled_, hero) && ShouldBeNotified(hero);
}

bool HeroMenuController::HeroNotifications::ShouldBeNotified(HeroType hero) {
    if (!HeroManager::instance || !HeroManager::instance->IsUnlocked(hero)) return false;
    const int price = HeroManager::instance->GetUpgradeCost(hero);
    return price != 0 && price < HeroManager::instance->GetUpgradeFunds(hero);
}

void HeroMenuController::HeroNotifications::RefreshNotifications() {
    if (!HeroManager::instance || !CurrencyManager::instance) return;  // the next call tries again
    heroesNotificationEnabled_ = HeroManager::instance->GetAllPlayableHeroTypes();
    std::erase_if(heroesNotificationEnabled_, std::not_fn(&ShouldBeNotified));
    NeedToRefreshNotifications = false;
}

void HeroMenuController::HeroNotifications::HeroMenu_EventHeroWatched(HeroType hero) {
    std::erase(heroesNotificationEnabled_, hero);
}

}  // namespace game
