#pragma once
#include <string>

#include "engine/canvas/rect_transform.h"
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

// The drawing order of the canvases: a higher one lies over a lower one.
enum class CanvasOrder {
    Hud = 0,        // the level's HUD
    Warning = 5,    // the red tint that warns of danger
    Windows = 10,   // screens and popups
    Counters = 20,  // the currencies at the top
    Messages = 25,  // floating words, and the light on a button to press
    Blocker = 30,
    Transition = 35,  // below the pause menu and adverts, whose buttons it must not cover
    Pause = 40,
    Advert = 50,
};

// Adds a canvas that fills the screen. Several canvases may have the same order.
RectTransform& AddCanvas(Scene& scene, std::string name, CanvasOrder order);
// The part of a canvas or window that is easy to see and reach on every phone and on a wide screen.
RectTransform& AddSafeColumn(RectTransform& screen);

}  // namespace game
