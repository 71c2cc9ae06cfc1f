#include "game/core/effects/always_control_rotation.h"

#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "game/player/character/camera_controller.h"

namespace game {

void AlwaysControlRotation::OnStarted() { locPos_ = Object().LocalPosition(); }

void AlwaysControlRotation::OnWidgetFrame() {
    const Ref<CameraController2>& view = CameraController2::instance;
    if (!view) return;
    SceneObject& object = Object();
    switch (mode) {
        case Mode::Perpendicular: {
            const SceneObject* parent = object.Parent();
            object.SetRotation(view->armTransform->Rotation());
            if (parent) object.SetPosition(parent->Position() + locPos_ * parent->WorldScale());
            return;
        }
        case Mode::LookAtCamera:
            object.LookAt(view->cameraObj->Object().Position());
            return;
        case Mode::LookAtCameraReverse:
            object.LookAt(view->cameraObj->Object().Position());
            object.SetRotation(object.Rotation() * Yaw(180));
            return;
    }
    throw OutOfRangeError("mode");
}

}  // namespace game
