#include "game/menu/infinity_loop.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {
constexpr float kAppearDelay = 0.3f, kAppearTime = 1, kVanishTime = 0.3f;  // seconds
}

void UIInfinityLoop::StartAnimation() {
    const Canvas& canvas = *Object().Rectangle()->OwnCanvas();
    canvasSizes_ = canvas.Size();
    canvasScale_ = canvas.ScaleFactor();
    StopAnimation();
    canvasGroup->alpha = 1;
    finger->SetAnchoredPosition({0, 0});
    dragText->SetAlpha(1);

    std::vector<Vec3> path;
    for (const Ref<RectTransform>& point : pathObjects) path.push_back(point->Object().Position());
    tween::MoveAlong(finger->Object(), std::move(path), fingerAnimationTime, true)
        .SetEase(Ease::Linear)
        .SetLoops(kEndless);
    tween::Fade(*dragText, textOpacity, textAnimationTime).SetLoops(kEndless, Loop::BackAndForth);
}

void UIInfinityLoop::StopAnimation() {
    appearSequence_.Kill();
    tween::Kill(canvasGroup.Get());
    tween::Kill(&finger->Object());
    tween::Kill(dragText.Get());
}

void UIInfinityLoop::OnFrame() {
    const Canvas& canvas = *Object().Rectangle()->OwnCanvas();
    if (canvas.Size() != canvasSizes_ || canvas.ScaleFactor() != canvasScale_) StartAnimation();
}

void UIInfinityLoop::Appear() {
    Object().SetActive(true);
    StartAnimation();  // the loop may have moved, or may just be fading out
    canvasGroup->alpha = 0;
    appearSequence_ = Sequence(this);
    appearSequence_.AppendInterval(kAppearDelay).Append(tween::Fade(*canvasGroup, 1, kAppearTime));
}

void UIInfinityLoop::Hide() {
    appearSequence_.Kill();
    tween::Fade(*canvasGroup, 0, kVanishTime).OnComplete([this] { Object().SetActive(false); });
}

}  // namespace game
