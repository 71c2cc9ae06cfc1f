#include "game/screens/heroes/hero_menu.h"

#include <algorithm>

#include "game/core/play/gameplay.h"
#include "game/core/save/states_flow.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/screens/heroes/hero_choose_menu.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"

namespace game {
namespace {
int Tokens() { return CurrencyManager::instance->GetCurrency(RewardType::Tokens); }

void ForgetNewHero() { TutorialState::instance->LastUnlockedSkinId.SetValue(""); }
}  // namespace

void UIHeroMenu::Prepare(ShowingMode mode, HeroType hero) {
    nextMode_ = mode;
    nextHero_ = hero;
}

UIWindow::Parameters UIHeroMenu::GetParameters() {
    Parameters parameters = WithoutLevel();
    parameters.UILightEnabled = true;
    return parameters;
}

void UIHeroMenu::OnEnabled() {
    Listen<&UIHeroMenu::ChooseMenu_Chosen>(UIHeroChooseMenu::EventChosen);
    Listen<&UIHeroMenu::ChooseMenu_Closed>(UIHeroChooseMenu::EventClosed);
    Listen<&UIHeroMenu::InfoMenu_Selected>(UIHeroInfoMenu::EventSelected);
    Listen<&UIHeroMenu::InfoMenu_NoTokens>(UIHeroInfoMenu::EventNoTokens);
    Listen<&UIHeroMenu::InfoMenu_Closed>(UIHeroInfoMenu::EventClosed);
    Listen<&UIHeroMenu::InfoMenu_Next>(UIHeroInfoMenu::EventChangedToNextHero);
    Listen<&UIHeroMenu::InfoMenu_Prev>(UIHeroInfoMenu::EventChangedToPrevHero);
    Listen<&UIHeroMenu::InfoMenu_Upgrading>(UIHeroInfoMenu::EventUpgrading);
}

void UIHeroMenu::Build() {
    const HeroManager& roster = *HeroManager::instance;
    model_ = {.HeroesToShow = roster.GetPlayableHeroes(),
              .SelectedHero = HeroManager::GetSelected(),
              .Mode = std::exchange(nextMode_, ShowingMode::Default),
              .SpecialHero = std::exchange(nextHero_, kNoHero)};
    std::ranges::stable_sort(model_.HeroesToShow, {}, [&](const HeroSO* hero) {
        return std::pair(!roster.IsUnlocked(hero->heroType), hero->rarity);
    });
    playerSelectedHero_ = model_.SelectedHero;
    heroChooseMenu->Build(model_.HeroesToShow, model_.SelectedHero, Tokens());
}

// --- in and out

Routine UIHeroMenu::ShowAnimation() {
    Object().SetActive(true);
    uiTab->SetActive(true);
    heroInfoMenu->Object().SetActive(false);
    heroChooseMenu->Object().SetActive(false);
    if (lastHero_ == kNoHero) {
        ShowGrid();
    } else {
        TryOpenLastHero();
    }
    switch (model_.Mode) {
        case ShowingMode::Default:
            co_await NextTick();
            break;
        case ShowingMode::UpgradeOnboarding:
            co_await NextTick();
            co_await UpgradeOnboarding();
            break;
        case ShowingMode::ShowSpecialHero:
            if (HeroManager::instance->GetHeroFromType(model_.SpecialHero)) ShowPage(model_.SpecialHero);
            break;
        case ShowingMode::UnlockHero:
            co_await UnlockPresentation();
            break;
    }
    UIBlocker::Hide();
    co_await NextTick();
}

Routine UIHeroMenu::HideAnimation() {
    heroInfoMenu->Disappear();
    uiTab->SetActive(false);
    co_await NextTick();
    heroChooseMenu->DestroyElements();
}

void UIHeroMenu::Close() {
    if (Gameplay::introStarted) return UISystem::HideWindowAndShowPreviousWindow<UIHeroMenu>();
    // The menu closes before the event is raised, since a listener may open it again.
    UISystem::Hide<UIHeroMenu>();
    OnboardingEnded();
}

void UIHeroMenu::ShowGrid() {
    heroChooseMenu->RefreshVisual(model_.SelectedHero, Tokens());
    heroChooseMenu->Appear();
}

// --- the grid

void UIHeroMenu::ChooseMenu_Chosen(HeroType hero) {
    ShowPage(hero);
    // A new hero whom the player has found by himself need not be presented before the next level.
    if (hero == TutorialState::GetLastUnlockedSkin()) ForgetNewHero();
    EventHeroInfoWatched(hero);
}

void UIHeroMenu::ChooseMenu_Closed() {
    heroChooseMenu->DisappearInstant();
    Close();
}

// --- the page

void UIHeroMenu::ShowPage(HeroType hero) {
    infoMenuHero_ = hero;
    const auto found = std::ranges::find(model_.HeroesToShow, hero, &HeroSO::heroType);
    currentHero_ =
        found == model_.HeroesToShow.end() ? 0 : static_cast<int>(found - model_.HeroesToShow.begin());
    heroChooseMenu->DisappearInstant();
    heroInfoMenu->Object().SetActive(true);  // so that the figure can be dressed
    heroInfoMenu->Build(hero, hero == playerSelectedHero_);
    heroInfoMenu->Appear();
    RefreshHeroInfo(true);
}

void UIHeroMenu::TryOpenLastHero() {
    if (lastHero_ != kNoHero) ShowPage(std::exchange(lastHero_, kNoHero));
}

void UIHeroMenu::ChangeToNeighbourHero(int step) {
    const int count = static_cast<int>(model_.HeroesToShow.size());
    currentHero_ = (currentHero_ + step + count) % count;
    ChooseMenu_Chosen(model_.HeroesToShow[static_cast<size_t>(currentHero_)]->heroType);
}

void UIHeroMenu::RefreshHeroInfo(bool instant) {
    const HeroManager& roster = *HeroManager::instance;
    const int price = roster.GetUpgradeCost(infoMenuHero_);
    const bool canUpgrade = price > 0 && roster.GetUpgradeFunds(infoMenuHero_) >= price;
    if (instant) {
        heroInfoMenu->RefreshVisual(
            {.HasUpgradeButton = roster.IsUnlocked(infoMenuHero_) && price > 0,
             .CanUpgrade = canUpgrade,
             .HasLeftArrow = currentHero_ > 0,
             .HasRightArrow = currentHero_ < static_cast<int>(model_.HeroesToShow.size()) - 1,
             .HeroShardsEventType = EventHeroes::GetEventType(infoMenuHero_)});
    } else {
        heroInfoMenu->StartRoutine(heroInfoMenu->UpgradeCoroutine(canUpgrade));
    }
}

// HeroMenuController handles the event first, and has bought the star by now.
void UIHeroMenu::InfoMenu_Upgrading(HeroType) { RefreshHeroInfo(false); }

void UIHeroMenu::InfoMenu_Selected(HeroType hero) {
    playerSelectedHero_ = hero;
    heroInfoMenu->Disappear();
    heroChooseMenu->Object().SetActive(false);
    Close();
}

void UIHeroMenu::InfoMenu_NoTokens() {
    if (!openShop) return heroInfoMenu->ShowNotEnoughTokens();
    lastHero_ = infoMenuHero_;
    openShop();
}

void UIHeroMenu::InfoMenu_Closed() {
    heroInfoMenu->Disappear();
    ShowGrid();
}

// --- what is new

Routine UIHeroMenu::UpgradeOnboarding() {
    UIBlocker::Hold blocker;
    constexpr HeroType hero = kFirstHero;
    heroInfoMenu->PreUnlockProcess(hero);
    co_await Seconds(2);
    co_await heroChooseMenu->DisappearWithAnimationCoroutine(hero);
    ShowPage(hero);
    TutorialState::instance->AnimationFirstTime.SetValue(false);
    blocker.Release();
    heroInfoMenu->ForceClickOnboarding();
    co_await Until([this] { return heroInfoMenu->ForceClickOnboardingDone; });
}

Routine UIHeroMenu::UnlockPresentation() {
    const HeroType hero = TutorialState::GetLastUnlockedSkin();
    if (!HeroManager::instance->GetHeroFromType(hero)) co_return;
    const UIBlocker::Hold blocker;
    co_await heroChooseMenu->UnlockRoutine(hero);
    co_await heroChooseMenu->DisappearWithAnimationCoroutine(hero);
    ShowPage(hero);
    co_await heroInfoMenu->ShowUnlockProcess(false);
    ForgetNewHero();
}

}  // namespace game
