#include "game/menu/login_button.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/rect_transform.h"
#include "game/core/text/localized_constants.h"
#include "game/widgets/button.h"
#include "game/widgets/pop_up_notificator.h"

namespace game {
namespace {
constexpr float kInfoFade = 0.3f, kInfoStay = 2;  // seconds
constexpr float kGap = 24;                        // canvas units between the two buttons
}  // namespace

void UILoginButton::OnCreated() {
    signButton->Clicked.Add<&UILoginButton::OnClick>(this);
    infoButton->Clicked.Add<&UILoginButton::PlayInfoAnimation>(this);
}

void UILoginButton::SetModel(Model model) {
    model_ = std::move(model);
    Redraw();
}

void UILoginButton::Redraw() {
    tween::Kill(this);
    icon->color = kWhite;
    buttonText->color = kWhite;
    infoText->color = kWhite;
    infoText->SetAlpha(0);
    buttonText->text =
        model_.HasLinked ? LocalizedConstants::SignOutOfGoogle : LocalizedConstants::SignInWithGoogle;
    infoText->text = LocalizedConstants::CloudInfo;
    infoButton->Object().SetActive(!model_.HasLinked);
    RectTransform& row = *signButton->Object().Rectangle();  // takes the width that infoButton leaves
    row.Stretch(0, model_.HasLinked ? 0 : infoButton->Object().Rectangle()->Size().x + kGap);
    id->Object().SetActive(!model_.Id.empty());
    id->text = LocalizedConstants::YourId.Format(model_.Id);
}

void UILoginButton::OnClick() {
    if (HasInternet()) return Clicked();
    notificator->ShowMessage(signButton->Object().Position(), LocalizedConstants::NoInternet);
}

void UILoginButton::PlayInfoAnimation() {
    tween::Kill(this);
    Sequence info(this);
    for (const auto& [start, infoAlpha] : {std::pair{0.0f, 1.0f}, std::pair{kInfoFade + kInfoStay, 0.0f}}) {
        info.Insert(start, tween::Fade(*icon, 1 - infoAlpha, kInfoFade));
        info.Insert(start, tween::Fade(*buttonText, 1 - infoAlpha, kInfoFade));
        info.Insert(start, tween::Fade(*infoText, infoAlpha, kInfoFade));
    }
}

}  // namespace game
