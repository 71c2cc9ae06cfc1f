#include "game/offers/offer_popup.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/widgets/blocker.h"
#include "game/widgets/button.h"
#include "game/widgets/timer_widget.h"

namespace game {
namespace {
constexpr float kShowTime = 0.3f, kFadeOutTime = 0.5f, kShrinkTime = 0.15f;  // seconds
constexpr float kSmall = 0.3f;                                               // scale of a panel that goes
}  // namespace

void UIOfferPopup::Init() {
    UIPopup::Init();
    offerButton->Clicked.Add<&UIOfferPopup::Take>(this);
}

void UIOfferPopup::ShowTimer(LocalTimer* timer) {
    timerContainer->SetActive(timer);
    if (timer) timerWidget->SetTimer(*timer);
}

Routine UIOfferPopup::ShowAnimation() {
    UIBlocker::Hide();
    Object().SetActive(true);
    tween::Kill(fade.Get());
    tween::Kill(panel.Get());
    fade->alpha = 0;
    tween::Fade(*fade, 1, kShowTime);
    panel->SetActive(true);
    panel->SetLocalScale(0);
    co_await tween::Scale(*panel, 1, kShowTime).SetEase(Ease::OutCirc);
}

Routine UIOfferPopup::HideAnimation() {
    tween::Kill(fade.Get());
    tween::Kill(panel.Get());
    tween::Fade(*fade, 0, kFadeOutTime);
    co_await tween::Scale(*panel, kSmall, kShrinkTime);
    panel->SetActive(false);
}

}  // namespace game
