// What the main menu presents by itself when it is shown: newly unlocked missions and events, and the offer
// of tokens.
#include "game/core/features/missions.h"
#include "game/core/features/quests.h"
#include "game/core/publisher/zub_wrapper.h"
#include "game/core/save/states_flow.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/menu/feature_buttons.h"
#include "game/menu/infinity_loop.h"
#include "game/menu/main_menu.h"
#include "game/menu/menu_event_button.h"
#include "game/menu/more_tokens_popup.h"
#include "game/menu/onboarding/onboarding_manager.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"
#include "game/widgets/onboarding_clicker_helper.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr int kFirstPackWithMoreTokens = 3;
}

// --- onboardings

void UIMainMenu::ShowForOnboarding() {
    if (!UISystem::IsOpened<UIMainMenu>()) return UISystem::BuildAndShow<UIMainMenu>();
    UIMainMenu& menu = UISystem::Get<UIMainMenu>();
    UISystem::instance->StartRoutine(menu.PrepareWhenShownRoutine());
}

bool UIMainMenu::WillHaveButtons() {
    const GameModeController* modes = GameModeController::instance.Get();
    if (!modes || !modes->Mode()) return true;
    bool hasMenu = true;
    MainMenuParameters parameters;
    modes->Mode()->GetMainMenuParameters(hasMenu, parameters);
    return hasMenu && parameters.WithMenuButtons;
}

Routine UIMainMenu::PrepareWhenShownRoutine() {
    co_await Until([this] { return !IsAnimating(); });
    if (IsOpened()) co_await PrepareOnboardingRoutine();
}

Routine UIMainMenu::PrepareOnboardingRoutine() {
    const OnboardingManager* onboarding = OnboardingManager::instance.Get();
    if (!onboarding) co_return;
    if (onboarding->CurrentOnboardingType() == typeid(MissionUnlockOnboarding)) {
        if (!TutorialState::instance->IsViewedMissionsMenu.Value()) co_await MissionsUnlockRoutine();
        co_return;
    }
    for (const Ref<MenuEventButton>& button : eventButtons)
        if (button->MustUnlock()) co_await button->UnlockAnimation();
}

Routine UIMainMenu::MissionsUnlockRoutine() {
    UIBlocker::Hold blocker;
    UIMissionsButton* missions = nullptr;
    for (const Ref<UIMainMenuButton>& button : buttons_)
        if (!missions) missions = dynamic_cast<UIMissionsButton*>(button.Get());
    if (!missions) throw Error("the main menu has no missions button");
    missions->Disable();
    co_await missions->EnableRoutine();
    OnboardingClickerHelper::instance->ShowHelper(missions->ButtonRectTransform(), 0.3f);
    co_await Seconds(0.1f);
    co_await missions->ShowClick();
    PlayUiSound(AudioPlace::UI_FadeOut);
    TutorialState::instance->IsViewedMissionsMenu.SetValue(true);
    co_await Seconds(0.1f);
    blocker.Release();
    Missions::Get().OpenMissionsMenuWithAnimations();
}

// --- more tokens

void UIMainMenu::TryMoreTokensPopup() {
    // StartLevel has no listener until the level's intro is over. The menu is shown anew then, and would
    // cover the popup.
    if (!heroUpgraded_ || moreTokensPopupAppeared_ || StartLevel.Empty()) return;
    if (!HeroManager::instance->NeedTokens()) return;
    // The window of completed quests opens with the menu instead.
    if (Quests::Get().NeedToVisualizeCompletedQuests()) return;
    const OnboardingManager* onboarding = OnboardingManager::instance.Get();
    if (onboarding && (onboarding->NeedToShowOnboarding() || onboarding->CurrentOnboardingType())) return;
    if (LevelManager::instance->CurrentPackIndex() < kFirstPackWithMoreTokens) return;
    if (!ZubWrapper::IsRewardedAvailable(UIMoreTokensPopup::RewardedKey)) return;
    if (Missions::Get().IsMissionsUnlockLevel() && !TutorialState::instance->IsViewedMissionsMenu.Value())
        return;
    moreTokensPopupAppeared_ = true;
    UISystem::BuildAndShow<UIMoreTokensPopup>();
}

void UIMainMenu::OnMoreTokensPopupShowing() {
    for (const Ref<MenuEventButton>& button : eventButtons) {
        tween::Kill(&button->Object());
        button->Object().SetActive(false);
    }
    HidePlayControls();
    if (questButton) questButton->SetActive(false);
}

void UIMainMenu::OnMoreTokensPopupHiding() {
    BuildQuestButton();
    if (CurrentFlow() == LevelFlowType::Core) {
        if (parameters_.WithPlayButton) {
            playButton->Object().SetLocalScale(1);
            playButton->Object().SetActive(true);
        } else {
            uiInfinityLoop->Appear();
        }
    }
    for (const Ref<MenuEventButton>& button : eventButtons)
        if (IsEventButtonAllowed(*button)) button->Object().SetActive(true);
}

}  // namespace game
