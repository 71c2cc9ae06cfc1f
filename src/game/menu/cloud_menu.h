#pragma once
#include <optional>

#include "engine/scene/component.h"
#include "game/menu/login_button.h"

namespace game {

// What the player sees of the cloud save, and what he tells it.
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
