#pragma once
#include <memory>

#include "engine/math/math.h"

namespace engine {
class Camera;
class RenderTexture;
class SceneObject;
}  // namespace engine

namespace game {

// Renders single objects into textures.
class RenderingUtils {
public:
    struct RenderingSettings {
        engine::Vec3 cameraAngle{0};  // degrees
        bool orthographic = false;
        float fov = 60;  // degrees
    };
    static std::shared_ptr<engine::RenderTexture> RenderObjectToTexture(engine::SceneObject& object,
                                                                        engine::Vec2 pixels,
                                                                        const RenderingSettings& settings);
    // Moves the camera back along its view until its picture is `distance` times as high as the object is
    // large. With an orthographic camera it is always twice as high.
    static void PlaceCameraToFitObject(engine::Camera& camera, const engine::Bounds& bounds, float distance);
    // Encloses all enabled renderers of the object; empty when there are none.
    static engine::Bounds GetBounds(const engine::SceneObject& object);
};

}  // namespace game
