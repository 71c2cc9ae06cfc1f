#pragma once
#include "templates/widgets/canvases.h"

namespace engine {
class SceneObject;
}

namespace game {

// The screens that stand beside every level. Whoever has windows adds them through one function of his
// folder, listed in boot/screens.cpp.
struct SharedScreens {
    Scene& scene;
    RectTransform& windows;   // parent of every window; all of them are active when the scene loads
    RectTransform& messages;  // over windows and counters
    SceneObject& services;    // for managers that belong to no window
};

}  // namespace game
