#include "game/widgets/ui_camera.h"

#include "engine/canvas/rect_transform.h"

namespace game {

void UICamera::OnCreated() { uiCamera_ = GetComponent<Camera>(); }

Vec3 UICamera::WorldToScreenPoint(Vec3 worldPosition) {
    const Camera* camera = instance->uiCamera_ ? instance->uiCamera_.Get() : Camera::Main();
    if (!camera) throw Error("there is no camera to look through");
    return camera->WorldToScreenPoint(worldPosition);
}

Vec2 UICamera::GetAnchorPos(const RectTransform& canvas, const Camera& camera, Vec3 worldPosition) {
    return (Vec2(camera.WorldToViewportPoint(worldPosition)) - 0.5f) * canvas.Size();
}

}  // namespace game
