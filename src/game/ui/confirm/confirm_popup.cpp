#include "game/ui/confirm/confirm_popup.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/tweens/object_tweens.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"
#include "game/widgets/button.h"

namespace game {
namespace {
constexpr float kShade = 0.8f;
constexpr float kShowTime = 0.3f, kUncoverTime = 0.5f, kShrinkTime = 0.15f;  // seconds
constexpr float kShrunk = 0.3f;
}  // namespace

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

Routine UIConfirmPopup::ShowAnimation() {
    UIBlocker::Hide();
    Object().SetActive(true);
    tween::Kill(shade.Get());
    tween::Kill(panel.Get());
    shade->SetAlpha(0);
    tween::Fade(*shade, kShade, kShowTime);
    panel->SetActive(true);
    panel->SetLocalScale(0);
    tween::Scale(*panel, 1, kShowTime).SetEase(Ease::OutCirc);
    co_await NextTick();
}

Routine UIConfirmPopup::HideAnimation() {
    tween::Kill(panel.Get());
    tween::Scale(*panel, kShrunk, kShrinkTime).OnComplete(this, [this] { panel->SetActive(false); });
    tween::Kill(shade.Get());
    co_await tween::Fade(*shade, 0, kUncoverTime);
}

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
    // Taken out first: a question is answered once, and the answer may ask the next one.
    if (const Completion completion = std::exchange(completion_, nullptr))
        completion({confirmed, UISystem::Get<UIConfirmPopup>().IsToggleOn()});
}

}  // namespace game
