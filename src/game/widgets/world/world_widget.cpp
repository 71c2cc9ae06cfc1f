#include "game/widgets/world/world_widget.h"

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

void SpringUp(SceneObject& widget) {
    tween::Kill(&widget);
    widget.SetLocalScale(kFirstScale);
    tween::Scale(widget, 1, kSpringTime).SetEase(Ease::OutElastic, kSwing, kSwingPeriod);
}

}  // namespace game
