#include "game/menu/onboarding/onboarding_steps.h"

#include "game/core/features/missions.h"
#include "game/core/features/quests.h"
#include "game/core/save/states_flow.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/level/flow/zub_ad_functions.h"
#include "game/menu/main_menu.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/heroes/hero_menu.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {

int PackIndex() { return CoreLoopFlowState::instance->CurrentPackIndex.Value(); }
bool IsFirstLevelOfPack() { return LevelManager::instance->CurrentLevelIndex() == 0; }

// An onboarding can't be shown in a scene without its window.
template <typename Window>
bool CanOpen() {
    return UISystem::Has(typeid(Window));
}

}  // namespace

void OnboardingStep::SubscribeCompleted(std::function<void()> completed) {
    completed_ = std::move(completed);
    Listen();
}

void OnboardingStep::Complete() {
    const std::function<void()> completed = std::exchange(completed_, nullptr);
    if (completed) completed();  // after that, this step may be gone
}

// --- in the hero menu

void HeroMenuOnboarding::Show() {
    Prepare();
    UISystem::BuildAndShow<UIHeroMenu>();
}

void HeroMenuOnboarding::Listen() {
    // From the level's intro on, the menu closes without raising OnboardingEnded.
    if (Gameplay::introStarted) {
        UISystem::AddHiddenListener<&HeroMenuOnboarding::Complete, UIHeroMenu>(this);
    } else {
        UIHeroMenu::OnboardingEnded.Add<&HeroMenuOnboarding::Complete>(this);
    }
}

bool HeroUpgradeTutorOnboarding::CanShow() {
    if (!CanOpen<UIHeroMenu>() || CurrentFlow() != LevelFlowType::Core ||
        LevelManager::instance->IsTutorial())
        return false;
    const GameMode* mode = GameModeController::instance ? GameModeController::instance->Mode() : nullptr;
    if (!mode || mode->GameModeType() == GameModeType::Shop ||
        mode->GameModeType() == GameModeType::ShopStealth)
        return false;
    return PackIndex() >= 2 && TutorialState::instance->AnimationFirstTime.Value() &&
           HeroManager::instance->GetLevel(kFirstHero) <= 0;
}

void HeroUpgradeTutorOnboarding::Prepare() {
    UIHeroMenu::Prepare(UIHeroMenu::ShowingMode::UpgradeOnboarding);
}
void HeroUnlockOnboarding::Prepare() { UIHeroMenu::Prepare(UIHeroMenu::ShowingMode::UnlockHero); }
void HeroShowInMenu::Prepare() { UIHeroMenu::Prepare(UIHeroMenu::ShowingMode::ShowSpecialHero, heroType_); }

bool HeroUnlockOnboarding::CanShow() {
    return CanOpen<UIHeroMenu>() &&
           (CurrentFlow() == LevelFlowType::Core || CurrentFlow() == LevelFlowType::EventTower) &&
           !LevelManager::instance->IsShop() &&
           HeroManager::instance->GetHeroFromType(TutorialState::GetLastUnlockedSkin());
}

bool HeroUpgradeOnboarding::CanShow() {
    return CanOpen<UIHeroMenu>() && CurrentFlow() == LevelFlowType::Core &&
           !Quests::Get().NeedToShowProgressBarHeroReward() && !ZubAdFunctions::IsExitFromEvent() &&
           IsFirstLevelOfPack() && HeroMenuController::HasNotifications();
}

// --- the missions

bool MissionUnlockOnboarding::CanShow() {
    return Missions::Get().HasMenu() && UIMainMenu::WillHaveButtons() &&
           CurrentFlow() == LevelFlowType::Core && Missions::Get().IsMissionsUnlockLevel() &&
           !TutorialState::instance->IsViewedMissionsMenu.Value() && IsFirstLevelOfPack();
}

void MissionUnlockOnboarding::Show() { UIMainMenu::ShowForOnboarding(); }

void MissionUnlockOnboarding::Listen() {
    Missions::EventMenuHiding.Add<&MissionUnlockOnboarding::Complete>(this);
}

}  // namespace game
