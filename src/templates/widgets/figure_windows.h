#pragma once
#include "game/base/game.h"

namespace engine {
class RectTransform;
}

namespace game {

class UIFigureWindow;

// The camera's view of a figure on a stage. The figure looks along -Z, towards the player.
struct FigureView {
    Vec3 eye{0, 1.3f, -6};  // metres from the middle of the stage's floor
    Vec3 target{0, 0.9f, 0};
    float fieldOfView = 32;  // degrees
    // The transparent background colour, which mixes with the figure's soft edges.
    Color behind = Color::Hex(0xFFE9A8, 0);
};

// Fills the place with a picture of a 3D stage. Add what it shows to the returned window's `stage`, and make
// it visible with SetSeenOnStage.
UIFigureWindow& AddFigureWindow(RectTransform& place, const FigureView& view = {});

}  // namespace game
