#pragma once
#include "engine/scene/scene_object.h"
#include "game/ui/window/window.h"

namespace game {

// Stands in for a screen that the game does not have yet: others can ask for it and listen to it. No scene
// contains one, and what leads to it is hidden.
class UpcomingWindow : public UIWindow {
public:
    void Init() override {}
    void Build() override {}
    bool IsPopup() const override { return false; }
    Routine ShowAnimation() override {
        Object().SetActive(true);
        co_return;
    }
    Routine HideAnimation() override { co_return; }
};

}  // namespace game
