#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Keeps a label or icon in the world readable from the game's camera.
class AlwaysControlRotation : public Component {
public:
    enum class Mode {
        Perpendicular,  // parallel to the picture, at a fixed offset from its parent along the world's axes
        LookAtCamera,
        LookAtCameraReverse  // with its back
    };
    Mode mode = Mode::Perpendicular;

    void OnStarted() override;
    void OnWidgetFrame() override;  // when the camera stands

private:
    Vec3 locPos_{0};
};

}  // namespace game
