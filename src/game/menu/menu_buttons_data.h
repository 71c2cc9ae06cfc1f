#pragma once
#include <vector>

#include "engine/scene/world.h"
#include "game/base/game.h"
#include "game/menu/main_menu_button.h"

namespace game {

// The main menu's row of buttons. The hub of the tower event has a row of its own.
class UIMenuButtonsData {
public:
    UIMenuButtonsData(Color backgroundColor, std::vector<const Template*> buttonPrefabs)
        : backgroundColor_(backgroundColor), buttonPrefabs_(std::move(buttonPrefabs)) {}

    Color BackgroundColor() const { return backgroundColor_; }
    int ButtonsLength() const { return static_cast<int>(buttonPrefabs_.size()); }
    UIMainMenuButton& Instantiate(int index, SceneObject& parent) const {
        const Template& prefab = *buttonPrefabs_[static_cast<size_t>(index)];
        return *engine::Instantiate(prefab, &parent).GetComponent<UIMainMenuButton>();
    }

private:
    Color backgroundColor_;
    std::vector<const Template*> buttonPrefabs_;
};

}  // namespace game
