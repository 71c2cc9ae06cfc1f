#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Keeps a label or icon in the world readable from the game's camera.
class AlwaysControlRotation : public Component {
public:
    enum class Mode {
        Perpendicular,  // parallel to the screen, at a fixed offset from its parent along the world's axes
        LookAtCamera,
        LookAtCameraReverse  // turns its back to the camera
    };
    Mode mode = Mode::Perpendicular;

    void OnStarted() override;
    void OnWidgetFrame() override;  // runs after the camera has moved

private:
    Vec3 locPos_{0};
};

}  // namespace game
