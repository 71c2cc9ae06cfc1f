#include "game/events/battlepass/level_confirm_popup.h"

#include "engine/canvas/text.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"

namespace game {

void UILevelConfirmPopup::Init() {
    UIPopup::Init();
    confirmButton->Clicked.Add(this, [] { Confirmed(); });
}

void UILevelConfirmPopup::Build() {
    cost->text = std::to_string(LevelConfirmPopupController::instance->GetModel().Cost);
}

void LevelConfirmPopupController::Show(const UILevelConfirmPopup::Model& model,
                                       std::function<void()> confirmed) {
    model_ = model;
    confirmed_ = std::move(confirmed);
    UISystem::BuildAndShow<UILevelConfirmPopup>();
}

void LevelConfirmPopupController::OnCreated() {
    UILevelConfirmPopup::Closed.Add<&LevelConfirmPopupController::OnClosed>(this);
    UILevelConfirmPopup::Confirmed.Add<&LevelConfirmPopupController::OnConfirmed>(this);
}

void LevelConfirmPopupController::OnClosed() {
    confirmed_ = nullptr;
    UISystem::Hide<UILevelConfirmPopup>();
}

void LevelConfirmPopupController::OnConfirmed() {
    UISystem::Hide<UILevelConfirmPopup>();
    // Cleared before the call, so that a second tap doesn't pay again.
    if (const auto confirmed = std::exchange(confirmed_, nullptr)) confirmed();
}

}  // namespace game
