#pragma once
#include "engine/canvas/rect_transform.h"

namespace engine {

class Camera;

// A surface for widgets, laid out for a portrait phone of 1080 x 1920 canvas units. Unless it stands in the
// world, it shows at least that much: a longer phone makes it higher, a desktop window wider. Canvases do not
// stand inside each other.
class Canvas : public Component {
public:
    static constexpr Vec2 kReference{1080, 1920};

    enum class Kind {
        Overlay,  // over the picture; world positions are pixels of the screen
        Camera,   // fills the view of `camera`, `distance` in front of it; drawn over what that camera shows
        World     // a sign in the world, which nothing there hides; place, size and scale are the object's
    };
    Kind kind = Kind::Overlay;
    int order = 0;       // higher ones are drawn and touched above lower ones, overlays above all others
    Ref<Camera> camera;  // null: the main camera
    float distance = 1;  // metres; for Kind::Camera

    // Pixels of the screen for each canvas unit.
    float ScaleFactor() const { return scaleFactor_; }
    Rect PixelRect() const { return pixels_; }
    Vec2 Size() const { return Rectangle().Size(); }  // canvas units
    RectTransform& Rectangle() const;
    const engine::Camera* SeenBy() const;  // null for an overlay, which needs none, or without a camera

    // Follows the screen and the camera. Happens by itself every tick, and when the canvas is enabled.
    void Refresh();

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void OnAttached(bool keptWorldPose) override;
    void OnDetached() override;

private:
    float scaleFactor_ = 1;
    Rect pixels_;
};

// Keeps its rectangle within the part of the screen that is easy to see and reach: clear of notches, and on a
// wide window a column in the middle. Menus go inside; backgrounds and the HUD's edges need not.
class SafeColumn final : public Component {
public:
    float maxWidth = 1200;  // canvas units

    void Fit();
    void OnEnabled() override { Fit(); }
    void OnWidgetFrame() override { Fit(); }
};

}  // namespace engine
