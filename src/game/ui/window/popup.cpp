#include "game/ui/window/popup.h"

#include "engine/canvas/image.h"
#include "engine/tweens/object_tweens.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"

namespace game {
namespace {
constexpr float kPanelTime = 0.3f;  // seconds
}

void UIPopup::Init() { closeButton->Clicked.Add<&UIPopup::Close>(this); }
void UIPopup::Close() { UISystem::Hide(typeid(*this)); }

Routine UIPopup::ShowAnimation() {
    Object().SetActive(true);
    shade->SetEnabled(true);
    tween::Kill(panel.Get());
    panel->SetLocalScale(0);
    co_await tween::Scale(*panel, 1, kPanelTime).SetEase(Ease::OutBack);
}

Routine UIPopup::HideAnimation() {
    tween::Kill(panel.Get());
    panel->SetLocalScale(1);
    shade->SetEnabled(false);
    co_await tween::Scale(*panel, 0.5f, kPanelTime).SetEase(Ease::InBack);
}

}  // namespace game
