#pragma once
#include "templates/widgets/canvases.h"

namespace engine {
class SceneObject;
}

namespace game {

// The scene with the screens that all levels share. Each feature adds its windows through a function in its
// own folder, which is listed in boot/screens.cpp.
struct SharedScreens {
    Scene& scene;
    RectTransform& windows;   // parent of every window; all of them are active when the scene loads
    RectTransform& messages;  // over windows and counters
    SceneObject& services;    // for managers that belong to no window
};

}  // namespace game
