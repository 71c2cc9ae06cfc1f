#pragma once
#include <functional>

#include "game/base/singletons.h"
#include "game/ui/window/popup.h"

namespace engine {
class Text;
}

namespace game {

// Asks whether a level of the battle pass shall be skipped for gems.
class UILevelConfirmPopup final : public UISwiftPopup {
public:
    struct Model {
        int Cost = 0;  // gems
    };
    static inline Event<> Closed, Confirmed;

    Ref<UIButton> confirmButton;
    Ref<Text> cost;

    void Init() override;
    void Build() override;
    void Close() override { Closed(); }
};

class LevelConfirmPopupController final : public SingletonMono<LevelConfirmPopupController> {
public:
    // Calls `confirmed` once the player has agreed and the popup is closing, but not when he just closes it.
    void Show(const UILevelConfirmPopup::Model& model, std::function<void()> confirmed);
    const UILevelConfirmPopup::Model& GetModel() const { return model_; }

    void OnCreated() override;

private:
    void OnClosed();
    void OnConfirmed();

    UILevelConfirmPopup::Model model_;
    std::function<void()> confirmed_;
};

}  // namespace game
