#include "game/menu/settings.h"

#include "engine/canvas/rect_transform.h"
#include "game/core/text/localized_constants.h"
#include "game/menu/ingame_settings.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"

namespace game {

void UISettings::Init() {
    UIPopup::Init();
    const RectTransform& frame = *panel->Rectangle();
    frameHeight_ = frame.Size().y - lines->Object().Parent()->Rectangle()->Size().y;
    soundBtn->Clicked.Add(this, [] { SoundButtonClicked(); });
    vibroBtn->Clicked.Add(this, [] { VibroButtonClicked(); });
    privacyBtn->Clicked.Add(this, [] { PrivacyButtonClicked(); });
}

void UISettings::FitPanel() {
    lines->Arrange();
    RectTransform& frame = *panel->Rectangle();
    const float height = lines->Object().Rectangle()->Size().y;
    frame.SetSizeDelta({frame.SizeDelta().x, frameHeight_ + height});
}

void UISettings::Build() {
    const Model model = IngameSettings::instance->GetUISettingsModel();
    loginButton->Object().SetActive(model.LoginButtonModel.has_value());
    loginButton->SetModel(model.LoginButtonModel.value_or(UILoginButton::Model()));
    privacyBtn->Object().SetActive(model.IsPrivacyButtonActive);
    settingsText->text = LocalizedConstants::Settings;
    privacyText->text = LocalizedConstants::PrivacyPolicy;
    FitPanel();
    soundImg->sprite = soundSpr[model.IsSoundMuted];
    vibroImg->sprite = vibroSpr[model.IsVibroMuted];
}

void UISettingsButton::OnCreated() { button->Clicked.Add<&UISettingsButton::OnClick>(this); }
void UISettingsButton::OnClick() { UISystem::BuildAndShow<UISettings>(); }

}  // namespace game
