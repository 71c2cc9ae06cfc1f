#include "game/ui/transition/ui_tween_factory.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {
constexpr float kFadeScale = 1.5f;
constexpr Vec3 kPoppedScale{0.2f, 0.2f, 1};

template <typename T>
float TargetAlpha(const T& thing, bool active, const UiTweenFactory::AlphaBackup<T>* backup) {
    if (!active) return 0;
    return backup ? backup->at(&thing) : 1;
}

// Activates the object when the tween starts, or deactivates it when the tween is complete.
template <typename AnyTween>
AnyTween SwitchWith(AnyTween change, SceneObject& object, bool active) {
    if (active) {
        change.OnStart(&object, [&object] { object.SetActive(true); });
    } else {
        change.OnComplete(&object, [&object] { object.SetActive(false); });
    }
    return change;
}

template <typename T>
Tween ScaleFade(T& thing, bool active, const UiTweenFactory::AlphaBackup<T>* backup) {
    SceneObject& object = thing.Object();
    const float alpha = TargetAlpha(thing, active, backup);
    const float scale = active ? kFadeScale : 1;
    object.SetLocalScale(scale);
    Sequence change(&object);
    change.Append(tween::Scale(object, 1 + kFadeScale - scale, UiTweenFactory::Duration));
    change.Join(tween::Fade(thing, alpha, UiTweenFactory::Duration));
    return SwitchWith(change, object, active);
}
}  // namespace

Tween UiTweenFactory::FadeCanvasGroup(CanvasGroup& group, bool isActivating) {
    return tween::Fade(group, isActivating ? 1.0f : 0.0f, Duration);
}

Tween UiTweenFactory::FadeGraphic(Graphic& graphic, bool isActivating,
                                  const AlphaBackup<Graphic>* alphaBackup) {
    return SwitchWith(tween::Fade(graphic, TargetAlpha(graphic, isActivating, alphaBackup), Duration),
                      graphic.Object(), isActivating);
}

Tween UiTweenFactory::ScaleFadeActivation(CanvasGroup& group, bool isActive,
                                          const AlphaBackup<CanvasGroup>* alphaBackup) {
    return ScaleFade(group, isActive, alphaBackup);
}
Tween UiTweenFactory::ScaleFadeActivation(Graphic& graphic, bool isActive,
                                          const AlphaBackup<Graphic>* alphaBackup) {
    return ScaleFade(graphic, isActive, alphaBackup);
}

Tween UiTweenFactory::ChangeActivationWithOvershot(SceneObject& object, bool isActive) {
    return SwitchWith(tween::Scale(object, GetTargetOvershotActivationChangeScale(isActive), Duration)
                          .SetEase(isActive ? Ease::OutBack : Ease::InBack),
                      object, isActive);
}

Vec3 UiTweenFactory::GetTargetOvershotActivationChangeScale(bool isActivated) {
    return isActivated ? Vec3(1) : kPoppedScale;
}

}  // namespace game
