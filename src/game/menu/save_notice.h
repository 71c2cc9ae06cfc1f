#pragma once
#include <string>

#include "game/ui/window/popup.h"

namespace engine {
class Text;
}

namespace game {

// Tells the player once that his saved game was damaged or can't be written, or that its copy failed.
class UISaveNotice final : public UIPopup {
public:
    Ref<Text> message;
    std::string news;

    void Build() override;
};

// Shows the notice as soon as the main menu is open.
class SaveNoticeController final : public Component {
public:
    void OnFrame() override;
};

}  // namespace game
