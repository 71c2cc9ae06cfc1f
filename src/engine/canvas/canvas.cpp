#include "engine/canvas/canvas.h"

#include "engine/canvas/canvas_system.h"
#include "engine/canvas/rect_parts.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/scene/world.h"

namespace engine {

RectTransform& Canvas::Rectangle() const { return RectParts::Of(*this); }

const Camera* Canvas::SeenBy() const {
    return kind == Kind::Overlay ? nullptr : camera ? camera.Get() : engine::Camera::Main();
}

void Canvas::OnAttached(bool keptWorldPose) {
    RectParts::Enter(RectParts::CanvasOn, *this);
    Refresh();  // so that widgets built on it can use its size at once
}
void Canvas::OnDetached() { RectParts::Leave(RectParts::CanvasOn, *this); }

void Canvas::OnEnabled() {
    Refresh();
    World::Current().System<CanvasSystem>().Add(*this);
}
void Canvas::OnDisabled() { World::Current().System<CanvasSystem>().Remove(*this); }

void Canvas::Refresh() {
    if (kind == Kind::World) return;
    const engine::Camera* viewer = SeenBy();
    const Vec2 pixels = viewer ? viewer->PixelSize() : Input::ScreenSize();
    pixels_ = {0, 0, pixels.x, pixels.y};
    scaleFactor_ = std::min(pixels.x / kReference.x, pixels.y / kReference.y);
    const Vec2 size = pixels / scaleFactor_;
    Rectangle().SetAnchors(Vec2(0.5f)).SetPivot(Vec2(0.5f)).SetSizeDelta(size);

    SceneObject& object = Object();
    if (!viewer) {
        object.SetPose({Vec3(pixels * 0.5f, 0), kNoRotation});
        object.SetLocalScale(scaleFactor_);
        return;
    }
    const SceneObject& eye = viewer->Object();
    const float height = viewer->orthographic ? viewer->orthographicSize * 2
                                              : 2 * distance * std::tan(Radians(viewer->ViewAngle()) / 2);
    object.SetPose({eye.Position() + eye.Forward() * distance, eye.Rotation()});
    object.SetLocalScale(height / size.y);
}

void SafeColumn::Fit() {
    RectTransform& rect = RectParts::Of(*this);
    const Canvas* canvas = rect.OwnCanvas();
    if (!canvas) return;
    const Rect safe = Input::SafeArea();
    const Vec2 screen = Input::ScreenSize();
    const Vec2 size = canvas->Size();
    const Vec2 lower = Vec2(safe.x, safe.y) / screen * size;
    const Vec2 upper = size - Vec2(safe.x + safe.width, safe.y + safe.height) / screen * size;
    const float spare = std::max(size.x - lower.x - upper.x - maxWidth, 0.0f) / 2;
    rect.Stretch(lower.x + spare, upper.x + spare, upper.y, lower.y);
}

}  // namespace engine
