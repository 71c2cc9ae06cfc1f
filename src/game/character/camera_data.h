#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// The place, direction and field of view that a camera had, or is to take.
class CameraData {
public:
    CameraData(const SceneObject& place, float fieldOfView, bool isLocalPosition)
        : position_(isLocalPosition ? place.LocalPosition() : place.Position()),
          eulerAngles_(ToEuler(place.Rotation())),
          fieldOfView_(fieldOfView),
          isLocalPosition_(isLocalPosition) {}

    Vec3 Position() const { return position_; }
    Vec3 EulerAngles() const { return eulerAngles_; }
    float Fov() const { return fieldOfView_; }  // degrees
    bool IsLocalPosition() const { return isLocalPosition_; }

private:
    Vec3 position_, eulerAngles_;
    float fieldOfView_;
    bool isLocalPosition_;
};

}  // namespace game
