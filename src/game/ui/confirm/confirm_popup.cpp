#include "game/ui/confirm/confirm_popup.h"

#include "engine/canvas/text.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"

namespace game {

void UIConfirmPopup::Init() {
    UIPopup::Init();
    confirmButton->Clicked.Add<&UIConfirmPopup::Confirm>(this);
    toggle->Clicked.Add<&UIConfirmPopup::SwitchToggle>(this);
}

void UIConfirmPopup::Build() { Build(ConfirmPopupController::instance->GetModel()); }

void UIConfirmPopup::Build(const Model& model) {
    headerText->text = model.Header;
    messageText->text = model.Message;
    costText->text = std::to_string(model.Cost);
    SetToggle(model.ToggleOn);
    toggleRoot->SetActive(model.ToggleVisible);
}

void UIConfirmPopup::SetToggle(bool on) {
    toggleOn_ = on;
    toggleMark->SetActive(on);
}

void UIConfirmPopup::Close() { Closed(); }
void UIConfirmPopup::Confirm() { Confirmed(); }

void ConfirmPopupController::OnCreated() {
    UIConfirmPopup::Closed.Add<&ConfirmPopupController::OnClosed>(this);
    UIConfirmPopup::Confirmed.Add<&ConfirmPopupController::OnConfirmed>(this);
}

void ConfirmPopupController::Show(UIConfirmPopup::Model model, Completion completion) {
    model_ = std::move(model);
    completion_ = std::move(completion);
    UISystem::BuildAndShow<UIConfirmPopup>();
}

void ConfirmPopupController::Answer(bool confirmed) {
    UISystem::Hide<UIConfirmPopup>();
    // The callback is taken out before the call: each question is answered once, and the callback may ask the
    // next.
    if (const Completion completion = std::exchange(completion_, nullptr))
        completion({confirmed, UISystem::Get<UIConfirmPopup>().IsToggleOn()});
}

}  // namespace game
