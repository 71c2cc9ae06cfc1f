#pragma once
#include "engine/store/key_value_store.h"
#include "game/ui/window/popup.h"

namespace engine {
class Text;
}

namespace game {

// Tells the player that his progress is lost, or will be: once, and the game goes on.
class UISaveNotice final : public UIPopup {
public:
    Ref<Text> message;

    void Build() override;

    KeyValueStore::Trouble trouble{};
};

// Waits for the main menu to say so.
class SaveNoticeController final : public Component {
public:
    void OnFrame() override;
};

}  // namespace game
