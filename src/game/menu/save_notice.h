#pragma once
#include <string>

#include "game/ui/window/popup.h"

namespace engine {
class Text;
}

namespace game {

// Tells the player that his progress is lost, will be, or may have a gap: once, and the game goes on.
class UISaveNotice final : public UIPopup {
public:
    Ref<Text> message;
    std::string news;

    void Build() override;
};

// Waits for the main menu to say so.
class SaveNoticeController final : public Component {
public:
    void OnFrame() override;
};

}  // namespace game
