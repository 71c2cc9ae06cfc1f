#include "game/ui/menu/settings.h"

#include "engine/canvas/rect_transform.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/text/localized_constants.h"
#include "game/ui/menu/ingame_settings.h"
#include "game/ui/widgets/button.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {
constexpr float kPanelTime = 0.3f;  // seconds
}

void UISettings::Init() {
    const RectTransform& panel = *settingsPopup->Rectangle();
    frameHeight_ = panel.Size().y - lines->Object().Parent()->Rectangle()->Size().y;
    closeBtn->Clicked.Add<&UISettings::Close>(this);
    soundBtn->Clicked.Add(this, [] { SoundButtonClicked(); });
    vibroBtn->Clicked.Add(this, [] { VibroButtonClicked(); });
    privacyBtn->Clicked.Add(this, [] { PrivacyButtonClicked(); });
}

void UISettings::FitPanel() {
    lines->Arrange();
    RectTransform& panel = *settingsPopup->Rectangle();
    const float height = lines->Object().Rectangle()->Size().y;
    panel.SetSizeDelta({panel.SizeDelta().x, frameHeight_ + height});
}

void UISettings::Close() { UISystem::Hide<UISettings>(); }

void UISettings::Build() {
    const Model model = IngameSettings::instance->GetUISettingsModel();
    loginButton->Object().SetActive(model.LoginButtonModel.has_value());
    if (model.LoginButtonModel) loginButton->SetModel(*model.LoginButtonModel);
    privacyBtn->Object().SetActive(model.IsPrivacyButtonActive);
    settingsText->text = LocalizedConstants::Settings;
    privacyText->text = LocalizedConstants::PrivacyPolicy;
    FitPanel();
    soundImg->sprite = soundSpr[model.IsSoundMuted];
    vibroImg->sprite = vibroSpr[model.IsVibroMuted];
}

Routine UISettings::ShowAnimation() {
    Object().SetActive(true);
    uiBlocker->SetEnabled(true);
    tween::Kill(settingsPopup.Get());
    settingsPopup->SetLocalScale(0);
    tween::Scale(*settingsPopup, 1, kPanelTime).SetEase(Ease::OutBack);
    co_await Seconds(kPanelTime);
}

Routine UISettings::HideAnimation() {
    tween::Kill(settingsPopup.Get());
    settingsPopup->SetLocalScale(1);
    tween::Scale(*settingsPopup, 0.5f, kPanelTime).SetEase(Ease::InBack);
    uiBlocker->SetEnabled(false);
    co_await Seconds(kPanelTime);
}

void UISettingsButton::OnCreated() { button->Clicked.Add<&UISettingsButton::OnClick>(this); }
void UISettingsButton::OnClick() { UISystem::BuildAndShow<UISettings>(); }

}  // namespace game
