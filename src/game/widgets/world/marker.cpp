#include "game/widgets/world/marker.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/render/camera.h"
#include "engine/scene/world.h"
#include "game/widgets/world/world_widget.h"

namespace game {

void UIMarker::SetModel(Model model) {
    model_ = std::move(model);
    icon->sprite = model_.Icon;
}

void UIMarker::OnStarted() { canvasGroup->Object().SetActive(false); }

void UIMarker::OnWidgetFrame() {
    const Camera* camera = GameCamera();
    if (!camera || !model_.Target) return;
    const Vec3 target = model_.Target->Position();
    Vec3 seen = camera->WorldToViewportPoint(target);
    const SceneObject& eye = camera->Object();
    if (Angle(eye.Forward(), target - eye.Position()) > 90) seen = -seen;

    const RectTransform& area = *model_.CanvasRectTransform;
    const Vec2 wanted = (Vec2(seen) - area.Pivot()) * area.Size();
    const Vec2 edge = area.Size() / 2.0f * (1.0f - Vec2(borderX, borderY));
    const Vec2 place = glm::clamp(wanted, -edge, edge);
    canvasGroup->Object().Rectangle()->SetAnchoredPosition(place);

    const bool outside = place != wanted;
    if (outside == isOutside_) return;
    isOutside_ = outside;
    outside ? Appear() : Disappear();
}

void UIMarker::Appear() {
    canvasGroup->Object().SetActive(true);
    canvasGroup->alpha = 0;
    tween::Kill(canvasGroup.Get());
    tween::Fade(*canvasGroup, 1, appearTime);
}

void UIMarker::Disappear() {
    tween::Kill(canvasGroup.Get());
    tween::Fade(*canvasGroup, 0, disappearTime).OnComplete([group = canvasGroup] {
        group->Object().SetActive(false);
    });
}

void UIMarker::HideAndDestroy() {
    SetEnabled(false);  // the marker fades where it stands, and does not come back
    Disappear();
    Destroy(Object(), disappearTime);
}

void UIMarkerHostageGroup::Bounce() {
    if (!std::exchange(isBounced_, true)) eventBounce();
}

void UIMarkerHostageGroup::Shake() {
    if (!std::exchange(isShaked_, true)) eventShake();
}

void UIMarkerHostageGroup::SetProgress(float progress) { mask->fillAmount = progress; }

}  // namespace game
