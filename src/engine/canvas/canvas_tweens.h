#pragma once
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/scroll_view.h"
#include "engine/tweens/tween.h"

// Tweens of widgets. Each has the component it changes as its target, so those of a rectangle, an image and a
// group on one object can be killed separately. Times are in seconds, lengths in canvas units.
namespace engine::tween {

inline Tween MoveAnchored(RectTransform& rect, Vec2 to, float seconds) {
    return To(
        &rect, [&rect] { return rect.AnchoredPosition(); },
        [&rect](Vec2 at) { rect.SetAnchoredPosition(at); }, to, seconds);
}
// One axis alone, 0 for x and 1 for y, so that another tween may move the other one.
inline Tween MoveAnchored(RectTransform& rect, int axis, float to, float seconds) {
    return To(
        &rect, [&rect, axis] { return rect.AnchoredPosition()[axis]; },
        [&rect, axis](float value) {
            Vec2 at = rect.AnchoredPosition();
            at[axis] = value;
            rect.SetAnchoredPosition(at);
        },
        to, seconds);
}
inline Tween SizeDelta(RectTransform& rect, Vec2 to, float seconds) {
    return To(
        &rect, [&rect] { return rect.SizeDelta(); }, [&rect](Vec2 size) { rect.SetSizeDelta(size); }, to,
        seconds);
}

inline Tween Fade(Graphic& graphic, float alpha, float seconds) {
    return To(
        &graphic, [&graphic] { return graphic.color.a; }, [&graphic](float a) { graphic.color.a = a; }, alpha,
        seconds);
}
inline Tween Fade(CanvasGroup& group, float alpha, float seconds) {
    return To(
        &group, [&group] { return group.alpha; }, [&group](float a) { group.alpha = a; }, alpha, seconds);
}
inline Tween ChangeColor(Graphic& graphic, Color color, float seconds) {
    return To(
        &graphic, [&graphic] { return graphic.color; }, [&graphic](Color c) { graphic.color = c; }, color,
        seconds);
}
inline Tween FillTo(Image& image, float amount, float seconds) {
    return To(
        &image, [&image] { return image.fillAmount; }, [&image](float part) { image.fillAmount = part; },
        amount, seconds);
}
inline Tween ScrollTo(ScrollView& view, Vec2 normalizedPosition, float seconds) {
    return To(
        &view, [&view] { return view.NormalizedPosition(); },
        [&view](Vec2 position) { view.SetNormalizedPosition(position); }, normalizedPosition, seconds);
}

}  // namespace engine::tween
