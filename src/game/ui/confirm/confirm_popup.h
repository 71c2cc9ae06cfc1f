#pragma once
#include <functional>
#include <string>

#include "game/base/singletons.h"
#include "game/ui/window/popup.h"

namespace engine {
class Text;
}

namespace game {

// Asks before something is spent. Shown through ConfirmPopupController.
class UIConfirmPopup final : public UISwiftPopup {
public:
    struct Model {
        std::string Header, Message;
        int Cost = 0;  // gems
        // The toggle "ASK AGAIN" below the button.
        bool ToggleOn = true;
        bool ToggleVisible = false;
    };

    static inline Event<> Closed, Confirmed;

    Ref<UIButton> confirmButton, toggle;
    Ref<Text> headerText, messageText, costText;
    Ref<SceneObject> toggleRoot, toggleMark;

    bool IsToggleOn() const { return toggleOn_; }
    void Build(const Model& model);

    void Init() override;
    void Build() override;
    void Close() override;

private:
    void Confirm();
    void SwitchToggle() { SetToggle(!toggleOn_); }
    void SetToggle(bool on);

    bool toggleOn_ = false;
};

struct ConfirmPopupResult {
    bool IsConfirmed = false;
    bool IsShowAgainToggleEnabled = false;  // as the player left it
};

// One question at a time; the asker gets one answer, after the popup has begun to close.
//
//     ConfirmPopupController::instance->Show({.Header = kSpend, .Message = kSure, .Cost = 20},
//                                            [this](ConfirmPopupResult answer) { ... });
class ConfirmPopupController final : public SingletonMono<ConfirmPopupController> {
public:
    using Completion = std::function<void(ConfirmPopupResult)>;

    void Show(UIConfirmPopup::Model model, Completion completion);
    const UIConfirmPopup::Model& GetModel() const { return model_; }

    void OnCreated() override;

private:
    void OnClosed() { Answer(false); }
    void OnConfirmed() { Answer(true); }
    void Answer(bool confirmed);

    UIConfirmPopup::Model model_;
    Completion completion_;
};

}  // namespace game
