#pragma once
#include "game/base/game.h"

namespace engine {
class RectTransform;
}

namespace game {

class UIFigureWindow;

// How a figure on a stage is looked at, from its front. What stands there looks along -Z to face the player.
struct FigureView {
    Vec3 eye{0, 1.3f, -6};  // units from the middle of the stage's floor
    Vec3 target{0, 0.9f, 0};
    float fieldOfView = 32;                  // degrees
    Color behind = Color::Hex(0xFFE9A8, 0);  // what its soft edges are mixed with; clear
};

// Fills the place with a picture of a stage. Put into `stage` what shall be seen, and set its layers with
// SetSeenOnStage.
UIFigureWindow& AddFigureWindow(RectTransform& place, const FigureView& view = {});

}  // namespace game
