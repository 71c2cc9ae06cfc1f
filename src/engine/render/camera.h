#pragma once
#include <memory>

#include "engine/core/ref.h"
#include "engine/math/math.h"
#include "engine/render/drawing/moving_place.h"
#include "engine/scene/component.h"

namespace engine {

class RenderTexture;

// A half-line through the world.
struct CameraRay {
    Vec3 origin{0};
    Vec3 direction = kForward;  // of length 1
};

// Shows the world from its object's place, along its forward.
//
// Screen points are pixels from the lower left corner, viewport points fractions of the picture from
// 0 to 1; their z is the distance in front of the camera, in metres, and negative behind it.
class Camera final : public Component {
public:
    enum class Clear { Color, Depth, Nothing };  // before the camera draws; Color clears the depth, too

    bool orthographic = false;
    float fieldOfView = 60;      // from bottom to top, in degrees
    float leastAspect = 0;       // in a narrower picture the view grows taller instead of losing its sides
    float orthographicSize = 5;  // half the height of the picture, in metres
    float nearPlane = 0.3f;
    float farPlane = 200;
    Clear clear = Clear::Color;
    engine::Color clearColor = engine::Color::Hex(0x8fb8d0);
    uint32_t layerMask = ~0u;  // layers it shows
    float depth = 0;           // the lowest draws first; cameras with a targetTexture draw before all others
    bool fog = true;
    bool shadows = true;
    // Whether objects with a shader such as `silhouette` show through walls.
    bool seesThroughWalls = true;
    std::shared_ptr<RenderTexture> targetTexture;  // null to draw to the screen

    // The enabled camera of the lowest depth that draws to the screen; null when there is none.
    static Camera* Main();

    Vec2 PixelSize() const;   // of the camera's picture
    float Aspect() const;     // width by height
    float ViewAngle() const;  // from bottom to top of the picture, in degrees
    Mat4 View() const;
    Mat4 DrawnPlace() const;  // its object's matrix in the frame being drawn, perhaps between two ticks
    Mat4 Projection() const;

    Vec3 WorldToViewportPoint(Vec3 world) const;
    Vec3 WorldToScreenPoint(Vec3 world) const;
    Vec3 ViewportToWorldPoint(Vec3 viewport) const;
    Vec3 ScreenToWorldPoint(Vec3 screen) const;
    CameraRay ViewportPointToRay(Vec2 viewport) const;
    CameraRay ScreenPointToRay(Vec2 screen) const;

    // Draws once into its target texture, also while it is disabled.
    void Render();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class RenderSystem;
    MovingPlace place_;
};

}  // namespace engine
