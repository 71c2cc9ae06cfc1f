#pragma once
#include "engine/render/camera.h"
#include "game/base/singletons.h"

namespace engine {
class RectTransform;
}

namespace game {

// Tells where things of the world stand on the screen, for widgets beside them. It looks through the camera
// on its own object or, without one, through the level's.
class UICamera final : public SingletonMono<UICamera> {
public:
    // Pixels, and the distance from the camera in z.
    static Vec3 WorldToScreenPoint(Vec3 worldPosition);
    // Anchored position, from the middle of the canvas.
    static Vec2 GetAnchorPos(const RectTransform& canvas, const Camera& camera, Vec3 worldPosition);

    void OnCreated() override;

private:
    Ref<Camera> uiCamera_;
};

}  // namespace game
