#include "game/screens/heroes/hero_menu.h"

#include "game/level/flow/level_flow_controller.h"
#include "game/ui/widgets/blocker.h"
#include "game/ui/window/ui_system.h"

namespace game {

UIWindow::Parameters UIHeroMenu::GetParameters() {
    Parameters parameters = UIWindow::GetParameters();
    parameters.JoystickEnabled = false;
    parameters.UILightEnabled = true;
    parameters.LevelProgressNodeEnabled = false;
    return parameters;
}

Routine UIHeroMenu::ShowAnimation() {
    Object().SetActive(true);
    UIBlocker::Hide();
    co_return;
}

void UIHeroMenu::Close() {
    if (LevelFlowController::instance && LevelFlowController::instance->IntroStarted())
        return UISystem::HideWindowAndShowPreviousWindow<UIHeroMenu>();
    // Closed before it says so: what comes next may open it again.
    UISystem::Hide<UIHeroMenu>();
    OnboardingEnded();
}

}  // namespace game
