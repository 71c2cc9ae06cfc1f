#include "game/widgets/figure_window.h"

#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/physics/layers.h"
#include "engine/render/camera.h"
#include "engine/scene/world.h"

namespace game {

Vec3 UIFigureWindow::PointOnScreen(Vec3 worldPoint) const {
    const RectTransform& frame = picture->Rectangle();
    const Vec2 part(camera->WorldToViewportPoint(worldPoint));
    const Rect area = frame.LocalRect();
    return frame.Object().ToWorld({area.x + part.x * area.width, area.y + part.y * area.height, 0});
}

void UIFigureWindow::OnEnabled() { stage->SetActive(true); }
void UIFigureWindow::OnDisabled() {
    if (stage) stage->SetActive(false);
}
void UIFigureWindow::OnDestroyed() {
    if (stage) Destroy(*stage);
}

void SetSeenOnStage(SceneObject& figure, bool seen) {
    figure.SetLayerOfAll(seen ? layers::kInterface : layers::kDefault);
}

}  // namespace game
