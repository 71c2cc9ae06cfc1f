#include "game/ui/window/popup.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"
#include "game/widgets/button.h"
#include "game/widgets/entrances.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kShade = 0.8f;
constexpr float kPanelTime = 0.3f, kSwiftTime = 0.15f, kClearTime = 0.5f;  // seconds
}  // namespace

void UIPopup::Init() {
    closeButton->Clicked.Add<&UIPopup::Close>(this);
    shade->SetAlpha(0);
}
void UIPopup::Close() { UISystem::Hide(typeid(*this)); }

Tween UIPopup::Darken(float seconds) {
    tween::Kill(shade.Get());
    return tween::Fade(*shade, kShade, seconds);
}
Tween UIPopup::Clear(float seconds) {
    tween::Kill(shade.Get());
    return tween::Fade(*shade, 0, seconds);
}

Routine UIPopup::ShowAnimation() {
    Object().SetActive(true);
    Darken(kPanelTime);
    co_await GrowIn(*panel, 0, kPanelTime, Ease::OutBack);
}

Routine UIPopup::HideAnimation() {
    Clear(kPanelTime);
    tween::Kill(panel.Get());
    panel->SetLocalScale(1);
    co_await tween::Scale(*panel, 0.5f, kPanelTime).SetEase(Ease::InBack);
}

Routine UISwiftPopup::ShowAnimation() {
    UIBlocker::Hide();
    PlayWindowClick(AudioPlace::Button_Click);
    Object().SetActive(true);
    Darken(kPanelTime);
    co_await GrowIn(*panel, 0, kPanelTime, Ease::OutCirc);
}

Routine UISwiftPopup::HideAnimation() {
    PlayWindowClick(AudioPlace::Button_Click);
    ShrinkAway(*panel, 0.3f, kSwiftTime, Ease::OutQuad);
    co_await Clear(kClearTime);
}

}  // namespace game
