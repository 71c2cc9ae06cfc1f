#include "game/core/effects/always_control_rotation.h"

#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "game/core/play/game_view.h"

namespace game {

void AlwaysControlRotation::OnStarted() { locPos_ = Object().LocalPosition(); }

void AlwaysControlRotation::OnWidgetFrame() {
    if (!GameView::camera) return;
    SceneObject& object = Object();
    switch (mode) {
        case Mode::Perpendicular: {
            const SceneObject* parent = object.Parent();
            object.SetRotation(GameView::mount->Rotation());
            if (parent) object.SetPosition(parent->Position() + locPos_ * parent->WorldScale());
            return;
        }
        case Mode::LookAtCamera:
            object.LookAt(GameView::camera->Object().Position());
            return;
        case Mode::LookAtCameraReverse:
            object.LookAt(GameView::camera->Object().Position());
            object.SetRotation(object.Rotation() * Yaw(180));
            return;
    }
    throw OutOfRangeError("mode");
}

}  // namespace game
