#include "game/ui/hud/ui_controller.h"

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/scene/world.h"
#include "game/character/joystick.h"
#include "game/ui/hud/ui_connector.h"
#include "game/ui/transition/transition.h"

namespace game {

void UIController::OnCreated() {
    joystick->Object().SetActive(true);
    flash->Object().SetActive(true);
    flash->SetEnabled(false);
    if (const UIConnector* connector = GetComponent<UIConnector>(); connector && connector->uiTransition)
        connector->uiTransition->Object().SetActive(true);
}

void UIController::ShowUI(bool show) {
    for (const Ref<CanvasGroup>& group : uiGroups) group->alpha = show ? 1.0f : 0.0f;
}

void UIController::ShowJoystick(bool show) {
    joystick->Object().GetComponent<CanvasGroup>()->alpha = show ? 1.0f : 0.0f;
}

void UIController::ShowFps(bool show) {
    if (!fpsCounter_) fpsCounter_ = &Instantiate(*fpsCounterPrefab, &Object());
    fpsCounter_->SetActive(show);
}

}  // namespace game
