#pragma once
#include <functional>
#include <string>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "engine/window/network.h"
#include "game/base/game.h"

namespace game {

class UIButton;
class UIPopUpNotificator;

// Signs the player in to the account that keeps a copy of his progress, and out again.
class UILoginButton final : public Component {
public:
    struct Model {
        bool HasLinked = false;  // the saved game is linked to an account
        std::string Id;          // the name of that account's user
    };
    static inline Event<> Clicked;
    static inline std::function<bool()> HasInternet = &IsNetworkReachable;

    Ref<UIButton> signButton, infoButton;
    Ref<Text> buttonText, id, infoText;
    Ref<Image> icon;
    Ref<UIPopUpNotificator> notificator;

    void SetModel(Model model);

    void OnCreated() override;

private:
    void Redraw();
    void OnClick();
    void PlayInfoAnimation();

    Model model_;
};

}  // namespace game
