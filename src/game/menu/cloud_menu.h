#pragma once
#include <optional>

#include "engine/scene/component.h"
#include "game/menu/login_button.h"

namespace game {

// Connects the menu's windows with the cloud save: shows the player its state, and passes on what he chooses.
class CloudMenu final : public Component {
public:
    // None where there are no accounts.
    static std::optional<UILoginButton::Model> GetLoginButtonModel();

    void OnCreated() override;
    void OnFrame() override;

private:
    static void OnDownloadEnded(bool replaced);
};

}  // namespace game
