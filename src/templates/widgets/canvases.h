#pragma once
#include <string>

#include "engine/canvas/rect_transform.h"
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

// What lies over what on the screen.
enum class CanvasOrder {
    Hud = 0,        // of the level
    Warning = 5,    // the tint of danger
    Windows = 10,   // screens and popups
    Counters = 20,  // the currencies at the top
    Messages = 25,  // floating texts, flying icons, pointing hands
    Blocker = 30,
    Transition = 35,  // stands still under a pause or an advert, and must not cover their keys
    Pause = 40,
    Advert = 50,
};

// A surface that fills the screen. Those of one order are shared by whoever adds to them.
RectTransform& AddCanvas(Scene& scene, std::string name, CanvasOrder order);
// The part of a canvas or window that is easy to see and reach on every phone and on a wide screen.
RectTransform& AddSafeColumn(RectTransform& screen);

}  // namespace game
