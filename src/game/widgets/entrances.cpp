#include "game/widgets/entrances.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/input/input.h"
#include "engine/tweens/object_tweens.h"
#include "game/widgets/button.h"

namespace game {
namespace {
constexpr float kButtonTime = 0.3f;
constexpr float kButtonRise = 60;   // canvas units
constexpr float kReaction = 0.25f;  // real seconds; an earlier tap can't be meant for what has just appeared
constexpr float kBetweenTaps = 0.55f;  // real seconds from press to press of a hasty finger, at most
constexpr int kMostSteps = 5;
constexpr float kHandedOverFade = 0.25f;
}  // namespace

Tween GrowIn(SceneObject& object, float from, float seconds, Ease ease) {
    tween::Kill(&object);
    object.SetActive(true);
    object.SetLocalScale(from);
    return tween::Scale(object, 1, seconds).SetEase(ease);
}

Tween PopIn(SceneObject& object, float from, float seconds) {
    return GrowIn(object, from, seconds, Ease::OutElastic).SetEase(Ease::OutElastic, 1, 1);
}

Tween ShrinkAway(SceneObject& object, float to, float seconds, Ease ease) {
    tween::Kill(&object);
    return tween::Scale(object, to, seconds).SetEase(ease).OnComplete(&object, [&object] {
        object.SetActive(false);
    });
}

Tween FadeIn(Graphic& graphic, float alpha, float seconds) {
    tween::Kill(&graphic);
    graphic.Object().SetActive(true);
    graphic.SetAlpha(0);
    return tween::Fade(graphic, alpha, seconds);
}

Routine ShowButton(Ref<UIButton> button) {
    RectTransform& place = *button->Object().Rectangle();
    tween::Kill(&place, true);  // ends an earlier move, so that the button is in its own place
    const float rest = place.AnchoredPosition().y;
    place.SetAnchoredPosition({place.AnchoredPosition().x, rest - kButtonRise});
    tween::MoveAnchored(place, 1, rest, kButtonTime).SetEase(Ease::InSine);
    co_await GrowIn(button->Object(), 0.3f, kButtonTime, Ease::OutCirc);
    if (button) button->SetInteractable(true);
}

Routine HideButton(Ref<UIButton> button) {
    if (!button || !button->Object().ActiveSelf()) co_return;
    button->SetInteractable(false);
    co_await ShrinkAway(button->Object(), 0.6f, kButtonTime, Ease::OutCirc);
}

bool SomebodyTaps() { return Input::SinceLastPress() <= kBetweenTaps; }

Routine UntilNobodyTaps() {
    const bool tapsOn = SomebodyTaps();
    co_await RealSeconds(kReaction);
    if (tapsOn) {
        co_await Until([] { return !SomebodyTaps(); });
    } else if (SomebodyTaps()) {
        co_await RealSeconds(kReaction);  // a tap too early may be the first of two
    }
}

Routine CountDown(int amount, float seconds, std::function<void(int)> show) {
    const int steps = std::min(amount, kMostSteps);
    for (int step = 1; step <= steps; ++step) {
        show(amount - amount / steps * step);
        co_await Seconds(seconds / static_cast<float>(steps));
    }
}

Routine HandOver(Ref<Text> number, Ref<Image> icon, int amount, float seconds) {
    const float countTime = seconds - kHandedOverFade;
    co_await CountDown(amount, countTime, [=](int left) {
        if (!number || !icon) return;
        number->text = std::to_string(left);
        GrowIn(icon->Object(), 1.25f, 0.7f * countTime / kMostSteps, Ease::OutQuad);
    });
    if (number) tween::Fade(*number, 0, kHandedOverFade);
    if (icon) co_await tween::Fade(*icon, 0, kHandedOverFade);
}

}  // namespace game
