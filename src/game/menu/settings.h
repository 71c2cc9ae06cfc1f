#pragma once
#include <array>
#include <memory>
#include <optional>

#include "engine/canvas/image.h"
#include "engine/canvas/row.h"
#include "engine/canvas/text.h"
#include "game/menu/login_button.h"
#include "game/ui/window/popup.h"

namespace game {

// Where the player switches sound and vibration. It only shows the switches; IngameSettings owns them.
class UISettings final : public UIPopup {
public:
    struct Model {
        bool IsPrivacyButtonActive = false;
        bool IsVibroMuted = false;
        bool IsSoundMuted = false;
        std::optional<UILoginButton::Model> LoginButtonModel;  // none: there are no accounts
    };
    static inline Event<> SoundButtonClicked;
    static inline Event<> VibroButtonClicked;
    static inline Event<> PrivacyButtonClicked;

    Ref<UIButton> soundBtn, vibroBtn, privacyBtn;
    Ref<Image> soundImg, vibroImg;
    std::array<std::shared_ptr<Sprite>, 2> soundSpr, vibroSpr;  // on, muted
    Ref<Text> settingsText, privacyText;
    Ref<UILoginButton> loginButton;
    Ref<Row> lines;  // holds the switches; the panel is as high as they need

    void Init() override;
    void Build() override;

private:
    void FitPanel();

    float frameHeight_ = 0;  // canvas units; the panel's height without its lines
};

// Opens the settings.
class UISettingsButton final : public Component {
public:
    Ref<UIButton> button;
    void OnCreated() override;

private:
    void OnClick();
};

}  // namespace game
