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
        widget.Rectangle()->GlideTo(Vec2(camera->WorldToScreenPoint(worldPoint)));
}

void PlaceInView(SceneObject& widget, Vec3 worldPoint) {
    const Camera* camera = GameCamera();
    if (!camera) return;
    RectTransform& rect = *widget.Rectangle();
    const Rect screen = rect.OwnCanvas()->PixelRect();
    Vec2 place(camera->WorldToScreenPoint(worldPoint));
    if (screen.Contains(place)) {
        const Vec2 size = rect.Size() * rect.OwnCanvas()->ScaleFactor();
        const Vec2 lowest = Vec2(screen.x, screen.y) + rect.Pivot() * size;
        const Vec2 highest = lowest + Vec2(screen.width, screen.height) - size;
        place = glm::clamp(place, lowest, glm::max(lowest, highest));
    }
    rect.GlideTo(place);
}

void SpringUp(SceneObject& widget) {
    tween::Kill(&widget);
    widget.SetLocalScale(kFirstScale);
    tween::Scale(widget, 1, kSpringTime).SetEase(Ease::OutElastic, kSwing, kSwingPeriod);
}

}  // namespace game
