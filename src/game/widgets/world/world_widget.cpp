#include "game/widgets/world/world_widget.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/rect_transform.h"
#include "engine/render/camera.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/play/game_view.h"

namespace game {
namespace {
constexpr float kFirstScale = 0.1f;
constexpr float kSpringTime = 0.6f;  // seconds
constexpr float kSwing = 2, kSwingPeriod = 0.4f;
}  // namespace

Camera* GameCamera() { return GameView::camera ? GameView::camera.Get() : Camera::Main(); }

void PlaceOver(SceneObject& widget, Vec3 worldPoint) {
    if (const Camera* camera = GameCamera())
        widget.SetPosition({Vec2(camera->WorldToScreenPoint(worldPoint)), 0});
}

void PlaceInView(SceneObject& widget, Vec3 worldPoint) {
    PlaceOver(widget, worldPoint);
    const RectTransform& rect = *widget.Rectangle();
    const Rect screen = rect.OwnCanvas()->PixelRect();
    const Vec2 place(widget.Position());
    if (!screen.Contains(place)) return;
    const Vec2 size = rect.Size() * rect.OwnCanvas()->ScaleFactor();
    const Vec2 lowest = Vec2(screen.x, screen.y) + rect.Pivot() * size;
    const Vec2 highest = lowest + Vec2(screen.width, screen.height) - size;
    widget.SetPosition({glm::clamp(place, lowest, glm::max(lowest, highest)), 0});
}

void SpringUp(SceneObject& widget) {
    tween::Kill(&widget);
    widget.SetLocalScale(kFirstScale);
    tween::Scale(widget, 1, kSpringTime).SetEase(Ease::OutElastic, kSwing, kSwingPeriod);
}

}  // namespace game
